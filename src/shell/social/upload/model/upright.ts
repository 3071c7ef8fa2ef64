interface Gltf {
  scene?: number;
  scenes?: { name?: string; nodes?: number[] }[];
  nodes?: { name?: string; children?: number[]; rotation?: number[]; scale?: number[] }[];
  meshes?: { name?: string }[];
}

export interface Standing {
  /** Its second axis points up, as the format has it; in the world it's the third. */
  turned: boolean;
  scale: number;
}

const JSON_AT = 20;
/** What was up is up again, and what looked at the viewer looks at those who come in. */
const UP_AND_AROUND = [0, Math.SQRT1_2, Math.SQRT1_2, 0];

async function readGltf(model: Blob): Promise<{ gltf: Gltf; end: number }> {
  const head = new DataView(await model.slice(0, JSON_AT).arrayBuffer());
  const end = JSON_AT + head.getUint32(12, true);
  return { gltf: JSON.parse(await model.slice(JSON_AT, end).text()) as Gltf, end };
}

/** Whoever marks floors and seats has built for the world, where z is up already. */
export async function isMarked(model: Blob): Promise<boolean> {
  const { scenes = [], nodes = [], meshes = [] } = (await readGltf(model)).gltf;
  return [...scenes, ...nodes, ...meshes].some(({ name = '' }) => /&(wk|st|el)/.test(name));
}

/** The same model on a node that turns and sizes all of it. Only its description is written anew. */
export async function stoodUp(model: Blob, { turned, scale }: Standing): Promise<Blob> {
  if (!turned && scale === 1) return model;
  const { gltf, end } = await readGltf(model);
  const nodes = [...(gltf.nodes ?? [])];
  const scenes = (gltf.scenes ?? []).map((scene) => {
    if (!scene.nodes?.length) return scene;
    const foot = {
      children: scene.nodes,
      ...(turned && { rotation: UP_AND_AROUND }),
      scale: [scale, scale, scale],
    };
    return { ...scene, nodes: [nodes.push(foot) - 1] };
  });
  const written = new TextEncoder().encode(JSON.stringify({ ...gltf, nodes, scenes }));
  const padding = new Uint8Array(-written.length & 3).fill(0x20);
  const length = written.length + padding.length;
  const head = new DataView(new ArrayBuffer(JSON_AT));
  head.setUint32(0, 0x46546c67, true);
  head.setUint32(4, 2, true);
  head.setUint32(8, JSON_AT + length + model.size - end, true);
  head.setUint32(12, length, true);
  head.setUint32(16, 0x4e4f534a, true);
  return new Blob([head.buffer, written, padding, model.slice(end)], { type: 'model/gltf-binary' });
}
