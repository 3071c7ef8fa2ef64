/** What leads from one street view to another; `heading` in degrees from the north. */
export interface Way {
  pano: string;
  heading: number;
}

/** Two headings lie at most half a turn apart, also across the north. */
export function between(one: number, other: number): number {
  const apart = Math.abs(one - other) % 360;
  return Math.min(apart, 360 - apart);
}

/** The way that leads on in the direction in which one looks, or back from there. */
export function wayOf(ways: readonly Way[], heading: number, back = false): Way | undefined {
  const wanted = back ? heading + 180 : heading;
  return [...ways].sort((a, b) => between(a.heading, wanted) - between(b.heading, wanted))[0];
}

/** The place that an address such as `…/streetview/@-23.55,-46.63,3a` names. */
export function placeIn(address: string): { lat: number; lng: number } | undefined {
  const [, lat, lng] = /@(-?\d+(?:\.\d+)?),(-?\d+(?:\.\d+)?)/.exec(address) ?? [];
  return lat && lng ? { lat: Number(lat), lng: Number(lng) } : undefined;
}
