/*
 * Works out the light on a place in several passes. Each part is refined into a mesh, then the
 * points of all parts are packed one after another into shared arrays, in the order of
 * place.parts. Worker threads run each pass, which starts from the light of the one before. At the
 * end hidden triangles are dropped and the light is divided among the parts again. Parts are found
 * by counting points from the front, so neither their order nor their number of points may change
 * in between.
 */
import { Worker } from 'node:worker_threads';
import { availableParallelism } from 'node:os';
import { fileURLToPath } from 'node:url';
import { build } from 'esbuild';
import { Color } from 'three';
import type { Part, Place } from '../kit/place';
import type { Daylight, Effort, LightJob } from './daylight';
import { hiddenTest } from './gather';
import { refined, type Mesh } from './refine';
import { buildTree, shared } from './tree';

/** A part with the light that falls on each of its points. */
export interface LitPart {
  part: Part;
  mesh: Mesh;
  light: Float32Array;
  /** Its triangles with those that other things hide. */
  whole: number[];
}

const KIND = { solid: 0, thin: 1, shining: 2, ghost: 3 } as const;
const BLOCK = 2048;

export interface BakeOptions {
  /** Longest edge where a part names none. */
  fine: number;
  draft?: boolean;
  /** Mean colour of each tile picture, so that textured surfaces throw back the right light. */
  meanOf: (picture: string | undefined) => readonly [number, number, number];
}

export async function bakeLight(place: Place, daylight: Daylight, options: BakeOptions): Promise<LitPart[]> {
  // A draft allows edges 1.6 times as long: 0.5 becomes 0.8.
  const coarser = options.draft ? 1.6 : 1;
  const lit = place.parts.map((part) => ({
    part,
    mesh: refined(part, (part.fine ?? options.fine) * coarser),
  }));
  // Kept aside before anything is dropped. dropBuried gives the mesh a new index array and leaves
  // this one as it is.
  const whole = lit.map(({ mesh }) => mesh.index);
  const job = jobOf(lit, place, daylight, options);
  const passes: Effort[] = options.draft
    ? [
        { sky: 8, sun: 1, lamp: 1 },
        { sky: 12, sun: 1, lamp: 1 },
        { sky: 48, sun: 4, lamp: 4 },
      ]
    : [
        { sky: 16, sun: 2, lamp: 2 },
        { sky: 16, sun: 2, lamp: 2 },
        { sky: 32, sun: 2, lamp: 2 },
        { sky: 128, sun: 16, lamp: 16 },
      ];
  for (const effort of passes) {
    // Points that fillBuried could not reach keep their mark, so the marks are cleared before the
    // next pass.
    job.buried.fill(0);
    await runPass({ ...job, effort });
    // Must come before fillBuried, which clears the marks that are read here.
    if (effort === passes.at(-1)) dropBuried(lit, job);
    fillBuried(lit, job);
    job.before.set(job.after);
  }
  // Counts numbers, three a point, while the helpers below count points.
  let first = 0;
  return lit.map(({ part, mesh }, i) => {
    const from = first;
    first += mesh.position.length;
    return { part, mesh, light: job.after.slice(from, first), whole: whole[i] ?? [] };
  });
}

function jobOf(
  lit: { part: Part; mesh: Mesh }[],
  place: Place,
  daylight: Daylight,
  options: BakeOptions,
): Omit<LightJob, 'effort'> {
  const points = lit.reduce((sum, { mesh }) => sum + mesh.position.length / 3, 0);
  // Parts that cast nothing still receive light: they are left out of the index but not of the
  // points.
  const casting = lit.filter(({ part }) => part.casts !== false);
  const index = shared(
    Int32Array,
    casting.reduce((sum, { mesh }) => sum + mesh.index.length, 0),
  );
  const [position, normal, albedo] = [0, 1, 2].map(() => shared(Float32Array, points * 3)) as [
    Float32Array,
    Float32Array,
    Float32Array,
  ];
  const kind = shared(Int32Array, points);
  let [point, edge] = [0, 0];
  for (const { part, mesh } of lit) {
    position.set(mesh.position, point * 3);
    normal.set(mesh.normal, point * 3);
    const mean = options.meanOf(part.finish.picture);
    albedo.set(
      mesh.color.map((value, i) => value * (mean[i % 3] as number)),
      point * 3,
    );
    kind.fill(kindOf(part), point, point + mesh.position.length / 3);
    // Vertex numbers now count through the whole job: behind 100 earlier points, vertex 5 becomes
    // 105.
    if (part.casts !== false) for (const vertex of mesh.index) index[edge++] = point + vertex;
    point += mesh.position.length / 3;
  }
  const lamps = place.lamps.map((lamp) => ({
    ...lamp,
    tint: new Color(lamp.color).toArray() as [number, number, number],
  }));
  const [before, after] = [shared(Float32Array, points * 3), shared(Float32Array, points * 3)];
  // The tree is built from position and index, so both must be filled by now.
  return {
    position,
    normal,
    albedo,
    kind,
    index,
    tree: buildTree(position, index),
    daylight,
    lamps,
    before,
    after,
    buried: shared(Int32Array, points),
  };
}

