/*
 * Grows a bouquet out of many small flat spots and writes them as one block of bytes. Each part
 * returns its own list of spots with z up, in linear colour; `packed` alone knows the axes, colour
 * space and byte order of the file. One seeded generator is handed from part to part, so the
 * result repeats, but an extra draw anywhere changes everything drawn after it. The vase and
 * flowers are built as if they stood on the floor and are lifted onto the stand at the end.
 */
import { Color, Matrix4, Quaternion, Vector3 } from 'three';
import { between, pick, randomFrom, type Random } from './kit/random';

/** One soft spot of a point cloud: flat along its own z, as a leaf or a petal is. */
interface Speck {
  at: Vector3;
  /** Half sizes. */
  size: readonly [number, number, number];
  /**
   * Any length will do, since `packed` normalises it. The third half size, the thin one of a flat
   * spot, lies along it.
   */
  facing: Vector3;
  /** Where its long side points. */
  along: Vector3;
  /**
   * Linear, as three.js keeps colours read from hex. Shading multiplies it here, before `packed`
   * turns it back to sRGB.
   */
  color: Color;
  opacity: number;
}

/**
 * Six floats take 24 bytes, then come four bytes of colour with opacity and four of turn.
 */
const RECORD = 32;

/** What the vase stands on. */
const STAND = { height: 0.5, radius: 0.23 } as const;

/** A vase of glowing flowers on a stand, 1.6 m high, as a cloud of soft spots of 32 bytes each. */
export function flowerSplat(): Uint8Array {
  const random = randomFrom(7);
  const specks = [...vase(random), ...stems(random)];
  for (let i = 0; i < 13; i++) {
    // The golden angle, about 137.5 degrees, keeps a head from standing right behind an earlier
    // one. The square root spreads them evenly, from 0.035 to about 0.27 out. Height falls with
    // the square of that distance, from about 0.9 to 0.66 before the random part, which makes a
    // dome.
    const angle = i * 2.399963;
    const out = 0.035 + 0.24 * Math.sqrt(i / 13);
    const head = new Vector3(
      Math.cos(angle) * out,
      Math.sin(angle) * out,
      0.9 - out * out * 3.4 + between(random, -0.03, 0.04),
    );
    const tint = pick(random, ['#ff7a8a', '#ffb34d', '#fff1d0', '#ff5f4e', '#c79bff']);
    specks.push(...stalk(head));
    // The further out a flower stands, the more it leans: about 8 degrees for the innermost and 45
    // for the outermost.
    specks.push(...flower(head, new Vector3(head.x * 1.6, head.y * 1.6, 0.42).normalize(), tint, random));
  }
  for (let i = 0; i < 130; i++) {
    const at = new Vector3(
      between(random, -0.5, 0.5),
      between(random, -0.5, 0.5),
      between(random, 0.35, 1.35),
    );
    const size = between(random, 0.002, 0.005);
    specks.push(speck(at, [size, size, size], new Vector3(0, 0, 1), '#fff3b8', between(random, 0.4, 0.95)));
  }
  // Changes the vectors in place, so no two spots may share one `at`. The shade and the stand are
  // not in this list yet and stay on the floor.
  for (const { at } of specks) at.z += STAND.height;
  return packed([...shade(), ...stand(random), ...specks]);
}

/** Sunflower seeds lie like this: evenly over a disc. */
const onDisc = (i: number, count: number, radius: number, z: number): Vector3 => {
  // The square root gives every ring of the disc its fair share of points. The half keeps the
  // first off the exact middle and the last just inside the rim.
  const out = radius * Math.sqrt((i + 0.5) / count);
  return new Vector3(Math.cos(i * 2.399963) * out, Math.sin(i * 2.399963) * out, z);
};

/** On the floor around the stand, darkest beneath it. */
function shade(): Speck[] {
  const up = new Vector3(0, 0, 1);
  // Four sheets of opacity 0.2 lie over one another. Where they all cover fully they hide 1 - 0.8
  // ** 4, about 59 percent; at the outer edge just the widest is left.
  return [0.62, 0.5, 0.4, 0.32].map((size) =>
    speck(
      new Vector3(-0.05, -0.06, 0.006),
      [size / 2, size / 2, 0.001],
      up,
      '#3a2413',
      0.2,
      new Vector3(0, 1, 0),
    ),
  );
}

