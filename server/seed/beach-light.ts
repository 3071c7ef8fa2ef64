import type { Documents } from '../contracts';

export const BEACH = '1644803653197';
const MINUTE = 60_000;

type Tint = { color: string; transparency: number };

const PLAIN: Tint = { color: '#ffffff', transparency: 0 };

/** From each hour on: what lies over the water, and over everything on land. */
const LIGHT: readonly [from: number, water: Tint, land: Tint][] = [
  [0, { color: '#051238', transparency: 0.7 }, { color: '#06204a', transparency: 0.8 }],
  [5, { color: '#6a5fa8', transparency: 0.45 }, { color: '#4a3c7a', transparency: 0.45 }],
  [6, { color: '#b59fd0', transparency: 0.35 }, { color: '#f08a7a', transparency: 0.3 }],
  [8, { color: '#9fd8ff', transparency: 0.18 }, { color: '#ffe3b0', transparency: 0.16 }],
  [10, PLAIN, PLAIN],
  [16, { color: '#a8c8ff', transparency: 0.2 }, { color: '#ffc46b', transparency: 0.22 }],
  [17, { color: '#a08fe0', transparency: 0.35 }, { color: '#ff8a4a', transparency: 0.34 }],
  [18, { color: '#8a5fc0', transparency: 0.45 }, { color: '#a8486f', transparency: 0.42 }],
  [19, { color: '#151a58', transparency: 0.58 }, { color: '#1a1752', transparency: 0.64 }],
  [20, { color: '#051238', transparency: 0.66 }, { color: '#06204a', transparency: 0.78 }],
];

/** The colours of the beach's layers, and of all that stands on them, at an hour of the day. */
export function beachColours(hour: number): Record<string, Tint> {
  const [, water, land] = LIGHT.findLast(([from]) => from <= hour)!;
  const layers = { areia: land, grama: land, trapiche: land, plantas: land, coqueiros: land };
  // By night, too, one knows people by their faces.
  const standing = { ...land, transparency: land.transparency * 0.8 };
  // Deep water is shown darker than the rest by itself, which makes a hole of it when all is dark.
  const dmar = water.transparency > 0.5 && { ...water, transparency: water.transparency + 0.12 };
  return { mar: water, ...(dmar && { dmar }), ...layers, standing };
}

/** What shines on the beach by night: the little light, a lantern at the bar and one by the water. */
export const LAMPS = {
  '1709350000001': { color: '#ffe9b0', intensity: 3 },
  '1709350000002': { color: '#ffb45e', intensity: 2 },
  '1709350000003': { color: '#ffb45e', intensity: 2 },
} as const;

/** What such a lamp does at an hour. Everybody on the beach sees it. */
export function lampAt(lamp: keyof typeof LAMPS, hour: number) {
  const light = { kind: 'spotLight', param: { ...LAMPS[lamp], dx: 40, dy: 40 } };
  return { triggers: { onClose: hour >= 18 || hour < 6 ? [light] : [] } };
}

/** The sun goes over the beach by the server's clock. */
export function keepBeachLight(documents: Documents): void {
  let hour = -1;
  const keep = async () => {
    const now = new Date().getHours();
    if (now === hour || !(await documents.get(`rooms/${BEACH}`))) return;
    await documents.update(`rooms/${BEACH}`, { colors: beachColours(now) });
    for (const lamp of Object.keys(LAMPS) as (keyof typeof LAMPS)[]) {
      const path = `roomObjects/${BEACH}/itens/${lamp}`;
      if (await documents.get(path)) await documents.update(path, lampAt(lamp, now));
    }
    hour = now;
  };
  const run = () =>
    void keep().catch((error: unknown) => console.error('The beach keeps its colours:', error));
  run();
  setInterval(run, MINUTE).unref();
}
