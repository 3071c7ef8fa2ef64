/*
 * Puts the night market together and returns it as a Room. One Place collects all the geometry,
 * group by group, and seating supplies both the seats list and the sit function that the tree and
 * the tables call while they are built. The returned description adds spots, walkable floor, light
 * and camera views in the same coordinates. The street runs along y, and people arrive near its
 * north end looking towards −y.
 */
import { NIGHT_SKY, SETTS } from '../kit/finishes';
import { eveningMood, seating } from '../kit/inside';
import { Place } from '../kit/place';
import type { Room, Sit, Spot } from '../kit/room';
import { box, plane } from '../kit/shapes';
import { barStool, roundTable } from '../kit/indoor';
import { skyDome } from '../plaza/sky';
import { alley, LANE, NORTH, SOUTH } from './alley';
import { lanternTree } from './lantern-tree';
import { paperLights } from './paper-lights';
import { starsAndMoon } from './stars';
import { bread, ceramics, fruit, lamps, plants, stall, textiles } from './stalls';

/** A narrow street at night: stalls on both sides, paper lights above, and a tree full of lanterns at its end. */
export function market(): Room {
  const place = new Place();
  // sit goes to the builders and seats goes into the result, so both must come from this one call.
  const { seats, sit } = seating(place);
  // All spots stand on the ground, and yaw 0 looks to −y, down the street.
  const spot = (x: number, y: number, yaw: number): Spot => ({ x, y, z: 0, yaw });
  place.in('Sky', () => {
    skyDome(place, 240, NIGHT_SKY, '#1c2144');
    starsAndMoon(place);
  });
  // Centred at y = −2 and 0.2 larger on every side, so the paving reaches the house fronts set
  // back by that much.
  place.in('Ground', () =>
    place.at(0, (NORTH + SOUTH) / 2, 0, 0, () =>
      place.put(plane(LANE + 0.4, NORTH - SOUTH + 0.4), '#d9c3bb', { finish: SETTS, fine: 0.3 }),
    ),
  );
  alley(place);
  place.in('Stalls', () => {
    const east = [fruit, lamps, textiles] as const;
    const west = [bread, ceramics, plants] as const;
    const cloth = ['#d9483b', '#2f8f8c', '#e9a63a'] as const;
    for (const [i, y] of [3.6, -0.6, -4.8].entries()) {
      // The turn brings the stall's −y side, where customers come from, to the middle of the
      // street; the west side needs the opposite turn.
      place.at(LANE / 2 - 0.95, y, 0, -Math.PI / 2, () => stall(place, cloth[i]!, east[i]!));
      // Shifted by one so that facing stalls never share a cloth. In the last row (2 + 1) % 3
      // wraps round to the first colour.
      place.at(-LANE / 2 + 0.95, y, 0, Math.PI / 2, () => stall(place, cloth[(i + 1) % 3]!, west[i]!));
    }
  });
  place.in('Lights', () => paperLights(place));
  place.in('Tree', () => {
    place.at(0, -12, 0, 0, () => lanternTree(place, sit));
    // The letter keeps the seat names of the two tables apart: stoola0 to stoola2 and stoolb0 to
    // stoolb2.
    for (const x of [-3.4, 3.4]) place.at(x, -9.4, 0, 0, () => table(place, sit, x < 0 ? 'a' : 'b'));
  });
  return {
    id: 'market',
    name: 'Feira da Noite',
    place,
    spaces: [
      {
        name: 'Ladeira',
        file: 'room',
        seats,
        screens: [],
        npcSpots: [
          { id: 'grill', role: 'vendor', ...spot(1.7, 5.6, 2.6) },
          { id: 'lights', role: 'vendor', ...spot(-1.9, -5.6, 2.3) },
        ],
        floors: [{ x0: -LANE / 2, y0: SOUTH, x1: LANE / 2, y1: NORTH }],
      },
    ],
    daylight: {
      toSun: [0.45, 0.5, 0.9],
      // The moon.
      sun: [0.09, 0.12, 0.22],
      softness: 0.05,
      zenith: [0.06, 0.08, 0.19],
      horizon: [0.16, 0.12, 0.24],
      below: [0.04, 0.03, 0.06],
      exposure: 1.7,
    },
    // The camera stands behind them, and before the gate.
    start: spot(0, 8.4, 0),
    arrivals: [spot(-1.6, 8.6, 0), spot(1.6, 8.6, 0)],
    mood: eveningMood,
    views: [
      { name: 'arrival', from: [0, 11.4, 2], to: [0, -8, 2.2], angle: 62 },
      { name: 'stalls', from: [-1.6, 1.6, 1.65], to: [5, -3, 1.3], angle: 62 },
      { name: 'tree', from: [2.6, -5.4, 1.65], to: [-0.6, -12, 2.4], angle: 62 },
    ],
    thumbnail: { name: 'thumbnail', from: [-1.8, 9.4, 2.3], to: [0.6, -6, 2.1], angle: 56 },
    // All around this place goes the film in the cinema's dome.
    panoramas: [{ id: 'lane', name: 'Ladeira', at: [0, 6, 2.2] }],
  };
}

/** Three stools round a barrel's lid. */
function table(place: Place, sit: Sit, id: string) {
  roundTable(place, 0.42, 1.02, '#c98d55');
  place.block(0.7, 0.7);
  // 1.02 is the table's height given above. The glowing box only looks lit, while the lamp just
  // over it is added separately.
  place.at(0.1, 0.06, 1.02, 0, () => place.put(box(0.1, 0.1, 0.14, 0.02), '#ffcf73', { glow: true }));
  place.lamp([0.1, 0.06, 1.3], '#ffc773', 0.4, 0.05);
  for (let i = 0; i < 3; i++) {
    // A third of a circle per stool, turned by 0.4. Stool 0 stands at about (0.33, 0.78), and the
    // turn by −angle points its −y side at the table.
    const angle = (i / 3) * Math.PI * 2 + 0.4;
    place.at(Math.sin(angle) * 0.85, Math.cos(angle) * 0.85, 0, -angle, () => {
      barStool(place, ['#d9483b', '#2f8f8c', '#e9a63a'][i]!);
      // Called inside place.at, so that the seat belongs to this stool's position and turn.
      sit(`stool${id}${i}`, 'stool', 0.79);
    });
  }
}
