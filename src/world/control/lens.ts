/** Wider than this is no screen but a band across a page: it would show little more than edges. */
const BAND = 2.8;

/** Wide screens would show the edges stretched. The picture's own size is asked: the page's would have to be worked out. */
export const lensFor = ({ width, height }: Pick<HTMLCanvasElement, 'width' | 'height'>): number =>
  width > height ? 1.3 * Math.max(1, width / height / BAND) : 1;
