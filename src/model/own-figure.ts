/** Why a model can't be anybody's figure, with what the answer to its owner needs. */
export type FigureFault =
  | { kind: 'heavy'; megabytes: number; most: number }
  | { kind: 'detailed'; corners: number; most: number }
  /** No binary glTF file, or one that is cut off. */
  | { kind: 'broken' }
  /** Textures or meshes lie in files beside it. */
  | { kind: 'scattered' }
  /** Nothing that could walk or sit. */
  | { kind: 'stiff' };

/** Everybody in a room loads it. */
export const MOST_MEGABYTES = 15;
const MOST_CORNERS = 200_000;
const JSON_CHUNK = 0x4e4f534a;

interface Gltf {
  asset?: { extras?: Record<string, unknown> };
  nodes?: { name?: string }[];
  skins?: { joints?: number[] }[];
  meshes?: { primitives?: { attributes?: { POSITION?: number } }[] }[];
  accessors?: { count?: number }[];
  buffers?: { uri?: string }[];
  images?: { uri?: string }[];
}

/** Looks into a model that somebody wants to wear, before it is sent anywhere. */
export function figureFault(bytes: Uint8Array): FigureFault | undefined {
  const megabytes = bytes.length / 2 ** 20;
  if (megabytes > MOST_MEGABYTES) return { kind: 'heavy', megabytes, most: MOST_MEGABYTES };
  const model = readGltf(bytes);
  if (!model) return { kind: 'broken' };
  const files = [...(model.buffers ?? []), ...(model.images ?? [])];
  if (files.some(({ uri }) => uri && !uri.startsWith('data:'))) return { kind: 'scattered' };
  const joints = (model.skins ?? []).flatMap((skin) => skin.joints ?? []);
  if (!joints.some((joint) => /hips$/i.test(model.nodes?.[joint]?.name ?? ''))) return { kind: 'stiff' };
  const corners = (model.meshes ?? [])
    .flatMap(({ primitives = [] }) => primitives)
    .reduce((sum, { attributes }) => sum + (model.accessors?.[attributes?.POSITION ?? -1]?.count ?? 0), 0);
  return corners > MOST_CORNERS ? { kind: 'detailed', corners, most: MOST_CORNERS } : undefined;
}

/** What a binary glTF file says about itself; undefined for anything else. */
export function readGltf(bytes: Uint8Array): Gltf | undefined {
  if (bytes.length < 20 || new TextDecoder().decode(bytes.subarray(0, 4)) !== 'glTF') return undefined;
  const head = new DataView(bytes.buffer, bytes.byteOffset);
  const [whole, length, kind] = [8, 12, 16].map((at) => head.getUint32(at, true)) as [number, number, number];
  if (whole > bytes.length || kind !== JSON_CHUNK) return undefined;
  try {
    return JSON.parse(new TextDecoder().decode(bytes.subarray(20, 20 + length))) as Gltf;
  } catch {
    return undefined;
  }
}
