import { afterEach, describe, expect, it, vi } from 'vitest';
import { heightAboveBars } from './height-above-bars';

/** On a screen 800 px high. */
function show(bars: Record<string, [top: number, bottom: number]>): void {
  for (const [name, [top, bottom]] of Object.entries(bars)) {
    const bar = document.createElement(name.startsWith('.') ? 'div' : name);
    if (name.startsWith('.')) bar.className = name.slice(1);
    bar.getBoundingClientRect = () => new DOMRect(0, top, 390, bottom - top);
    document.body.append(bar);
  }
}

describe('heightAboveBars', () => {
  afterEach(() => vi.unstubAllGlobals());

  it.each<[string, number, Parameters<typeof show>[0], number]>([
    ['without a bar', 800, {}, 800],
    ['above the footer menu', 800, { 'footer-menu': [736, 800] }, 736],
    ['above the bar on the footer menu', 800, { '.action-bar': [660, 736], 'footer-menu': [736, 800] }, 660],
    ['beside a bar that is a card', 800, { '.action-bar': [100, 260], 'footer-menu': [736, 800] }, 736],
    ['past the bar of a hidden page', 800, { '.action-bar': [0, 0], 'footer-menu': [736, 800] }, 736],
    ['above the keyboard, which covers the bar', 450, { '.action-bar': [720, 800] }, 450],
    ['above a bar that the keyboard has pushed up', 450, { 'ion-footer': [390, 450] }, 390],
  ])('ends %s', (_, screenEnd, bars, height) => {
    vi.stubGlobal('visualViewport', { offsetTop: 0, height: screenEnd });
    show(bars);
    expect(heightAboveBars()).toBe(height);
  });
});
