/*
 * Works out the light on a range of points from sun, sky and lamps, and tests whether whole
 * triangles are buried. Each point's shares are summed in one reused triple and written to
 * `job.after`, while bounced light is read from `job.before`; as long as these are two separate
 * arrays, ranges can be done in any order. All rays of a call go through one caster, whose `hit`
 * holds only the latest cast, so addSurface has to run directly after the cast in addSky.
 * Direction sets are built once per call and turned to fit each point.
 */
import type { LightJob } from './daylight';
import { RayCaster } from './ray';

/**
 * These numbers match `LightJob.kind`. The test `kind < SHINING` in gather relies on solid and
 * thin being the two lowest.
 */
const THIN = 1;
const SHINING = 2;
const GHOST = 3;
/** Rays start this far off the surface, so that it does not shade itself. */
const OFF = 0.004;
/**
 * Fixed light for shadow-only points in all three channels; no rays are cast for them.
 */
const GHOST_LIGHT = 0.45;
/** What lies this close above a point hides it from view. */
const COVERED = 0.07;

type Triple = [number, number, number];

/** Finds the light that falls on the points `from` to `to` and writes it into `job.after`. */
export function gather(job: LightJob, from: number, to: number): void {
  const caster = new RayCaster(job.tree, job.position, job.index);
  const skyward = hemisphere(job.effort.sky);
  const sunward = disc(job.daylight.toSun, job.daylight.softness, job.effort.sun);
  const light: Triple = [0, 0, 0];
  for (let point = from; point < to; point++) {
    const kind = job.kind[point] as number;
    // Shining and shadow-only points keep this value. Solid and thin ones start at 0, and the
    // triple is reused, so without the fill they would inherit the light of the point before.
    light.fill(kind === GHOST ? GHOST_LIGHT : kind === SHINING ? 1 : 0);
    if (kind < SHINING) {
      const at = point * 3;
      // subarray gives views into the job's arrays, not copies, so the helpers must only read `p`
      // and `n`.
      const p = job.position.subarray(at, at + 3) as unknown as Triple;
      const n = job.normal.subarray(at, at + 3) as unknown as Triple;
      addSun(job, caster, sunward, p, n, kind === THIN, light);
      // The flag is set here but not cleared: a point marked in one pass stays marked in the next.
      if (addSky(job, caster, skyward, p, n, light)) job.buried[point] = 1;
      for (const lamp of job.lamps) addLamp(job, caster, lamp, p, n, kind === THIN, light);
    }
    job.after.set(light, point * 3);
  }
}

/** Leaves and cloth let some light through, so they never turn black on the far side. */
const facing = (cosine: number, thin: boolean) =>
  thin ? 0.35 + 0.65 * Math.max(0, cosine) : Math.max(0, cosine);

/**
 * Scales the sun by the cosine and by the part of the disc that is seen: with 12 of 16 directions
 * free, three quarters of it arrive. `sunward` must not be empty here, or the division gives NaN.
 */
function addSun(
  job: LightJob,
  caster: RayCaster,
  sunward: Triple[],
  p: Triple,
  n: Triple,
  thin: boolean,
  light: Triple,
) {
  const { toSun, sun } = job.daylight;
  const share = facing(n[0] * toSun[0] + n[1] * toSun[1] + n[2] * toSun[2], thin);
  // A sun whose green is 0 counts as no sun, which saves all its rays.
  if (share <= 0 || sun[1] === 0) return;
  let free = 0;
  for (const d of sunward) {
    const off = thin ? 0.12 : OFF;
    // A thin point can be lit from behind, where a start along the normal would put its own
    // surface in the way. It starts 0.12 along the ray instead.
    const from: Triple = thin
      ? [p[0] + d[0] * off, p[1] + d[1] * off, p[2] + d[2] * off]
      : [p[0] + n[0] * off, p[1] + n[1] * off, p[2] + n[2] * off];
    // Any obstacle will do, so the search may stop at the first one found.
    if (!caster.cast(...from, d[0], d[1], d[2], 1e4, false)) free++;
  }
  for (let k = 0; k < 3; k++)
    light[k] = (light[k] as number) + (sun[k] as number) * share * (free / sunward.length);
}

