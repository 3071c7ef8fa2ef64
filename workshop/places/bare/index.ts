/*
 * Builds two empty halls from one recipe. `bare` draws the shell, two lamps, an ornament and a
 * garden into one `Place`, then returns it as a room with a single space and no seats. What
 * differs between the two comes in through the arguments: sizes and finishes in `look`, the
 * ornament in `finish`. Camera and arrival points are worked out from those sizes, so they follow
 * when a hall is made wider or deeper.
 */
import { BRICKS, PLASTER, SETTS, WOOD } from '../kit/finishes';
import { dayMood, hall, spot, throughWindows, type Hall } from '../kit/hall';
import { Place } from '../kit/place';
import { tree } from '../kit/plants';
import type { Room } from '../kit/room';
import { box, plane } from '../kit/shapes';
import { skyDome } from '../plaza/sky';

/** A room in which nothing stands yet. */
function bare(id: string, name: string, look: Hall, finish: (place: Place) => void): Room {
  const place = new Place();
  const { wide, deep } = look;
  place.in('Shell', () => hall(place, look));
  for (const y of [-3, 1]) place.lamp([0, y, look.high - 0.5], '#fff1dc', 3.5, 0.8);
  place.in('Left', () => finish(place));
  place.in('Outside', () => {
    skyDome(place);
    // One comes in at +y and looks to −y, so one's right hand is at −x. That is why a window on
    // the right puts the garden at negative x, and why `toSun` below has a negative x for it.
    const side = look.window === 'right' ? -1 : 1;
    // 14 is half of the plane's 28, so the grass starts at the wall: in a hall 12 wide it goes
    // from 6 to 34.
    place.at(side * (wide / 2 + 14), 0, -0.4, 0, () => place.put(plane(28, 60), '#c6d3a0', { fine: 3 }));
    for (let i = 0; i < 3; i++)
      place.at(side * (wide / 2 + 5 + i), -5 + i * 5, -0.4, 0, () => tree(place, 5.6, '#8fbe56', 500 + i));
  });
  // With a depth of 11 the start is at y = 1.6 and the arrivals at 4.3, near the wall behind.
  return {
    id,
    name,
    place,
    spaces: [
      {
        name,
        file: 'room',
        seats: [],
        screens: [],
        npcSpots: [],
        floors: [{ x0: -wide / 2, y0: -deep / 2, x1: wide / 2, y1: deep / 2 }],
      },
    ],
    daylight: look.window === 'right' ? { ...throughWindows, toSun: [-0.8, 0.15, 0.6] } : throughWindows,
    start: spot(0, deep / 2 - 3.9, 0),
    arrivals: [spot(-1.2, deep / 2 - 1.2, 0), spot(1.2, deep / 2 - 1.2, 0)],
    mood: dayMood,
    views: [
      { name: 'arrival', from: [0, deep / 2 - 0.5, 1.75], to: [0, -4, 1.3], angle: 66 },
      { name: 'back', from: [2, -deep / 2 + 0.6, 1.7], to: [-1, 4, 1.2], angle: 66 },
    ],
    thumbnail: {
      name: 'thumbnail',
      from: [-wide / 2 + 0.8, deep / 2 - 0.6, 2.3],
      to: [1.4, -3, 0.9],
      angle: 62,
    },
    panoramas: [],
  };
}

/** For parties: white, with a floor to dance on. */
const ballroom = (): Room =>
  bare(
    'bare-hall',
    'Salão vazio',
    {
      ...{ wide: 12, deep: 11, high: 4, window: 'left' },
      floor: { color: '#f0c48f', finish: WOOD },
      ceiling: { color: '#ffffff' },
      walls: {
        ahead: { color: '#fffdf8', finish: PLASTER },
        behind: { color: '#fffdf8', finish: PLASTER },
        right: { color: '#f4b9a4', finish: PLASTER },
      },
    },
    (place) => {
      // Of 49 squares the 24 with an even sum are laid. Negative sums work too, as −0 === 0 holds
      // in JavaScript. The lift of 0.004 keeps them from flickering against the floor.
      for (let x = -3; x <= 3; x++)
        for (let y = -4; y <= 2; y++)
          if ((x + y) % 2 === 0)
            place.at(x, y, 0.004, 0, () => place.put(plane(1, 1), '#fff6e4', { fine: 0.5, casts: false }));
    },
  );

/** For those who build: bricks and stone, where nothing can be spoilt. */
const shed = (): Room =>
  bare(
    'bare-shed',
    'Oficina vazia',
    {
      ...{ wide: 10, deep: 12, high: 3.8, window: 'right', beams: '#a8703f' },
      floor: { color: '#c9c2b8', finish: SETTS },
      ceiling: { color: '#c99a68', finish: WOOD },
      walls: {
        ahead: { color: '#e08f6c', finish: BRICKS },
        behind: { color: '#e08f6c', finish: BRICKS },
        left: { color: '#e6d9c8', finish: BRICKS },
      },
    },
    (place) =>
      place.at(0, -5.9, 0, 0, () => {
        // At y = −5.9 it stands just before the far wall, which is at −6 for a depth of 12; change
        // both together.
        place.put(box(3.2, 0.12, 2.7, 0.01), '#2f8f8c', { fine: 0.5 });
        for (let i = 0; i < 7; i++)
          place.at(-1.4 + i * 0.47, 0.07, 0.05, 0, () =>
            place.put(box(0.05, 0.03, 2.6, 0), '#25605e', { fine: 1 }),
          );
      }),
  );

/**
 * These are functions, so no hall is built until one is called.
 */
export const bareRooms = { 'bare-hall': ballroom, 'bare-shed': shed };
