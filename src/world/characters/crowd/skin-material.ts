import {
  MeshLambertMaterial,
  type IUniform,
  type Material,
  type MeshStandardMaterial,
  type Texture,
} from 'three';
import { READ_POSES } from './pose-texture';

/** Steps between open eyes and shut ones. */
const LIDS = 16;

/** Lids and mouth, each from 0 to 1, in one number. */
export const faceOf = (lids: number, mouth: number): number =>
  Math.round(lids * LIDS) + Math.min(0.99, Math.max(0, mouth));

export type PosesUniform = IUniform<Texture | null>;

const DECLARED = /* glsl */ `
${READ_POSES}
attribute vec4 skinIndex;
attribute vec4 skinWeight;
/** Where the figure's matrices begin, how solid it is, how much sun falls on it, and its face: see \`faceOf\`. */
attribute vec4 figure;
varying vec2 vFigure;
#ifdef FACE
attribute vec3 blink;
attribute vec3 mouth;
#endif

mat4 handleAt(float handle) {
  int place = int(figure.x) + 3 * int(handle);
  return transpose(mat4(poseAt(place), poseAt(place + 1), poseAt(place + 2), vec4(0.0, 0.0, 0.0, 1.0)));
}
`;

const TURNED = /* glsl */ `
mat4 skin = skinWeight.x * handleAt(skinIndex.x);
if (skinWeight.y > 0.0) skin += skinWeight.y * handleAt(skinIndex.y);
if (skinWeight.z > 0.0) skin += skinWeight.z * handleAt(skinIndex.z);
if (skinWeight.w > 0.0) skin += skinWeight.w * handleAt(skinIndex.w);
vec3 objectNormal = normalize(mat3(skin) * normal);
vFigure = figure.yz;
`;

/** Lids and lips lie folded up on the face until they are spread out. */
const PLACED = /* glsl */ `
vec3 shape = position;
#ifdef FACE
shape += blink * (floor(figure.w) / ${LIDS}.0) + mouth * fract(figure.w);
#endif
vec3 transformed = (skin * vec4(shape, 1.0)).xyz;
`;

/** Half-seen figures let through a share of the pixels: nothing has to be sorted. */
const SIFTED = /* glsl */ `
#include <clipping_planes_fragment>
if (vFigure.x < 1.0 && fract(52.9829189 * fract(dot(gl_FragCoord.xy, vec2(0.06711056, 0.00583715)))) >= vFigure.x) discard;
`;

/** In the shade eyes get used to less light. */
const SHADED = /* glsl */ `
#include <lights_fragment_end>
reflectedLight.directDiffuse *= vFigure.y;
reflectedLight.indirectDiffuse *= mix(1.25, 1.0, vFigure.y);
`;

/** Bright light bends below white instead of breaking off. */
const BENT = /* glsl */ `
outgoingLight = min(outgoingLight, 0.6) + 0.4 * (1.0 - exp(-max(outgoingLight - 0.6, 0.0) / 0.4));
#include <opaque_fragment>
`;

/** A model's material for many figures at once, each in its own pose and place in the world. */
export function createSkinMaterial(
  source: Material,
  poses: PosesUniform,
  hasFace: boolean,
): MeshLambertMaterial {
  const { map = null, color, alphaTest, transparent, side, vertexColors } = source as MeshStandardMaterial;
  const material = new MeshLambertMaterial({
    map,
    color,
    vertexColors,
    side,
    // As the light that is painted on the rooms.
    toneMapped: false,
    // Sorting by distance is of no use within one drawing: what lets light through is cut out instead.
    alphaTest: alphaTest || (transparent ? 0.5 : 0),
  });
  if (hasFace) material.defines = { FACE: '' };
  material.onBeforeCompile = (shader) => {
    shader.uniforms.poses = poses;
    shader.vertexShader = shader.vertexShader
      .replace('#include <common>', `#include <common>\n${DECLARED}`)
      .replace('#include <beginnormal_vertex>', TURNED)
      .replace('#include <begin_vertex>', PLACED);
    shader.fragmentShader = shader.fragmentShader
      .replace('#include <common>', '#include <common>\nvarying vec2 vFigure;')
      .replace('#include <clipping_planes_fragment>', SIFTED)
      .replace('#include <lights_fragment_end>', SHADED)
      .replace('#include <opaque_fragment>', BENT);
  };
  return material;
}