/** Adds what comes from sky and surroundings. True when the point sits inside something and is never seen. */
function addSky(
  job: LightJob,
  caster: RayCaster,
  skyward: Triple[],
  p: Triple,
  n: Triple,
  light: Triple,
  covered = COVERED,
): boolean {
  // The set is made for a surface facing up; `t`, `b` and `n` turn each direction to this surface.
  const [t, b] = frameOf(n);
  let inside = 0;
  const sum: Triple = [0, 0, 0];
  for (const [u, v, w] of skyward) {
    const dx = t[0] * u + b[0] * v + n[0] * w;
    const dy = t[1] * u + b[1] * v + n[1] * w;
    const dz = t[2] * u + b[2] * v + n[2] * w;
    // The nearest hit is needed here, because addSurface reads the colour of what is really seen.
    if (caster.cast(p[0] + n[0] * OFF, p[1] + n[1] * OFF, p[2] + n[2] * OFF, dx, dy, dz, 1e4, true)) {
      const near = caster.hit.distance < covered;
      // addSurface stands first so that it runs for near hits too: they still give light, but
      // count towards being buried.
      if (!addSurface(job, caster, sum) || near) inside++;
    } else {
      // Undersides that rest on the ground look into the void below it.
      if (dz < 0 && p[2] < 0.01) inside++;
      addOutside(job, dz, sum);
    }
  }
  // A plain average is enough, since hemisphere already packs its directions by cosine.
  for (let k = 0; k < 3; k++) light[k] = (light[k] as number) + (sum[k] as number) / skyward.length;
  // With 12 directions the limit is 8.4, so 9 of them must end inside something.
  return inside > skyward.length * 0.7;
}

function addOutside(job: LightJob, up: number, sum: Triple) {
  const { zenith, horizon, below } = job.daylight;
  // The root makes the sky leave the horizon colour quickly: at a height of 0.25 the blend is
  // already half zenith.
  const high = Math.sqrt(Math.max(0, up));
  for (let k = 0; k < 3; k++) {
    const sky = (horizon[k] as number) + ((zenith[k] as number) - (horizon[k] as number)) * high;
    sum[k] = (sum[k] as number) + (up < 0 ? (below[k] as number) : sky);
  }
}

/** False when the surface was met from its inner side. */
function addSurface(job: LightJob, caster: RayCaster, sum: Triple): boolean {
  const { triangle, b, c, behind } = caster.hit;
  // The kind is taken from the first corner alone, so the corners of one triangle should share it.
  const first = job.index[triangle * 3] as number;
  const kind = job.kind[first] as number;
  // Thin and shadow-only things have no inside. For others nothing is added, yet the direction
  // still counts in the average and so darkens the point.
  if (behind && kind !== THIN && kind !== GHOST) return false;
  const weights: Triple = [1 - b - c, b, c];
  for (let corner = 0; corner < 3; corner++) {
    const at = (job.index[triangle * 3 + corner] as number) * 3;
    for (let k = 0; k < 3; k++) {
      // What a surface sends is its own colour times the light that reached it. Shining points are
      // written as 1, so they send their plain colour.
      const sent = (job.albedo[at + k] as number) * (job.before[at + k] as number);
      sum[k] = (sum[k] as number) + sent * (weights[corner] as number);
    }
  }
  return true;
}

/**
 * Fades with the square of the distance; the 0.15 keeps the value finite close to the lamp. Power
 * 1 seen straight on from 2 away gives 1 / 4.15, about 0.24.
 */
function addLamp(
  job: LightJob,
  caster: RayCaster,
  lamp: LightJob['lamps'][number],
  p: Triple,
  n: Triple,
  thin: boolean,
  light: Triple,
) {
  const away: Triple = [lamp.at[0] - p[0], lamp.at[1] - p[1], lamp.at[2] - p[2]];
  const distance = Math.hypot(...away);
  const share = facing((away[0] * n[0] + away[1] * n[1] + away[2] * n[2]) / distance, thin);
  const strength = (lamp.power * share) / (distance * distance + 0.15);
  // Lamps too faint to matter are dropped before any ray is cast.
  if (strength < 0.004) return;
  let free = 0;
  for (let i = 0; i < job.effort.lamp; i++) {
    const angle = i * 2.399963;
    // Even steps in height spread the samples evenly over the lamp's sphere: 4 samples lie at
    // 0.75, 0.25, −0.25 and −0.75 of the radius.
    const z = 1 - (2 * i + 1) / job.effort.lamp;
    const ring = Math.sqrt(1 - z * z) * lamp.radius;
    const d: Triple = [
      away[0] + Math.cos(angle) * ring,
      away[1] + Math.sin(angle) * ring,
      away[2] + z * lamp.radius,
    ];
    const reach = Math.hypot(...d);
    const from: Triple = [p[0] + n[0] * OFF, p[1] + n[1] * OFF, p[2] + n[2] * OFF];
    // The ray stops 1.2 radii short of its sample, so that things right beside that sample do not
    // shade it.
    if (!caster.cast(...from, d[0] / reach, d[1] / reach, d[2] / reach, reach - lamp.radius * 1.2, false))
      free++;
  }
  for (let k = 0; k < 3; k++) {
    light[k] = (light[k] as number) + (lamp.tint[k] as number) * strength * (free / job.effort.lamp);
  }
}

