/** Wide screens would show the edges stretched. */
export const lensFor = ({ clientWidth, clientHeight }: HTMLCanvasElement): number =>
  clientWidth > clientHeight ? 1.3 : 1;