function stand(random: Random): Speck[] {
  const { height, radius } = STAND;
  const up = new Vector3(0, 0, 1);
  // These face straight up, so the default `along`, which is also up, would leave `packed` no
  // direction to build a turn from. Hence the sideways one.
  const top = Array.from({ length: 1100 }, (_, i) =>
    speck(onDisc(i, 1100, radius, height), [0.009, 0.009, 0.001], up, '#f4e7cd', 0.95, new Vector3(0, 1, 0)),
  );
  const side = Array.from({ length: 5200 }, () => {
    const angle = random() * Math.PI * 2;
    const out = new Vector3(Math.cos(angle), Math.sin(angle), 0);
    const z = random() * height;
    // `out` is cloned because it goes on to serve as the facing and for the light.
    const one = speck(out.clone().multiplyScalar(radius).setZ(z), [0.01, 0.01, 0.001], out, '#eddcbd');
    // Fluted, and darker towards the floor.
    const light = 0.6 + 0.3 * Math.max(0, out.dot(new Vector3(0.6, 0.6, 0.5))) + 0.06 * Math.cos(angle * 24);
    // Three quarters of the light at the floor, all of it from 0.15 upwards: at 0.075 the factor
    // is 0.875.
    one.color.multiplyScalar(light * (0.75 + 0.25 * Math.min(1, z / 0.15)));
    return one;
  });
  return [...top, ...side];
}

function speck(
  at: Vector3,
  size: Speck['size'],
  facing: Vector3,
  color: string,
  opacity = 0.95,
  along = new Vector3(0, 0, 1),
): Speck {
  return { at, size, facing, along, color: new Color(color), opacity };
}

/**
 * Radii from foot to rim, at even steps over a height of 0.4.
 */
const VASE = [0.075, 0.115, 0.135, 0.125, 0.09, 0.06, 0.055, 0.075];

function vase(random: Random): Speck[] {
  return Array.from({ length: 4200 }, () => {
    const t = random();
    const step = t * (VASE.length - 1);
    // Capped so that there is a next radius to blend towards. With t = 0.5 the step is 3.5, and
    // the radius lies halfway between 0.125 and 0.09, at 0.1075.
    const low = Math.min(VASE.length - 2, Math.floor(step));
    const radius = (VASE[low] as number) + ((VASE[low + 1] as number) - (VASE[low] as number)) * (step - low);
    const angle = random() * Math.PI * 2;
    const out = new Vector3(Math.cos(angle), Math.sin(angle), 0);
    const band = Math.abs(t - 0.42) < 0.05 || Math.abs(t - 0.56) < 0.02;
    const light = 0.62 + 0.38 * Math.max(0, out.dot(new Vector3(0.6, 0.6, 0.5)));
    const one = speck(
      out
        .clone()
        .multiplyScalar(radius)
        .setZ(t * 0.4),
      [0.008, 0.008, 0.0015],
      out,
      band ? '#ffd98a' : '#2f8f8c',
    );
    one.color.multiplyScalar(light);
    return one;
  });
}

function stems(random: Random): Speck[] {
  const out: Speck[] = [];
  for (let i = 0; i < 34; i++) {
    const angle = random() * Math.PI * 2;
    const wide = between(random, 0.1, 0.34);
    const long = between(random, 0.28, 0.52);
    for (let k = 0; k < 70; k++) {
      const t = k / 70;
      // A blade has no width at its root, is widest a little before the middle and has closed
      // again from t = 0.91 on.
      const width = 0.03 * Math.sin(Math.min(1, t * 1.1) * Math.PI);
      const side = (random() - 0.5) * 2 * width;
      // The power makes a blade rise steeply first and bend outwards later. It starts at 0.38,
      // just below the rim of the vase.
      const reach = wide * t ** 1.6;
      const at = new Vector3(
        Math.cos(angle) * reach - Math.sin(angle) * side,
        Math.sin(angle) * reach + Math.cos(angle) * side,
        0.38 + long * t - 0.12 * t ** 3,
      );
      // One direction for the whole blade; 1.6 is the slope of t ** 1.6 at the tip.
      const along = new Vector3(Math.cos(angle) * wide * 1.6, Math.sin(angle) * wide * 1.6, long).normalize();
      const green = speck(
        at,
        [0.006, 0.014, 0.001],
        new Vector3(-Math.sin(angle) * 0.4, Math.cos(angle) * 0.4, 0.8),
        '#4f9a4c',
        0.95,
        along,
      );
      green.color.multiplyScalar(0.55 + 0.6 * t);
      out.push(green);
    }
  }
  return out;
}

