/*
 * Grows trees and bushes from clouds of leaf cards, and makes pots to stand plants in. `tree` and
 * `bush` describe their crowns as ellipsoids and pass them to `foliage`, which scatters square
 * cards in them and joins these into one piece, with a second, undrawn piece for the shadow. All
 * randomness comes from the seed through a single generator per call, handed down to the helpers,
 * so the order and number of draws decide the shape.
 */
import { Vector3 } from 'three';
import { between, randomFrom, type Random } from './random';
import type { Finish, Place } from './place';
import { cylinder, lathe, tube } from './shapes';
import { joined, type Point, type Solid } from './solid';

export const LEAVES: Finish = { name: 'Leaves', picture: 'leaves', cutout: true, doubleSided: true };

/**
 * An ellipsoid to be filled with leaf cards; `sprays` is how many cards it gets and `size` their
 * mean edge before variation.
 */
interface Cloud {
  centre: Point;
  /** Half sizes. */
  reach: Point;
  sprays: number;
  size: number;
}

/** Sprays of leaves over the skin of a cloud, shaded as one round body, with small shapes that throw dappled shadow. */
export function foliage(
  place: Place,
  clouds: readonly Cloud[],
  color: string,
  seed: number,
  shadow = true,
): void {
  const random = randomFrom(seed);
  // The mean of the centres stands for the middle of the whole crown. It divides by the number of
  // clouds, so the list must not be empty.
  const middle = clouds
    .reduce((sum, { centre }) => sum.add(new Vector3(...centre)), new Vector3())
    .divideScalar(clouds.length);
  const cards: Solid[] = [];
  const shadows: Solid[] = [];
  for (const cloud of clouds) {
    for (let i = 0; i < cloud.sprays; i++) {
      const { at, out } = onCloud(cloud, random);
      const whole = at.clone().sub(middle).normalize();
      // The normal blends the direction out of the cloud with that out of the whole crown and
      // leans upwards. It replaces the card's true normal at all four corners; otherwise each
      // tilted card would be lit differently and the crown would look broken up.
      const normal = out
        .clone()
        .lerp(whole, 0.5)
        .addScaledVector(new Vector3(0, 0, 1), 0.25)
        .normalize();
      const size = cloud.size * between(random, 0.8, 1.25);
      const card = spray(at, leaning(out, random), size, random);
      cards.push({ ...card, normal: [0, 1, 2, 3].flatMap(() => normal.toArray()) });
      // Four small squares near each card stand in for its shadow, since the drawn cards cast
      // none.
      for (let k = 0; k < 4; k++) shadows.push(leafShadow(at, size, random));
    }
  }
  const body = joined(...cards);
  const low = Math.min(...clouds.map(({ centre, reach }) => centre[2] - reach[2]));
  const high = Math.max(...clouds.map(({ centre, reach }) => centre[2] + reach[2]));
  // A `fine` of 100 is far longer than a card's edge, so cards are not divided further for light.
  place.put(body, color, {
    finish: LEAVES,
    thin: true,
    casts: false,
    fine: 100,
    // Brightness climbs from 0.72 at the lowest cloud edge to 1.08 at the highest.
    tone: ({ z }) => 0.72 + 0.36 * ((z - low) / (high - low)),
  });
  if (shadow) place.put(joined(...shadows), color, { ghost: true, thin: true, fine: 100 });
}

function onCloud({ centre, reach }: Cloud, random: Random): { at: Vector3; out: Vector3 } {
  // An even draw of z, with the ring radius derived from it, spreads points evenly over a sphere.
  // Starting at −0.75 leaves the underside bare.
  const z = between(random, -0.75, 1);
  const angle = random() * Math.PI * 2;
  const ring = Math.sqrt(1 - z * z);
  const out = new Vector3(Math.cos(angle) * ring, Math.sin(angle) * ring, z);
  // Cards lie between 62% and 95% of the way out, forming a thick shell with an empty core.
  const depth = between(random, 0.62, 0.95);
  return {
    at: out
      .clone()
      .multiply(new Vector3(...reach))
      .multiplyScalar(depth)
      .add(new Vector3(...centre)),
    out,
  };
}

const leaning = (out: Vector3, random: Random) =>
  out
    .clone()
    .add(new Vector3(random() - 0.5, random() - 0.5, random() - 0.5).multiplyScalar(1.5))
    .normalize();

/**
 * A square card centred on `at`. The cross product with a random vector gives a random direction
 * within its plane; `facing` must have length 1, or `up` would differ in length from `across`.
 */
