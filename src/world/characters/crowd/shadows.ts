import {
  BufferAttribute, CustomBlending, DstColorFactor, InstancedBufferGeometry, Mesh, ShaderMaterial, ZeroFactor,
  type Object3D,
} from 'three'; // prettier-ignore
import type { Vector } from '../../../engine/core';
import { keepBefore } from '../../panels/before';
import { boneOf, type BoneName } from '../body/bones';
import type { Figure } from './figure';
import { Instances } from './instances';
import { READ_POSES, type PoseTexture } from './pose-texture';
import type { PosesUniform } from './skin-material';

/** The limbs that throw a shadow, as chains of joints, and how thick they are. */
const LIMBS: readonly (readonly [radius: number, ...joints: BoneName[]])[] = [
  [0.07, 'LeftUpLeg', 'LeftLeg', 'LeftFoot', 'LeftToeBase'],
  [0.07, 'RightUpLeg', 'RightLeg', 'RightFoot', 'RightToeBase'],
  [0.045, 'LeftArm', 'LeftForeArm', 'LeftHand'],
  [0.045, 'RightArm', 'RightForeArm', 'RightHand'],
  [0.14, 'Hips', 'Spine2', 'Neck'],
  [0.11, 'Neck', 'Head'],
];
const JOINTS = LIMBS.flatMap(([, ...joints]) => joints.map(boneOf));
/** Of the limb that begins at each joint. None does at the last one of a chain. */
const RADII = LIMBS.flatMap(([radius, ...joints]) => joints.map((_, at) => (joints[at + 1] ? radius : 0)));

/** The joints as they lie on the ground with their heights, each with the limb’s radius, and how far they reach. */
export class Shadow {
  readonly points = new Float32Array(RADII.flatMap((radius) => [0, 0, 0, radius]));
  left = 0;
  right = 0;
  front = 0;
  back = 0;
}

/** The last joint is the neck of the head's bone; the head is above it. */
const HEAD_UP = 0.1;
/** Room around the joints for limbs and soft edges. */
const EDGE = 0.3;
const CORNERS = new Float32Array([0, 0, 0, 1, 0, 0, 1, 1, 0, 0, 1, 0]);

const VERTEX = /* glsl */ `
in vec4 area;
in vec4 figure;
out vec2 vPlace;
/** Where the joints are, how solid the figure is, and how much sun it gets. */
flat out vec3 vFigure;
void main() {
  vPlace = mix(area.xy, area.zw, position.xy);
  vFigure = figure.xzw;
  gl_Position = projectionMatrix * viewMatrix * vec4(vPlace, figure.y, 1.0);
}
`;

const FRAGMENT = /* glsl */ `
${READ_POSES}
in vec2 vPlace;
flat in vec3 vFigure;

/** A limb's shadow is the softer the higher the limb is above the ground. */
float limb(int at) {
  vec4 from = poseAt(at);
  float radius = from.w;
  if (radius == 0.0) return 0.0;
  vec3 way = poseAt(at + 1).xyz - from.xyz;
  float part = clamp(dot(vPlace - from.xy, way.xy) / max(dot(way.xy, way.xy), 1e-5), 0.0, 1.0);
  vec3 near = from.xyz + part * way;
  float soft = 0.015 + 0.06 * near.z;
  return (1.0 - smoothstep(radius - soft, radius + soft, distance(vPlace, near.xy))) * min(1.0, 1.6 * radius / soft);
}

/** Where a sole is near the ground no light comes in at all. */
float touch(int joint) {
  int at = int(vFigure.x) + joint;
  vec3 ankle = poseAt(at).xyz;
  vec3 toe = poseAt(at + 1).xyz;
  vec2 way = toe.xy - ankle.xy;
  float part = clamp(dot(vPlace - ankle.xy, way) / max(dot(way, way), 1e-5), 0.0, 1.0);
  return 0.6 * (1.0 - smoothstep(0.02, 0.17, distance(vPlace, ankle.xy + part * way))) * (1.0 - smoothstep(0.05, 0.3, toe.z));
}

void main() {
  float dark = 0.0;
  int first = int(vFigure.x);
  // As a loop: each limb written out by itself takes the graphics card long to translate, and people wait for that.
  for (int at = first; at < first + ${JOINTS.length}; at++) dark = max(dark, limb(at));
  dark = max(dark * vFigure.z, max(touch(2), touch(6)));
  gl_FragColor = vec4(mix(vec3(1.0), vec3(0.66, 0.69, 0.74), dark * vFigure.y), 1.0);
}
`;