function stalk(head: Vector3): Speck[] {
  // Begins inside the neck, below the rim at 0.4, so that the lower end is hidden.
  const foot = new Vector3(head.x * 0.1, head.y * 0.1, 0.36);
  const along = head.clone().sub(foot).normalize();
  return Array.from({ length: 46 }, (_, k) => {
    const at = foot.clone().lerp(head, k / 45);
    // Swapping two parts of `along` and changing one sign gives a facing at right angles to it.
    return speck(at, [0.004, 0.011, 0.004], new Vector3(along.z, 0, -along.x), '#3f8443', 0.95, along);
  });
}

/** Three rings of petals round a bright heart. */
function flower(head: Vector3, up: Vector3, tint: string, random: Random): Speck[] {
  const out: Speck[] = [];
  const turn = new Quaternion().setFromUnitVectors(new Vector3(0, 0, 1), up);
  // Turns from the flower's own frame, where z is up, into that of the bouquet. Positions still
  // need the head added; directions must not have it.
  const place = (x: number, y: number, z: number) => new Vector3(x, y, z).applyQuaternion(turn);
  for (let ring = 0; ring < 3; ring++) {
    // Rings of 8, 7 and 6 petals, shorter towards the middle. Each ring is shifted by half a petal
    // more and rises more steeply, so the inner petals stand up.
    const petals = 8 - ring;
    const long = 0.095 - ring * 0.022;
    for (let i = 0; i < petals; i++) {
      const angle = ((i + ring * 0.5) / petals) * Math.PI * 2;
      for (let k = 0; k < 34; k++) {
        const t = (k + random()) / 34;
        // The sine starts above zero and is held at 0.92 of a half turn, so a petal is blunt at
        // both ends rather than pointed.
        const side = (random() - 0.5) * long * 0.62 * Math.sin(Math.min(1, 0.15 + t) * Math.PI * 0.92);
        const lift = long * (0.25 + ring * 0.3) * t ** 1.7;
        const [c, s] = [Math.cos(angle), Math.sin(angle)];
        const at = place(c * long * t - s * side, s * long * t + c * side, lift).add(head);
        const petal = speck(
          at,
          [0.0055, 0.009, 0.0012],
          place(-c * 0.4, -s * 0.4, 1).normalize(),
          tint,
          0.92,
          place(c, s, 0.4),
        );
        petal.color.lerp(new Color('#fff6df'), 0.45 * t + ring * 0.08).multiplyScalar(0.72 + 0.34 * t);
        out.push(petal);
      }
    }
  }
  for (let i = 0; i < 60; i++) {
    const [x, y] = [(random() - 0.5) * 0.028, (random() - 0.5) * 0.028];
    out.push(speck(place(x, y, 0.016 + random() * 0.008).add(head), [0.003, 0.003, 0.003], up, '#ffdf7a'));
  }
  return out;
}

/** Position, half sizes, colour and turn of each spot. Such files have y down: z up becomes −y. */
function packed(specks: Speck[]): Uint8Array {
  const bytes = new Uint8Array(specks.length * RECORD);
  const view = new DataView(bytes.buffer);
  specks.forEach(({ at, size, facing, along, color, opacity }, i) => {
    const from = i * RECORD;
    // Both directions go through the same change of axes as the position. That change is a pure
    // rotation, so nothing gets mirrored.
    const [z, y] = [toFile(facing).normalize(), toFile(along)];
    const x = y.clone().cross(z).normalize();
    // The middle axis is worked out afresh from the other two, because `along` need not be square
    // to `facing`.
    const turn = new Quaternion().setFromRotationMatrix(new Matrix4().makeBasis(x, z.clone().cross(x), z));
    [...toFile(at).toArray(), ...size].forEach((value, k) => view.setFloat32(from + k * 4, value, true));
    const shown = color.clone().convertLinearToSRGB();
    [shown.r, shown.g, shown.b, opacity].forEach((value, k) => (bytes[from + 24 + k] = byte(value * 255)));
    // w comes first. A part of 0 becomes 128 and -1 becomes 0, while 1 would be 256 and is held at
    // 255.
    [turn.w, turn.x, turn.y, turn.z].forEach((value, k) => (bytes[from + 28 + k] = byte(value * 128 + 128)));
  });
  return bytes;
}

const toFile = ({ x, y, z }: Vector3) => new Vector3(x, -z, y);
/**
 * The limits matter: a byte array would wrap 256 round to 0, and shading can push a colour above
 * full.
 */
const byte = (value: number) => Math.max(0, Math.min(255, Math.round(value)));