function spray(at: Vector3, facing: Vector3, size: number, random: Random): Solid {
  const across = new Vector3(random() - 0.5, random() - 0.5, random() - 0.5)
    .cross(facing)
    .normalize()
    .multiplyScalar(size / 2);
  const up = facing.clone().cross(across);
  const cornerAt = (u: number, v: number) =>
    at.clone().addScaledVector(across, u).addScaledVector(up, v).toArray();
  return {
    position: [...cornerAt(-1, -1), ...cornerAt(1, -1), ...cornerAt(1, 1), ...cornerAt(-1, 1)],
    uv: [0, 0, 1, 0, 1, 1, 0, 1],
    index: [0, 1, 2, 0, 2, 3],
  };
}

function leafShadow(at: Vector3, size: number, random: Random): Solid {
  const shift = new Vector3(random() - 0.5, random() - 0.5, random() - 0.5).multiplyScalar(size);
  // The z part lies between 0.2 and 1.2, so these squares face upwards and catch light from above.
  const facing = new Vector3(random() - 0.5, random() - 0.5, random() + 0.2).normalize();
  return { ...spray(at.clone().add(shift), facing, size * 0.34, random), uv: undefined };
}

/** A street tree of some `height` metres; its trunk stands on the origin. */
export function tree(place: Place, height: number, color: string, seed: number): void {
  const random = randomFrom(seed);
  const fork = height * 0.42;
  const lean = between(random, -0.12, 0.12);
  // The trunk runs on past the fork to 70% of the height, into the crown. A tree of 10 tapers from
  // a radius of 0.3 to 0.14.
  place.put(
    tube(
      [
        [0, 0, 0],
        [lean * 0.4, 0.02, fork * 0.5],
        [lean, 0, fork],
        [lean, 0.05, height * 0.7],
      ],
      (t) => height * (0.03 - 0.016 * t),
      8,
    ),
    '#7d6552',
    { fine: 0.5 },
  );
  const clouds: Cloud[] = [];
  const wide = height * 0.3;
  for (let i = 0; i < 5; i++) {
    // Limbs are 72 degrees apart and the random turn stays below 57, so they keep their order
    // around the trunk.
    const angle = (i / 5) * Math.PI * 2 + random();
    const end: Point = [
      lean + Math.cos(angle) * wide * 0.62,
      Math.sin(angle) * wide * 0.62,
      height * between(random, 0.58, 0.7),
    ];
    place.put(
      tube(
        [[lean, 0, fork], [end[0] * 0.5, end[1] * 0.5, (fork + end[2]) / 2], end],
        (t) => height * (0.012 - 0.006 * t),
        5,
      ),
      '#7d6552',
      { fine: 1 },
    );
    clouds.push({
      centre: end,
      reach: [wide * 0.62, wide * 0.62, wide * 0.5],
      sprays: 26,
      size: wide * 0.62,
    });
  }
  // The top cloud reaches 0.82 + 0.3 × 0.58, or about 0.99 of `height`.
  clouds.push({
    centre: [lean, 0, height * 0.82],
    reach: [wide * 0.7, wide * 0.7, wide * 0.58],
    sprays: 34,
    size: wide * 0.62,
  });
  // With another seed the leaves do not repeat the numbers already used for the limbs.
  foliage(place, clouds, color, seed + 1);
}

/** A round bush whose foot is the origin. */
export function bush(place: Place, radius: number, height: number, color: string, seed: number): void {
  const sprays = Math.round(16 + radius * 26);
  const reach: Point = [radius, radius, height / 2];
  // The cloud spans from the ground to `height`. Cards stay at least 0.28 in size on small bushes,
  // and only a radius above 0.42 gets the extra shadow shapes.
  foliage(
    place,
    [{ centre: [0, 0, height * 0.5], reach, sprays, size: Math.max(0.28, radius * 0.85) }],
    color,
    seed,
    radius > 0.42,
  );
}

/** A turned pot with earth; returns nothing, plants go on top at `height`. */
export function pot(place: Place, radius: number, height: number, color: string): void {
  const wall = radius * 0.12;
  // The inner wall stops at 85% of the height with no floor; the disc of earth closes it there.
  place.put(
    lathe(
      [
        [0, 0],
        [radius * 0.66, 0],
        [radius * 0.72, 0.02],
        [radius, height - 0.01],
        [radius, height],
        [radius - wall, height],
        [radius - wall, height * 0.85],
      ],
      20,
    ),
    color,
    { fine: 0.25 },
  );
  // Within the wall, and lit as the pot is: leaves over it would leave it black.
  place.at(0, 0, height * 0.84, 0, () =>
    place.put(cylinder(radius * 0.86, 0.05, 16), '#7a5d47', { fine: radius * 0.4 }),
  );
}
