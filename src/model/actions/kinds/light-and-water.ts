import type { StoredPoint } from '../../spacial';
import { inRange, text } from '../ranges';
import type { ActionParam } from '../types';

export interface SpotLightParam {
  color: string;
  intensity: number;
  url?: string;
  kind: string;
}

export function readSpotLight({ color, intensity, url, kind }: ActionParam): SpotLightParam {
  return {
    color: text(color),
    intensity: inRange(intensity, 1),
    ...(text(url) && { url: text(url) }),
    kind: text(kind) || 'spotLight',
  };
}

export interface WaterParam extends WaterFinish {
  waterColor: string;
  distortionScale: number;
  /** Empty for the built-in picture of the waves. */
  waterNormals: string;
  url?: string;
  kind: string;
  dx: number;
  dy: number;
}

/** What no editor shows, and a stored surface may tell all the same. */
interface WaterFinish {
  /** Its own size, in place of the item's. */
  width?: number;
  height?: number;
  /** Size of the mirrored picture. */
  textureWidth?: number;
  textureHeight?: number;
  alpha?: number;
  clipBias?: number;
  sunColor?: number;
  fog?: boolean;
  sunDirection?: StoredPoint;
  flowDirection?: StoredPoint;
}

const FINISH = {
  width: 'number',
  height: 'number',
  textureWidth: 'number',
  textureHeight: 'number',
  alpha: 'number',
  clipBias: 'number',
  sunColor: 'number',
  fog: 'boolean',
  sunDirection: 'object',
  flowDirection: 'object',
} as const satisfies Record<keyof WaterFinish, string>;

export function readWater(param: ActionParam): WaterParam {
  const finish = Object.entries(FINISH).filter(([name, type]) => param[name] && typeof param[name] === type);
  return {
    waterColor: text(param.waterColor) || '#0d5c8c',
    distortionScale: inRange(param.distortionScale, 20),
    waterNormals: text(param.waterNormals),
    ...(text(param.url) && { url: text(param.url) }),
    kind: text(param.kind) || 'water',
    dx: inRange(param.dx, 10) || 10,
    dy: inRange(param.dy, 10) || 10,
    ...(Object.fromEntries(finish.map(([name]) => [name, param[name]])) as WaterFinish),
  };
}
