/** How a camera's picture belongs to the world before it: its size in pixels, and how many of them lie on a unit's way
 * to the side for each unit ahead. */
export interface Lens {
  readonly width: number;
  readonly height: number;
  readonly focal: number;
}

/** Browsers don't tell what lens a camera has. Most see about so wide on their longer side. */
const WIDE = Math.PI / 3;

export const lensOf = (width: number, height: number): Lens => ({
  width,
  height,
  focal: Math.max(width, height) / 2 / Math.tan(WIDE / 2),
});

/** How a picture fills a canvas: the part of it that is seen, and the height of the view in degrees. */
export interface Fit {
  readonly x: number;
  readonly y: number;
  readonly fov: number;
}

export function fit({ width, height, focal }: Lens, canvas: { width: number; height: number }): Fit {
  const wider = canvas.width / canvas.height / (width / height);
  const x = Math.min(1, wider);
  const y = Math.min(1, 1 / wider);
  return { x, y, fov: (Math.atan((height * y) / 2 / focal) * 360) / Math.PI };
}
