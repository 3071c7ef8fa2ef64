/*
 * Small stage sets that stand behind doors and suggest a room with a few flat pieces. Each scene
 * first calls shell for the back wall and floor, then lays its things before the wall, with lower
 * y being nearer to the viewer. All scenes have the same signature, so a door can take one as an
 * argument. Everything glows, so the room's light does not shade it, and what shading there is
 * comes from the tones.
 */
import type { Place } from '../../places/kit/place';
import { ball, box, cylinder, plane, tube } from '../../places/kit/shapes';
import { turned } from '../../places/kit/solid';

/** What one sees of a room through its open door: 1.16 m wide, a metre deep, its back at y 0. */
export type Glimpse = (place: Place) => void;

const shines = { glow: true } as const;

/**
 * Wall and floor are 1.8 wide, more than the opening of 1.16, so that a look from the side does
 * not find their ends. The wall darkens from 1.05 at the floor to 0.7 at 2.5 metres.
 */
function shell(place: Place, wall: string, floor: string): void {
  place.at(0, -0.02, 0, 0, () =>
    place.put(box(1.8, 0.02, 2.5, 0), wall, { ...shines, tone: ({ z }) => 1.05 - 0.14 * z }),
  );
  place.at(0, -0.6, 0.01, 0, () => place.put(plane(1.8, 1.2), floor, shines));
}

/**
 * Brightens each piece towards its top, counted from the piece's own base and not from the floor:
 * one 0.5 high goes from 0.86 to 0.96. The height is renamed to up because z is already the
 * position.
 */
const part = (place: Place, x: number, y: number, z: number, solid: ReturnType<typeof box>, color: string) =>
  place.at(x, y, z, 0, () => place.put(solid, color, { ...shines, tone: ({ z: up }) => 0.86 + 0.2 * up }));

/** A sofa below a round lamp. */
export const sofaAndLamp: Glimpse = (place) => {
  shell(place, '#3d7f7b', '#e2b17c');
  part(place, 0.1, -0.35, 0, box(1.1, 0.42, 0.4, 0.05), '#e2674e');
  part(place, 0.1, -0.18, 0.3, box(1.1, 0.14, 0.5, 0.05), '#d9583f');
  part(place, -0.2, -0.3, 0.42, box(0.3, 0.14, 0.28, 0.05), '#f3e6d0');
  place.at(0.05, -0.4, 1.75, 0, () => place.put(ball(0.19, 14), '#ffe9b5', shines));
  // The cord starts at 1.9, inside the lamp, which reaches up to 1.94.
  part(place, 0.05, -0.4, 1.9, box(0.012, 0.012, 0.5, 0), '#2d2d2d');
};

/** A bench, and tools on the wall. */
export const benchAndTools: Glimpse = (place) => {
  shell(place, '#f0dcbc', '#c98f5f');
  part(place, 0, -0.3, 0.72, box(1.3, 0.5, 0.08, 0.01), '#b5743f');
  for (const x of [-0.45, 0.45]) part(place, x, -0.3, 0, box(0.1, 0.4, 0.72, 0), '#8f5a30');
  part(place, 0.2, -0.32, 0.8, box(0.34, 0.24, 0.2, 0.01), '#e0ab72');
  // Taking the length from 1.75 makes all the tools hang from one line: the first starts at 1.33,
  // the third at 1.25.
  for (const [x, long, color] of [
    [-0.36, 0.42, '#d9483b'],
    [-0.16, 0.34, '#5f6f7a'],
    [0.06, 0.5, '#2f8f8c'],
    [0.3, 0.38, '#e9ad45'],
  ] as const)
    part(place, x, -0.06, 1.75 - long, box(0.07, 0.04, long, 0), color);
};

