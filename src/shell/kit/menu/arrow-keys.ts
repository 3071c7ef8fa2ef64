/**
 * Moves the focus among elements that are one stop for the Tab key. In a grid, up and down go a row. Returns the
 * element that has the focus now, or nothing when the key means something else.
 */
export function arrowKeys(
  event: KeyboardEvent,
  elements: HTMLElement[],
  columns = 1,
): HTMLElement | undefined {
  const steps: Record<string, number> = {
    ArrowRight: 1,
    ArrowLeft: -1,
    ArrowDown: columns,
    ArrowUp: -columns,
    Home: -Infinity,
    End: Infinity,
  };
  const step = steps[event.key];
  const at = elements.indexOf(event.target as HTMLElement);
  if (step === undefined || at < 0) return undefined;
  event.preventDefault();
  const next = elements[Math.min(Math.max(at + step, 0), elements.length - 1)];
  next?.focus();
  return next;
}