/** Takes out triangles that sit inside other things: undersides, backs against walls. */
function dropBuried(lit: { mesh: Mesh }[], job: Omit<LightJob, 'effort'>) {
  const hidden = hiddenTest(job);
  let first = 0;
  for (const { mesh } of lit) {
    const index: number[] = [];
    for (let i = 0; i < mesh.index.length; i += 3) {
      const corners = mesh.index.slice(i, i + 3);
      const all = corners.every((vertex) => job.buried[first + vertex] === 1);
      // Buried corners are only the first test: a large triangle can have all three covered and
      // still lie open in the middle, so hidden has the last word.
      if (!all || !hidden(corners.map((vertex) => first + vertex))) index.push(...corners);
    }
    mesh.index = index;
    first += mesh.position.length / 3;
  }
}

/**
 * Points under other things are dark, and their darkness would creep out along the surface. They take the light
 * of their nearest open neighbours instead.
 */
function fillBuried(lit: { mesh: Mesh }[], { after, buried }: Omit<LightJob, 'effort'>) {
  let first = 0;
  for (const { mesh } of lit) {
    const count = mesh.position.length / 3;
    let waiting = buried.subarray(first, first + count).some((value) => value === 1);
    // Each round carries light one edge further in. It ends when nothing more can be filled, at
    // the latest after six rounds; deeper points keep the value they have.
    for (let round = 0; waiting && round < 6; round++) {
      waiting = spread(
        mesh.index,
        after.subarray(first * 3, (first + count) * 3),
        buried.subarray(first, first + count),
      );
    }
    first += count;
  }
}

function spread(index: number[], light: Float32Array, buried: Int32Array): boolean {
  // Red, green, blue and a count for each buried point. They are written back only after the walk,
  // so a point filled in this round passes light on in the next at the earliest. An open neighbour
  // shared by two triangles counts twice.
  const sums = new Map<number, [number, number, number, number]>();
  index.forEach((vertex, at) => {
    if (buried[vertex] !== 1) return;
    const corner = at - (at % 3);
    for (let k = corner; k < corner + 3; k++) {
      const other = index[k] as number;
      if (buried[other] === 1) continue;
      const sum = sums.get(vertex) ?? [0, 0, 0, 0];
      for (let c = 0; c < 3; c++) sum[c] = (sum[c] as number) + (light[other * 3 + c] as number);
      sum[3]++;
      sums.set(vertex, sum);
    }
  });
  for (const [vertex, [r, g, b, count]] of sums) {
    light.set([r / count, g / count, b / count], vertex * 3);
    buried[vertex] = 0;
  }
  return sums.size > 0;
}

/**
 * The order decides where flags meet: a part both glowing and thin counts as shining, and ghost
 * beats both.
 */
function kindOf(part: Part): number {
  if (part.ghost) return KIND.ghost;
  if (part.glow) return KIND.shining;
  return part.thin ? KIND.thin : KIND.solid;
}

/** Shares the points among workers, block by block. Each point depends on nothing but the job: any order gives the same. */
async function runPass(job: LightJob): Promise<void> {
  const code = await workerCode();
  const next = shared(Int32Array, 1);
  // Leaves two processors free, within 1 to 6 workers: 16 processors give 6, 4 give 2, and 2 still
  // give 1.
  const hands = Math.max(1, Math.min(6, availableParallelism() - 2));
  await Promise.all(
    Array.from({ length: hands }, () => {
      // The job's arrays lie in shared memory, so the workers write into the same job.after that
      // bakeLight reads once all have ended.
      const worker = new Worker(code, { eval: true, workerData: { job, next, block: BLOCK } });
      return new Promise<void>((resolve, reject) => {
        worker.once('error', reject);
        worker.once('exit', (code) =>
          code === 0 ? resolve() : reject(new Error(`A light worker stopped with ${code}.`)),
        );
      });
    }),
  );
}

/** Workers start without the TypeScript loader of this process, so they get their code ready made. */
async function workerCode(): Promise<string> {
  const entry = fileURLToPath(new URL('./worker.ts', import.meta.url));
  // The bundle stays in memory. It is made as CommonJS because a worker started with eval runs its
  // text as a script of that kind.
  const result = await build({
    entryPoints: [entry],
    bundle: true,
    write: false,
    platform: 'node',
    format: 'cjs',
  });
  return result.outputFiles[0]?.text ?? '';
}
