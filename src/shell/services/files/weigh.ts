/** What makes a model heavy for those who enter its room. */
export interface ModelWeight {
  megabytes: number;
  triangles: number;
}

/** Beyond these a phone waits long, or moves in jerks. */
export const GOOD: ModelWeight = { megabytes: 12, triangles: 100_000 };
/** Nobody's browser is asked to bear more. */
export const MOST: ModelWeight = { megabytes: 60, triangles: 1_500_000 };

const MEGABYTE = 2 ** 20;
const GLTF = 0x46546c67;
const JSON_PART = 0x4e4f534a;

interface Gltf {
  accessors?: { count?: number }[];
  meshes?: { primitives?: { mode?: number; indices?: number; attributes?: { POSITION?: number } }[] }[];
  nodes?: { mesh?: number }[];
}

export class NoModel extends Error {}

/** Reads a model's description alone, however large the file is. */
export async function weigh(file: Blob): Promise<ModelWeight> {
  const megabytes = file.size / MEGABYTE;
  const head = new DataView(await file.slice(0, 20).arrayBuffer());
  const isBinary = head.byteLength === 20 && head.getUint32(0, true) === GLTF;
  if (!isBinary || head.getUint32(16, true) !== JSON_PART) throw new NoModel('This is no GLB model.');
  const text = await file.slice(20, 20 + head.getUint32(12, true)).text();
  try {
    return { megabytes, triangles: trianglesOf(JSON.parse(text) as Gltf) };
  } catch {
    throw new NoModel('The model’s description cannot be read.');
  }
}

/** What is drawn: a mesh that stands in several places counts as often. */
function trianglesOf({ accessors = [], meshes = [], nodes = [] }: Gltf): number {
  const sizes = meshes.map(({ primitives = [] }) =>
    primitives.reduce((sum, { mode = 4, indices, attributes }) => {
      const points = accessors[indices ?? attributes?.POSITION ?? -1]?.count ?? 0;
      return sum + (mode === 4 ? points / 3 : mode > 4 ? Math.max(0, points - 2) : 0);
    }, 0),
  );
  return Math.round(nodes.reduce((sum, { mesh }) => sum + (mesh === undefined ? 0 : (sizes[mesh] ?? 0)), 0));
}

export const exceeds = (weight: ModelWeight, limit: ModelWeight): boolean =>
  weight.megabytes > limit.megabytes || weight.triangles > limit.triangles;
