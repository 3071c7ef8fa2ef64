/*
 * Merges lit parts into one mesh and thins it. surfaceOf multiplies colour by baked light, tones
 * the result and shares equal points; thinned then simplifies the triangles by position, colour
 * and, for textured meshes, uv. Simplifying changes the index alone, so compacted has to follow
 * and drop the points no triangle uses.
 */
import { MeshoptSimplifier } from 'meshoptimizer';
import type { LitPart } from '../light/bake';

/** One mesh of the model file: points with the colour they finally show. */
export interface Surface {
  position: Float32Array;
  /** Red, green, blue, linear. */
  color: Float32Array;
  uv: Float32Array;
  index: Uint32Array;
}

/** Bright light leans into white instead of breaking off. */
export function toned(value: number): number {
  // Up to 0.72 values pass unchanged; above it the curve starts with the same slope, so no edge
  // shows, and nears 1 without passing it. A value of 1 gives 0.72 + 0.28 × (1 − 1/e), about 0.90.
  const bend = 0.72;
  return value <= bend ? value : bend + (1 - bend) * (1 - Math.exp(-(value - bend) / (1 - bend)));
}

export function surfaceOf(parts: LitPart[]): Surface {
  const position: number[] = [];
  const color: number[] = [];
  const uv: number[] = [];
  const index: number[] = [];
  const known = new Map<string, number>();
  for (const { mesh, light } of parts) {
    // Vertex numbers hold within one mesh, so this cache starts anew for each part, while `known`
    // joins points across parts.
    const renamed = new Map<number, number>();
    const vertexOf = (vertex: number) => {
      const p = [0, 1, 2].map((k) => mesh.position[vertex * 3 + k] as number);
      const c = [0, 1, 2].map((k) => toned((mesh.color[vertex * 3 + k] as number) * (light[vertex * 3 + k] as number)));
      const t = [0, 1].map((k) => mesh.uv[vertex * 2 + k] as number);
      // Points are one if they agree to half a millimetre, 1/255 of colour and 1/500 of uv; the
      // first one's exact values stay. Where light or uv differ, both points remain and the edge
      // stays sharp.
      const key = [p.map((v) => Math.round(v * 2000)), c.map((v) => Math.round(v * 255)), t.map((v) => Math.round(v * 500))].join();
      let made = known.get(key);
      if (made === undefined) {
        made = position.length / 3;
        known.set(key, made);
        position.push(...p);
        color.push(...c);
        uv.push(...t);
      }
      return made;
    };
    for (const vertex of mesh.index) {
      let made = renamed.get(vertex);
      if (made === undefined) renamed.set(vertex, (made = vertexOf(vertex)));
      index.push(made);
    }
  }
  return {
    position: new Float32Array(position),
    color: new Float32Array(color),
    uv: new Float32Array(uv),
    index: new Uint32Array(index),
  };
}

/** Takes out the points whose light the neighbours show just as well. `loss` is in metres; 3 % of colour count as one. */
export async function thinned(surface: Surface, loss: number, textured: boolean): Promise<Surface> {
  await MeshoptSimplifier.ready;
  const width = textured ? 5 : 3;
  const attributes = new Float32Array((surface.position.length / 3) * width);
  for (let i = 0; i < surface.position.length / 3; i++) {
    // The eye sees steps in the dark better than in the light.
    for (let k = 0; k < 3; k++) attributes[i * width + k] = Math.sqrt(surface.color[i * 3 + k] as number);
    if (textured) attributes.set(surface.uv.subarray(i * 2, i * 2 + 2), i * width + 3);
  }
  const weights = textured ? [0.35, 0.35, 0.35, 0.05, 0.05] : [0.35, 0.35, 0.35];
  // The target of 0 indices is never the aim: `loss` is what ends the simplifying.
  const [index] = MeshoptSimplifier.simplifyWithAttributes(
    surface.index,
    surface.position,
    3,
    attributes,
    width,
    weights,
    null,
    0,
    loss,
    ['ErrorAbsolute'],
  );
  return compacted({ ...surface, index });
}

function compacted(surface: Surface): Surface {
  // Maps old numbers to new ones in order of first use: index [7, 3, 7] becomes [0, 1, 0], and the
  // arrays keep point 7, then point 3.
  const order = new Map<number, number>();
  const index = surface.index.map((vertex) => {
    let made = order.get(vertex);
    if (made === undefined) order.set(vertex, (made = order.size));
    return made;
  });
  const gather = (values: Float32Array, width: number) => {
    const out = new Float32Array(order.size * width);
    for (const [old, made] of order) out.set(values.subarray(old * width, old * width + width), made * width);
    return out;
  };
  return { index, position: gather(surface.position, 3), color: gather(surface.color, 3), uv: gather(surface.uv, 2) };
}
