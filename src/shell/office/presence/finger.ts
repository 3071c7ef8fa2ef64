import type uPlot from 'uplot';

/** Pixels. Less is a touch, which reads the chart and chooses nothing. */
const LEAST = 12;

/** Does for a finger what a chart does for the mouse: where it is, the lines tell; the days it went across are seen alone. */
export function followFinger(plot: uPlot): void {
  const { over } = plot;
  let from: number | undefined;

  const placeOf = ({ clientX, clientY }: PointerEvent) => {
    const { left, top, width } = over.getBoundingClientRect();
    return { left: Math.min(width, Math.max(0, clientX - left)), top: clientY - top };
  };
  const mark = (left: number, width: number) =>
    plot.setSelect({ left, width, top: 0, height: width && over.clientHeight }, false);

  over.addEventListener('pointerdown', (event) => {
    if (event.pointerType !== 'mouse' && event.isPrimary) from = placeOf(event).left;
  });
  over.addEventListener('pointermove', (event) => {
    if (from === undefined || !event.isPrimary) return;
    const place = placeOf(event);
    plot.setCursor(place);
    mark(Math.min(from, place.left), Math.abs(place.left - from));
  });
  over.addEventListener('pointerup', (event) => {
    if (from === undefined || !event.isPrimary) return;
    const [min, max] = [from, placeOf(event).left].sort((one, other) => one - other) as [number, number];
    from = undefined;
    mark(0, 0);
    if (max - min >= LEAST)
      plot.setScale('x', { min: plot.posToVal(min, 'x'), max: plot.posToVal(max, 'x') });
  });
  // The page is being scrolled.
  over.addEventListener('pointercancel', () => {
    from = undefined;
    mark(0, 0);
  });
}