/** The lid of a barrel by candlelight. */
export const barrelAndCandle: Glimpse = (place) => {
  shell(place, '#7d6a58', '#5f5146');
  for (let row = 0; row < 5; row += 1)
    for (const side of [-1, 1])
      part(
        place,
        side * 0.42 + (row % 2 ? 0.2 : -0.1),
        -0.05,
        row * 0.44 + 0.05,
        box(0.6, 0.03, 0.38, 0.02),
        row % 2 ? '#94806b' : '#877360',
      );
  place.at(0.1, -0.2, 0.48, 0, () => {
    // A quarter turn lays the cylinder along y, its round end to the viewer and its body from 0 to
    // −0.2. The lid is placed just before that, at −0.21.
    place.put(turned(cylinder(0.46, 0.2, 20, 0.01), Math.PI / 2), '#b57a45', shines);
    place.at(0, -0.21, 0, 0, () =>
      place.put(turned(cylinder(0.36, 0.01, 20, 0), Math.PI / 2), '#d09a62', shines),
    );
  });
  place.at(-0.36, -0.4, 1.25, 0, () => {
    place.put(cylinder(0.03, 0.16, 8, 0), '#fff1cf', shines);
    place.at(0, 0, 0.2, 0, () => place.put(ball(0.04, 8, 1.7), '#ffc45a', shines));
  });
};

/** Sand, a shield, and two swords across it. */
export const shieldAndSwords: Glimpse = (place) => {
  shell(place, '#8fb9d6', '#e5c88f');
  part(place, 0, -0.08, 0, box(1.8, 0.06, 0.75, 0), '#b98b58');
  // The blades cross at about z 1.39, close to the centre of the shield at 1.36. They are at y
  // −0.16 and the shield starts at −0.2, so it hides the crossing.
  for (const side of [-1, 1])
    place.put(
      tube(
        [
          [side * 0.42, -0.16, 0.85],
          [-side * 0.36, -0.16, 1.85],
        ],
        0.028,
        5,
      ),
      '#e8eef2',
      shines,
    );
  place.at(0, -0.2, 1.36, 0, () => {
    place.put(turned(cylinder(0.34, 0.05, 20, 0.01), Math.PI / 2), '#c8353c', shines);
    place.at(0, -0.05, 0, 0, () =>
      place.put(turned(cylinder(0.12, 0.05, 14, 0.01), Math.PI / 2), '#f2c14b', shines),
    );
  });
};

/** A road that runs away between white lines. */
export const road: Glimpse = (place) => {
  shell(place, '#9fd0ea', '#5a5f68');
  // Depth is painted, not built: meadow, road and lines are upright boards, one before the other.
  part(place, 0, -0.05, 0, box(1.8, 0.02, 0.95, 0), '#7fb25a');
  part(place, 0, -0.08, 0, box(0.62, 0.02, 0.9, 0), '#5a5f68');
  // The lines get shorter the higher they sit, 0.28, 0.2 and 0.12, which makes the road seem to
  // run away.
  for (const [z, long] of [
    [0.05, 0.28],
    [0.45, 0.2],
    [0.74, 0.12],
  ] as const)
    part(place, 0, -0.1, z, box(0.05, 0.02, long, 0), '#ffffff');
  for (const side of [-1, 1]) part(place, side * 0.42, -0.2, 0, box(0.16, 0.1, 0.34, 0.02), '#d9483b');
};

/** The sea, and a lighthouse in it. */
export const seaAndLight: Glimpse = (place) => {
  shell(place, '#9fd6ee', '#f3dca6');
  // Four boards, each 0.04 nearer and lower than the last, so a strip of every one shows: deep
  // water from 0.5 to 1.15, shallows from 0.24, foam from 0.2 and sand below. Equal depths would
  // flicker.
  part(place, 0, -0.05, 0, box(1.8, 0.02, 1.15, 0), '#3aa3c0');
  part(place, 0, -0.09, 0, box(1.8, 0.02, 0.5, 0), '#74cfd4');
  part(place, 0, -0.13, 0, box(1.8, 0.02, 0.24, 0), '#ffffff');
  part(place, 0, -0.17, 0, box(1.8, 0.02, 0.2, 0), '#f3dca6');
  // Five rings of 0.16 go from 0.95 to 1.75, and the radius shrinks from 0.13 to 0.082. The foot
  // is below the horizon at 1.15, so the tower stands in the water.
  for (let band = 0; band < 5; band += 1)
    part(
      place,
      0.2,
      -0.2,
      0.95 + band * 0.16,
      cylinder(0.13 - band * 0.012, 0.16, 14, 0),
      band % 2 ? '#ffffff' : '#d8443a',
    );
  // The lamp reaches down to 1.73, a little into the last ring.
  place.at(0.2, -0.2, 1.82, 0, () => place.put(ball(0.09, 12), '#ffe27a', shines));
};
