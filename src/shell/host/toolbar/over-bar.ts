/**
 * Tells a panel of the top layer, which is placed by the window, where the world's bar is: how much of the window lies
 * below it (`--below`), and its middle (`--middle`), or as near to that as a panel that is `--wide` finds room.
 */
export function overBar(panel: HTMLElement): void {
  const bar = document.querySelector('world-bar')?.getBoundingClientRect();
  if (!bar) return;
  panel.style.setProperty('--below', `${Math.max(0, innerHeight - bar.bottom)}px`);
  const edge = 'var(--wide) / 2 + 0.75rem';
  const middle = (bar.left + bar.right) / 2;
  panel.style.setProperty('--middle', `clamp(${edge}, ${middle}px, 100vw - (${edge}))`);
}
