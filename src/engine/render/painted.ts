import {
  BufferAttribute, BufferGeometry, DoubleSide, FrontSide, MeshBasicMaterial, Vector2, type Material, type Mesh,
  type Texture, type WebGLProgramParametersWithUniforms,
} from 'three'; // prettier-ignore
import { isByItself, lookOf } from './together';

/** So many pictures a graphics card can always look at in one go, and leaves some for others. */
export const MOST_PICTURES = 8;
const WHITE = 65_535;

/** What brings its own light is painted in a colour, a picture, or both: that may differ from one point to the next. */
export class Painted extends MeshBasicMaterial {
  constructor(
    like: MeshBasicMaterial,
    readonly pictures: readonly Texture[] = [],
  ) {
    super();
    this.copy(like);
    this.map = null;
    this.color.set('white');
    this.side = FrontSide;
    this.vertexColors = true;
  }

  override customProgramCacheKey(): string {
    return `painted with ${this.pictures.length}`;
  }

  override onBeforeCompile(shader: WebGLProgramParametersWithUniforms): void {
    const { pictures } = this;
    if (!pictures.length) return;
    shader.uniforms.pictures = { value: pictures };
    shader.vertexShader = shader.vertexShader
      .replace('#include <common>', '#include <common>\nvarying vec2 vPainted;')
      .replace('#include <uv_vertex>', '#include <uv_vertex>\nvPainted = uv;');
    const looks = pictures.map(
      (_, i) => `if (picture == ${i + 1}) diffuseColor *= texture2D(pictures[${i}], vPainted);`,
    );
    shader.fragmentShader = shader.fragmentShader
      .replace(
        '#include <common>',
        `#include <common>\nuniform sampler2D pictures[${pictures.length}];\nvarying vec2 vPainted;`,
      )
      .replace(
        '#include <map_fragment>',
        `int picture = int(vColor.a * ${WHITE}.0 + 0.5);\n${looks.join('\n')}`,
      );
  }

  override dispose(): void {
    for (const picture of this.pictures) picture.dispose();
    super.dispose();
  }
}

/** As `likenessOf`, for shapes that may be drawn together once they are `painted`. */
export function paintedLikenessOf(mesh: Mesh): string | undefined {
  const { material, renderOrder, layers } = mesh;
  if (isByItself(mesh) || (material as Material).type !== 'MeshBasicMaterial') return undefined;
  const { alphaTest, map, side } = material as MeshBasicMaterial;
  if (alphaTest || map?.channel || (side !== FrontSide && side !== DoubleSide)) return undefined;
  return [lookOf(new Painted(material as MeshBasicMaterial)), renderOrder, layers.mask].join();
}

/** A shape with the paint of its material on each of its points. The fourth part of a colour says which picture. */
export function painted({ geometry, material }: Mesh, pictures: readonly Texture[]): BufferGeometry {
  const { position, color, uv } = geometry.attributes;
  const { color: tint, map, side, vertexColors } = material as MeshBasicMaterial;
  const own = vertexColors ? color : undefined;
  const colours = new Uint16Array(position!.count * 4);
  const places = new Float32Array(position!.count * 2);
  const picture = map ? pictures.indexOf(map) + 1 : 0;
  const place = new Vector2();
  if (map?.matrixAutoUpdate) map.updateMatrix();
  for (let i = 0; i < position!.count; i += 1) {
    colours[i * 4] = WHITE * tint.r * (own?.getX(i) ?? 1);
    colours[i * 4 + 1] = WHITE * tint.g * (own?.getY(i) ?? 1);
    colours[i * 4 + 2] = WHITE * tint.b * (own?.getZ(i) ?? 1);
    colours[i * 4 + 3] = picture;
    if (map && uv)
      place
        .fromBufferAttribute(uv as BufferAttribute, i)
        .applyMatrix3(map.matrix)
        .toArray(places, i * 2);
  }
  const shape = new BufferGeometry().setIndex(side === DoubleSide ? bothSides(geometry) : geometry.index);
  shape.setAttribute('position', position!);
  shape.setAttribute('color', new BufferAttribute(colours, 4, true));
  return shape.setAttribute('uv', new BufferAttribute(places, 2));
}

/** Each face once more, the other way round. */
function bothSides({ index }: BufferGeometry): number[] {
  const corners = Array.from(index!.array);
  return [...corners, ...corners.toReversed()];
}
