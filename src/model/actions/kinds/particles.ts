import { inRange, objectIds, oneOf, text } from '../ranges';
import type { ActionParam } from '../types';
import { defaultBezierPoints, fireParam } from './particle-presets';

export interface Range {
  min: number;
  max: number;
}

export interface Rgb {
  r: number;
  g: number;
  b: number;
}

/** How a value runs over a particle's life: `y` at `percentage` of it. */
export interface Curve {
  type: string;
  scale: number;
  bezierPoints: { x: number; y: number; percentage: number }[];
}

export const SPACES = ['WORLD', 'LOCAL'] as const;
export const SHAPES = ['CONE', 'SPHERE', 'BOX', 'CIRCLE', 'HEMISPHERE'] as const;
export const RENDERERS = ['INSTANCED', 'MESH', 'BILLBOARD', 'STRETCHED_BILLBOARD'] as const;
export const BLENDINGS = ['additive', 'normal', 'multiply', 'subtractive'] as const;

/** The configuration that the particle library takes. */
export interface ParticleSystem {
  maxParticles: number;
  duration: number;
  looping: boolean;
  startLifetime: Range;
  startSpeed: Range;
  startSize: Range;
  startRotation: Range;
  startColor: { min: Rgb; max: Rgb };
  colorOverLifetime: { isActive: boolean; r: Curve; g: Curve; b: Curve };
  sizeOverLifetime: { isActive: boolean; size: Curve };
  opacityOverLifetime: { isActive: boolean; opacity: Curve };
  emission: { rateOverTime: number };
  gravity: number;
  simulationSpace: (typeof SPACES)[number];
  rotationOverLifetime?: { isActive: boolean; angularVelocity: Range };
  shape: { shape: (typeof SHAPES)[number]; cone: { angle: number; radius: number } };
  noise: { isActive: boolean; strength: number; frequency: number; scrollSpeed: number; octaves: number };
  renderer: {
    rendererType: (typeof RENDERERS)[number];
    blending: (typeof BLENDINGS)[number];
    transparent: boolean;
    depthWrite: boolean;
    texture?: string;
    /** Columns and rows of a picture sheet. */
    textureTiles?: [number, number];
  };
}

export interface ParticlesParam extends ParticleSystem {
  /** Room icons used as pictures of the particles. */
  url: string[];
  text: string;
  closeness: number;
  density: number;
}

/** What a new particles action starts with. */
export function defaultParticleParam(): ParticlesParam {
  return {
    ...fireParam(),
    rotationOverLifetime: { isActive: false, angularVelocity: { min: 0, max: 0 } },
    url: [],
    text: '',
    closeness: 0,
    density: 1,
  };
}

type Stored = Record<string, unknown>;

