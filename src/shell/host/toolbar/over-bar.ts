/**
 * Tells a panel of the top layer, which is placed by the window, where the world's bar is: how much of the window lies
 * below it (`--below`), and its middle (`--middle`).
 */
export function overBar(panel: HTMLElement): void {
  const bar = document.querySelector('world-bar')?.getBoundingClientRect();
  if (!bar) return;
  panel.style.setProperty('--below', `${Math.max(0, innerHeight - bar.bottom)}px`);
  panel.style.setProperty('--middle', `${(bar.left + bar.right) / 2}px`);
}
