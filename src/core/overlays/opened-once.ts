/** What comes this soon after the first tap is the same tap: a finger that was not sure. */
const DOUBLE_TAP = 500;

/** Gives a second tap the overlay that the first one is opening. */
export function openedOnce<Options extends { component: unknown }, Overlay extends HTMLElement>(
  create: (options: Options) => Promise<Overlay>,
): (options: Options) => Promise<Overlay> {
  const opening = new Map<unknown, Promise<Overlay>>();
  return (options) => {
    const { component } = options;
    const first = opening.get(component);
    if (first) return first.then((overlay) => (overlay.isConnected ? overlay : create(options)));
    const overlay = create(options);
    opening.set(component, overlay);
    setTimeout(() => opening.delete(component), DOUBLE_TAP);
    return overlay;
  };
}