/** Keeps keys it does not know, at the top and one level down: the library has settings that no editor shows. */
export function readParticles(param: ActionParam): ParticlesParam {
  const from = merged(defaultParticleParam() as unknown as Stored, param);
  const group = (name: string) => from[name] as Stored;
  const rotation = group('rotationOverLifetime');
  const cone = isGroup(group('shape').cone) ? (group('shape').cone as Stored) : {};
  const noise = group('noise');
  const renderer = group('renderer');
  return {
    ...(from as unknown as ParticlesParam),
    url: objectIds(from.url),
    text: text(from.text),
    closeness: inRange(from.closeness, 0, 0, 1),
    density: inRange(from.density, 1, 0.1, 10),
    maxParticles: Math.round(inRange(from.maxParticles, 300, 0, 20000)),
    duration: inRange(from.duration, 5, 0.1, 600),
    looping: Boolean(from.looping),
    startLifetime: range(from.startLifetime, [0.6, 1.4], [0.01, 120]),
    startSpeed: range(from.startSpeed, [0.6, 1.6], [0, 100]),
    startSize: range(from.startSize, [0.5, 1.1], [0, 100]),
    startRotation: range(from.startRotation, [0, 360], [0, 360]),
    startColor: {
      min: rgb(group('startColor').min, { r: 1, g: 0.85, b: 0.2 }),
      max: rgb(group('startColor').max, { r: 1, g: 0.4, b: 0 }),
    },
    colorOverLifetime: curves(group('colorOverLifetime'), 'r', 'g', 'b'),
    sizeOverLifetime: curves(group('sizeOverLifetime'), 'size'),
    opacityOverLifetime: curves(group('opacityOverLifetime'), 'opacity'),
    emission: { ...group('emission'), rateOverTime: inRange(group('emission').rateOverTime, 90, 0, 5000) },
    gravity: inRange(from.gravity, 1.2, -50, 50),
    simulationSpace: oneOf(from.simulationSpace, SPACES, 'WORLD'),
    rotationOverLifetime: {
      ...rotation,
      isActive: Boolean(rotation.isActive),
      angularVelocity: range(rotation.angularVelocity, [0, 0], [-3600, 3600]),
    },
    shape: {
      ...group('shape'),
      shape: oneOf(group('shape').shape, SHAPES, 'CONE'),
      cone: {
        ...cone,
        angle: inRange(cone.angle, 0.25, 0, 3.1416),
        radius: inRange(cone.radius, 0.15, 0, 100),
      },
    },
    noise: {
      ...noise,
      isActive: Boolean(noise.isActive),
      strength: inRange(noise.strength, 0.6, 0, 20),
      frequency: inRange(noise.frequency, 1.2, 0.01, 100),
      scrollSpeed: inRange(noise.scrollSpeed, 1.5, -100, 100),
      octaves: Math.round(inRange(noise.octaves, 2, 1, 8)),
    },
    renderer: {
      ...renderer,
      rendererType: oneOf(renderer.rendererType, RENDERERS, 'INSTANCED'),
      blending: oneOf(renderer.blending, BLENDINGS, 'additive'),
      transparent: Boolean(renderer.transparent),
      depthWrite: Boolean(renderer.depthWrite),
    },
  };
}

/** The stored map over the defaults, and each of its groups over the default group. */
function merged(defaults: Stored, param: Stored): Stored {
  const result = { ...defaults };
  for (const [key, value] of Object.entries(param)) {
    const group = defaults[key];
    if (!isGroup(group)) result[key] = value;
    else if (isGroup(value)) result[key] = { ...group, ...value };
  }
  return result;
}

function isGroup(value: unknown): value is Stored {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}

function range(value: unknown, missing: [number, number], [min, max]: [number, number]): Range {
  const ends = isGroup(value) ? value : {};
  return { min: inRange(ends.min, missing[0], min, max), max: inRange(ends.max, missing[1], min, max) };
}

function rgb(value: unknown, missing: Rgb): Rgb {
  const { r, g, b } = isGroup(value) ? value : ({} as Stored);
  return { r: inRange(r, missing.r, 0, 1), g: inRange(g, missing.g, 0, 1), b: inRange(b, missing.b, 0, 1) };
}

function curves<Channel extends string>(
  group: Stored,
  ...channels: Channel[]
): { isActive: boolean } & Record<Channel, Curve> {
  const read = channels.map((channel) => [channel, curveOf(group[channel])]);
  return { ...group, isActive: Boolean(group.isActive), ...Object.fromEntries(read) };
}

function curveOf(value: unknown): Curve {
  const { type, scale, bezierPoints } = isGroup(value) ? value : ({} as Stored);
  const points = Array.isArray(bezierPoints) ? (bezierPoints as Stored[]) : [];
  return {
    type: text(type) || 'BEZIER',
    scale: inRange(scale, 1),
    bezierPoints: points.length
      ? points.map(({ x, y, percentage }) => ({
          x: inRange(x, 0),
          y: inRange(y, 0),
          percentage: inRange(percentage, 0, 0, 1),
        }))
      : defaultBezierPoints(),
  };
}
