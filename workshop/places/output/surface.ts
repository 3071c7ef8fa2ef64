import { MeshoptSimplifier } from 'meshoptimizer';
import type { Finish } from '../kit/place';
import type { LitPart } from '../light/bake';

/** One mesh of the model file: points with the colour they finally show. */
export interface Surface {
  position: Float32Array;
  /** Red, green, blue, linear, from 0 to 1. */
  color: Float32Array;
  uv: Float32Array;
  index: Uint32Array;
}

/**
 * The colour that is shown for a lit one. Bright light bends below white instead of breaking off; the hue stays,
 * and only what is far too bright pales.
 */
export function toned(color: readonly number[]): number[] {
  const peak = Math.max(...color, 1e-6);
  const bend = 0.7;
  const shown = peak <= bend ? peak : bend + (1 - bend) * (1 - Math.exp(-(peak - bend) / (1 - bend)));
  const pale = Math.min(0.5, Math.max(0, peak - 1) * 0.22);
  return color.map((value) => ((value / peak) * (1 - pale) + pale) * shown);
}

/** Joins lit parts to one mesh. `exposure` brightens everything, as an eye does that has got used to a room. */
export function surfaceOf(parts: LitPart[], exposure: number): Surface {
  const position: number[] = [];
  const color: number[] = [];
  const uv: number[] = [];
  const index: number[] = [];
  const known = new Map<string, number>();
  for (const { part, mesh, light } of parts) {
    const bright = part.glow ? 1 : exposure;
    const renamed = new Map<number, number>();
    const vertexOf = (vertex: number) => {
      const p = [0, 1, 2].map((k) => mesh.position[vertex * 3 + k] as number);
      const lit = [0, 1, 2].map(
        (k) => (mesh.color[vertex * 3 + k] as number) * (light[vertex * 3 + k] as number) * bright,
      );
      const c = part.glow ? lit : toned(lit);
      const t = [0, 1].map((k) => mesh.uv[vertex * 2 + k] as number);
      const key = [
        p.map((v) => Math.round(v * 2000)),
        c.map((v) => Math.round(v * 255)),
        t.map((v) => Math.round(v * 500)),
      ].join();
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

export function compacted(surface: Surface): Surface {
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
  return {
    index,
    position: gather(surface.position, 3),
    color: gather(surface.color, 3),
    uv: gather(surface.uv, 2),
  };
}

export interface NamedSurface {
  name: string;
  finish: Finish;
  surface: Surface;
}

/** Joins small meshes of one finish: each costs a draw call, wherever the viewer looks. */
export function mergedSmall(surfaces: NamedSurface[], small = 4500): NamedSurface[] {
  const out: NamedSurface[] = [];
  const open = new Map<string, NamedSurface>();
  for (const piece of surfaces) {
    const other = open.get(piece.finish.name);
    if (piece.surface.index.length / 3 >= small) out.push(piece);
    else if (other) other.surface = concatenated(other.surface, piece.surface);
    else {
      const first = { ...piece };
      open.set(piece.finish.name, first);
      out.push(first);
    }
    if (other && other.surface.index.length / 3 >= small) open.delete(piece.finish.name);
  }
  return out;
}

export function concatenated(a: Surface, b: Surface): Surface {
  const both = (x: Float32Array, y: Float32Array) => {
    const out = new Float32Array(x.length + y.length);
    out.set(x);
    out.set(y, x.length);
    return out;
  };
  const first = a.position.length / 3;
  const index = new Uint32Array(a.index.length + b.index.length);
  index.set(a.index);
  index.set(
    b.index.map((vertex) => vertex + first),
    a.index.length,
  );
  return {
    index,
    position: both(a.position, b.position),
    color: both(a.color, b.color),
    uv: both(a.uv, b.uv),
  };
}
