import {
  CustomBlending, OneFactor, OneMinusSrcAlphaFactor, ShaderMaterial, Texture, type IUniform, type WebGLRenderer,
} from 'three'; // prettier-ignore

/** Textures that one batch can draw from. Every WebGL 2 device has twice as many. */
export const TEXTURES = 8;

const VERTEX = /* glsl */ `
in vec3 place;
in vec4 box;
in vec4 cell;
in vec4 overlay;
in vec4 look;
uniform bool lying;
out vec2 vCell;
flat out vec4 vOverlay;
flat out float vOpacity;
flat out int vSlot;
flat out float vGlow;

void main() {
  vec2 corner = (position.xy - 0.5) * box.zw;
  float c = cos(look.z);
  float s = sin(look.z);
  corner = box.xy + 0.5 * box.zw + vec2(c * corner.x + s * corner.y, c * corner.y - s * corner.x);
  vec4 seen = modelViewMatrix * vec4(place + (lying ? vec3(corner, 0.0) : vec3(0.0)), 1.0);
  if (!lying) seen.xy += corner * length(modelMatrix[0].xyz);
  gl_Position = projectionMatrix * seen;
  vCell = cell.xy + vec2(position.x, 1.0 - position.y) * cell.zw;
  vOverlay = overlay;
  vOpacity = look.x;
  vSlot = int(look.y);
  vGlow = look.w;
}
`;

/** Samplers can't be chosen by index, and slopes must be taken before the choice. */
const choose = Array.from(
  { length: TEXTURES },
  (_, slot) =>
    `${slot ? 'else ' : ''}if (vSlot == ${slot}) colour = textureGrad(textures[${slot}], vCell, right, down);`,
).join('\n  ');

/** Pictures hold colours as the screen shows them, multiplied by their alpha. */
const FRAGMENT = /* glsl */ `
uniform sampler2D textures[${TEXTURES}];
uniform float fade;
uniform bool linear;
in vec2 vCell;
flat in vec4 vOverlay;
flat in float vOpacity;
flat in int vSlot;
flat in float vGlow;

void main() {
  vec2 right = dFdx(vCell);
  vec2 down = dFdy(vCell);
  vec4 colour = vec4(0.0);
  ${choose}
  if (colour.a < 0.004) discard;
  colour.rgb = mix(colour.rgb, vOverlay.rgb * colour.a, vOverlay.a);
  if (linear) colour.rgb = sRGBTransferEOTF(vec4(colour.rgb / colour.a, 1.0)).rgb * colour.a;
  // Without alpha a colour adds to what is behind it; without colour it only dims that, the more the darker it was.
  if (vGlow > 0.5) colour.a = 0.0;
  if (vGlow < -0.5) colour = vec4(0.0, 0.0, 0.0, colour.a - dot(colour.rgb, vec3(0.3, 0.6, 0.1)));
  gl_FragColor = colour * vOpacity * fade;
}
`;

export interface QuadUniforms {
  [name: string]: IUniform;
  textures: IUniform<Texture[]>;
  fade: IUniform<number>;
  linear: IUniform<boolean>;
  /** Lies in its world, as ground does, instead of facing the camera. */
  lying: IUniform<boolean>;
}

export type QuadMaterial = ShaderMaterial & { uniforms: QuadUniforms };

const blank = new Texture();

export function createQuadMaterial(depthTest: boolean): QuadMaterial {
  const uniforms: QuadUniforms = {
    textures: { value: Array.from({ length: TEXTURES }, () => blank) },
    fade: { value: 1 },
    linear: { value: false },
    lying: { value: false },
  };
  const material = new ShaderMaterial({
    vertexShader: VERTEX,
    fragmentShader: FRAGMENT,
    transparent: true,
    premultipliedAlpha: true,
    blending: CustomBlending,
    blendSrc: OneFactor,
    blendDst: OneMinusSrcAlphaFactor,
    depthWrite: false,
    depthTest,
    toneMapped: false,
  });
  return Object.assign(material, { uniforms });
}

/** Post-processing takes light as it adds up; the screen takes it as it looks. */
export function takesLinear(renderer: WebGLRenderer): boolean {
  const target = renderer.getRenderTarget();
  return target !== null && !('isXRRenderTarget' in target && target.isXRRenderTarget);
}
