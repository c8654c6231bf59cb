/** In ms. A second tap within this time is a double tap. */
const DOUBLE_TAP = 500;

/** Returns the same overlay for a double tap. */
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
