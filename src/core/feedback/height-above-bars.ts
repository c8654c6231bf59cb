const BARS = "footer-menu, ion-footer, .action-bar, [slot='fixed'], conversation .bar, document-info .button";

/** How far down a message may reach: to the keyboard, the footer menu or the bar with the page's buttons. */
export function heightAboveBars(): number {
  const { visualViewport, innerHeight } = window;
  const screenEnd = visualViewport ? visualViewport.offsetTop + visualViewport.height : innerHeight;
  return [...document.querySelectorAll(BARS)]
    .map((bar) => bar.getBoundingClientRect())
    .filter(({ height }) => height > 0)
    .sort((one, other) => other.bottom - one.bottom)
    .reduce((end, { top, bottom }) => (bottom > end - 2 ? Math.min(end, top) : end), screenEnd);
}