/**
 * What people throw on the ground: the sun's shadow of their limbs as they are posed, drawn on the height of their
 * soles. Rooms have their light painted on, so there are no shadows to be had from the renderer.
 */
export class Shadows {
  readonly mesh: Mesh<InstancedBufferGeometry, ShaderMaterial>;
  private readonly areas: Instances;
  private readonly figures: Instances;
  /** How far a shadow falls for each metre of height. */
  private readonly slant = { x: 0, y: 0 };

  constructor(
    private readonly world: Object3D,
    poses: PosesUniform,
  ) {
    const geometry = new InstancedBufferGeometry();
    geometry.setAttribute('position', new BufferAttribute(CORNERS, 3));
    geometry.setIndex([0, 1, 2, 0, 2, 3]);
    this.areas = new Instances(geometry, 'area', 4);
    this.figures = new Instances(geometry, 'figure', 4);
    this.mesh = new Mesh(geometry, createMaterial(poses));
    this.mesh.frustumCulled = false;
    keepBefore(this.mesh);
    this.mesh.renderOrder = -1;
    world.add(this.mesh);
  }

  /** `sun` is the direction in which it stands. */
  begin({ x, y, z }: Vector): void {
    this.areas.count = this.figures.count = 0;
    // A low sun's shadows would reach too far.
    const height = Math.max(z, 0.4);
    this.slant.x = x / height;
    this.slant.y = y / height;
  }

  /** Where a figure's shadow falls, as it stands now. */
  lay({ joints, stance, shadow }: Figure): void {
    const { slant } = this;
    const { points } = shadow;
    let [left, right, front, back] = [Infinity, -Infinity, Infinity, -Infinity];
    for (let i = 0; i < JOINTS.length; i += 1) {
      const from = JOINTS[i]! * 3;
      const height = Math.max(0, joints[from + 2]! - stance.z) + (i === JOINTS.length - 1 ? HEAD_UP : 0);
      const x = joints[from]! - slant.x * height;
      const y = joints[from + 1]! - slant.y * height;
      points[i * 4] = x;
      points[i * 4 + 1] = y;
      points[i * 4 + 2] = height;
      left = Math.min(left, x);
      right = Math.max(right, x);
      front = Math.min(front, y);
      back = Math.max(back, y);
    }
    shadow.left = left - EDGE;
    shadow.right = right + EDGE;
    shadow.front = front - EDGE;
    shadow.back = back + EDGE;
  }

  push({ shadow, solidity, stance, sun }: Figure, poses: PoseTexture): void {
    this.areas.push(shadow.left, shadow.front, shadow.right, shadow.back);
    this.figures.push(poses.push(shadow.points), stance.z + 0.015, solidity, sun);
  }

  finish(): void {
    this.areas.send();
    this.figures.send();
    this.mesh.visible = this.figures.count > 0;
  }
}

function createMaterial(poses: PosesUniform): ShaderMaterial {
  return new ShaderMaterial({
    vertexShader: VERTEX,
    fragmentShader: FRAGMENT,
    uniforms: { poses },
    transparent: true,
    depthWrite: false,
    // Floors have patterns laid on them.
    polygonOffset: true,
    polygonOffsetFactor: -2,
    polygonOffsetUnits: -60,
    blending: CustomBlending,
    blendSrc: DstColorFactor,
    blendDst: ZeroFactor,
  });
}