/** Tells whether a triangle sits inside other things all over, and not only with its corners. */
export function hiddenTest(job: Omit<LightJob, 'effort'>): (corners: number[]) => boolean {
  const caster = new RayCaster(job.tree, job.position, job.index);
  const directions = hemisphere(12);
  // addSky does not read `effort`; these values only complete the type.
  const full: LightJob = { ...job, effort: { sky: 12, sun: 0, lamp: 0 } };
  // Seven rows of 7, 6, down to 1 make 28 test points.
  const shares = overTriangle(7);
  const within = (values: Float32Array, corners: number[], share: Triple) =>
    [0, 1, 2].map((k) =>
      corners.reduce((sum, vertex, i) => sum + (values[vertex * 3 + k] as number) * (share[i] as number), 0),
    ) as Triple;
  return (corners) =>
    shares.every((share) => {
      const [p, n] = [within(job.position, corners, share), within(job.normal, corners, share)];
      // With `covered` at 0 closeness no longer counts, only inner sides and the void under the
      // ground. The light goes into a throwaway triple, and `every` stops at the first open point.
      return addSky(full, caster, directions, p, n, [0, 0, 0], 0);
    });
}

/** Points spread over a triangle, as weights of its corners. */
const overTriangle = (steps: number): Triple[] =>
  Array.from({ length: steps }, (_, row) =>
    Array.from({ length: steps - row }, (_, column): Triple => {
      // The shift by 0.33 keeps all weights above 0, so no test point falls on an edge: with 7
      // steps the first is about 0.906, 0.047, 0.047.
      const [b, c] = [(column + 0.33) / steps, (row + 0.33) / steps];
      return [1 - b - c, b, c];
    }),
  ).flat();

/** Directions above a surface, thicker where light counts more. The same set everywhere: no grain in the shadows. */
function hemisphere(count: number): Triple[] {
  return Array.from({ length: count }, (_, i) => {
    // `lift` is the squared distance from the axis. Even steps in it crowd the directions towards
    // the normal in proportion to the cosine, and ring² + z² stays 1.
    const lift = (i + 0.5) / count;
    const ring = Math.sqrt(lift);
    const angle = i * 2.399963;
    return [Math.cos(angle) * ring, Math.sin(angle) * ring, Math.sqrt(1 - lift)];
  });
}

function disc(toSun: readonly [number, number, number], width: number, count: number): Triple[] {
  const length = Math.hypot(...toSun);
  const centre: Triple = [toSun[0] / length, toSun[1] / length, toSun[2] / length];
  const [t, b] = frameOf(centre);
  return Array.from({ length: count }, (_, i) => {
    // `width` is the full disc, so the ring reaches at most half of it; the root gives each sample
    // an equal area.
    const ring = (Math.sqrt((i + 0.5) / count) * width) / 2;
    const [u, v] = [Math.cos(i * 2.399963) * ring, Math.sin(i * 2.399963) * ring];
    return centre.map((value, k) => value + (t[k] as number) * u + (b[k] as number) * v) as Triple;
  });
}

/**
 * Gives two unit vectors at right angles to `n` and to each other; `n` must have length 1. The
 * sign keeps the divisor away from 0 even when `n` points straight down. For [0, 0, 1], `a` is
 * −0.5 and the result is the x and y axes.
 */
function frameOf(n: Triple): [Triple, Triple] {
  const sign = n[2] >= 0 ? 1 : -1;
  const a = -1 / (sign + n[2]);
  const c = n[0] * n[1] * a;
  return [
    [1 + sign * n[0] * n[0] * a, sign * c, -sign * n[0]],
    [c, sign + n[1] * n[1] * a, -n[1]],
  ];
}
