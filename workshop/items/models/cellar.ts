/*
 * Builds a whole cellar whose light is worked out in advance. The list of candles feeds both the
 * brightness of the surfaces and the candles that one sees, so the two cannot drift apart. Floor,
 * walls, vault and table go through painted, and barrels do the same sum with a grain of their
 * own. Solids are shaded in their own coordinates, so whoever moves one with at must also hand
 * over that offset.
 */
import { randomFrom } from '../../places/kit/random';
import type { Place } from '../../places/kit/place';
import { ball, box, cylinder, sheet } from '../../places/kit/shapes';
import { turned, type Point } from '../../places/kit/solid';

/**
 * The vault rises 1.1 above walls of 2.1, so the crown is at 3.2.
 */
const [WIDE, LONG, HIGH] = [6.4, 9, 2.1];
const VAULT = 1.1;
const BRICK = '#b98562';
/** Candles along the walls: the light is painted on, as in every room. */
const CANDLES: [x: number, y: number, z: number][] = [
  [-2.95, -2.6, 1.5],
  [2.95, -2.6, 1.5],
  [-2.95, 1.9, 1.5],
  [2.95, 1.9, 1.5],
  [0, -3.4, 0.98],
];

/** How light it is at a point: dark between the candles. */
const light = ({ x, y, z }: { x: number; y: number; z: number }) =>
  CANDLES.reduce(
    (sum, [cx, cy, cz]) => sum + 0.85 / (0.7 + (x - cx) ** 2 + (y - cy) ** 2 + (z - cz) ** 2),
    0.08,
  );

/** A vaulted wine cellar with barrels along the walls. One comes in at +y. */
export function cellar(place: Place): void {
  const random = randomFrom(31);
  // The offset has to match the at calls around it, or the light falls as if the thing stood
  // elsewhere. The bottle on the table is at 0 + 0.2 and −3.4 + 0.1, hence 0.2 and −3.3.
  const painted = (solid: Parameters<Place['put']>[0], colour: string, at: Point = [0, 0, 0]) =>
    place.put(solid, colour, {
      glow: true,
      thin: true,
      // Right at a candle the sum is at least 0.08 + 0.85 / 0.7 = 1.29, so it is cut to 1.25.
      tone: ({ x, y, z }) => Math.min(1.25, light({ x: x + at[0], y: y + at[1], z: z + at[2] })),
    });
  place.in('Floor&wk', () =>
    painted(
      sheet(26, 36, (u, v): Point => [(u - 0.5) * WIDE, (v - 0.5) * LONG, 0]),
      '#a08468',
    ),
  );
  // Walls, and the vault from one to the other.
  const arch = (u: number, v: number): Point => {
    // A quarter of u goes to each wall and half to the vault. At u 0.25 the angle is 0 and the
    // height 2.1, where the wall ends; at 0.5 the crown is reached. With 48 steps the bends fall
    // on steps 12 and 36, so no cell is cut across them.
    const along = (v - 0.5) * LONG;
    if (u < 0.25) return [-WIDE / 2, along, (u / 0.25) * HIGH];
    if (u > 0.75) return [WIDE / 2, along, ((1 - u) / 0.25) * HIGH];
    const angle = ((u - 0.25) / 0.5) * Math.PI;
    return [(-Math.cos(angle) * WIDE) / 2, along, HIGH + Math.sin(angle) * VAULT];
  };
  painted(sheet(48, 40, arch), BRICK);
  for (const end of [-1, 1])
    painted(
      sheet(24, 12, (u, v): Point => {
        const x = (u - 0.5) * WIDE;
        // The same ellipse as the vault, so the end walls fit below it; the 0.15 added next pushes
        // them through and covers the seam.
        const top = HIGH + VAULT * Math.sqrt(Math.max(0, 1 - (2 * u - 1) ** 2));
        return [x, (end * (LONG - 0.02)) / 2, v * (top + 0.15)];
      }),
      BRICK,
    );
  for (const side of [-1, 1])
    for (let i = 0; i < 5; i++) {
      const at: Point = [side * 2.55, -3.4 + i * 1.45, 0.5];
      place.at(at[0], at[1], 0, 0, () => barrel(place, side, at, random()));
    }
  // The last candle in the list is the one on the table. A new wall candle has to go before it, or
  // the table moves to the wall.
  const [, , , , table] = CANDLES;
  place.at(table![0], table![1], 0, 0, () => {
    painted(cylinder(0.42, 0.85, 20, 0.03), '#8a5a34', [table![0], table![1], 0]);
    place.at(0.2, 0.1, 0.85, 0, () =>
      painted(cylinder(0.04, 0.24, 10, 0.01, 0.018), '#3f6b4a', [0.2, -3.3, 0.85]),
    );
  });
  // 0.13 below the point of light is where the candle stands: 0.98 − 0.13 = 0.85, the top of the
  // table.
  for (const [x, y, z] of CANDLES)
    place.at(x, y, z - 0.13, 0, () => {
      place.put(cylinder(0.028, 0.12, 8, 0.004), '#fff1cf', { glow: true });
      place.at(0, 0, 0.16, 0, () => place.put(ball(0.028, 8, 1.7), '#ffd27a', { glow: true }));
    });
}

/** Lying, its lid to the middle of the room. */
function barrel(place: Place, side: number, at: Point, turn: number): void {
  const [radius, length] = [0.46, 0.95];
  // Only x and y are shifted, as barrels are placed at floor height. The random turn moves the
  // grain along, so that neighbours differ.
  const tone = ({ x, y, z }: { x: number; y: number; z: number }) =>
    Math.min(1.25, light({ x: x + at[0], y: y + at[1], z }) * (0.92 + 0.08 * Math.sin(y * 30 + turn)));
  // The radius is 0.46 in the middle and 0.86 of that at the ends. The axis lies 0.52 up, so the
  // belly is 0.06 off the floor.
  const round = (u: number, v: number): Point => {
    const swell = radius * (0.86 + 0.14 * Math.sin(v * Math.PI));
    const angle = u * Math.PI * 2;
    return [(v - 0.5) * length, Math.cos(angle) * swell, 0.52 + Math.sin(angle) * swell];
  };
  place.put(sheet(22, 8, round), '#a8703f', { glow: true, thin: true, tone });
  // Minus side points to the middle of the room. The lid sits 0.03 inside the end, like in a real
  // barrel; the end at the wall has none.
  const lid = (u: number, v: number): Point => {
    const angle = u * Math.PI * 2;
    const reach = v * radius * 0.84;
    return [-side * (length / 2 - 0.03), Math.cos(angle) * reach, 0.52 + Math.sin(angle) * reach];
  };
  place.put(sheet(22, 1, lid), '#c28a55', { glow: true, thin: true, tone });
  // Hoops follow the curve of the barrel but are 1.5 percent wider about its axis, so they lie on
  // the wood and do not flicker in it.
  for (const v of [0.16, 0.84])
    place.put(
      sheet(22, 1, (u, w): Point => {
        const [x, y, z] = round(u, v + (w - 0.5) * 0.07);
        return [x, y * 1.015, 0.52 + (z - 0.52) * 1.015];
      }),
      '#4c4a4a',
      { glow: true, thin: true, tone },
    );
  // The block is 0.09 high, a little more than the 0.06 below the belly, so the barrel rests in
  // it.
  place.put(turned(box(length * 0.9, 0.6, 0.09, 0.01), 0), '#6d4a2e', { glow: true, tone });
}
