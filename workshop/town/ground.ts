/** How the world map counts its pictures: 256 pixels each, twice as many a side with every zoom. */
export const TILE = 256;
/** The zoom at which the town is painted; a pixel is a little more than half a metre. */
export const DEEPEST = 18;

export interface Place {
  lat: number;
  lng: number;
}

/** A place in pixels of the whole world's picture. */
export function pixelOf({ lat, lng }: Place, zoom = DEEPEST): [x: number, y: number] {
  const size = TILE * 2 ** zoom;
  const angle = (lat * Math.PI) / 180;
  return [((lng + 180) / 360) * size, ((1 - Math.asinh(Math.tan(angle)) / Math.PI) / 2) * size];
}

export function placeAt([x, y]: [number, number], zoom = DEEPEST): Place {
  const size = TILE * 2 ** zoom;
  const lat = (Math.atan(Math.sinh(Math.PI * (1 - (2 * y) / size))) * 180) / Math.PI;
  return { lat, lng: (x / size) * 360 - 180 };
}
