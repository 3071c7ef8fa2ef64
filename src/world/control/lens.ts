/** Wider than this is no screen but a band across a page: it would show little more than edges. */
const BAND = 2.8;

/** Wide screens would show the edges stretched. */
export const lensFor = ({ clientWidth, clientHeight }: HTMLCanvasElement): number =>
  clientWidth > clientHeight ? 1.3 * Math.max(1, clientWidth / clientHeight / BAND) : 1;
