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

export interface WaterParam {
  waterColor: string;
  distortionScale: number;
  /** Empty for the built-in picture of the waves. */
  waterNormals: string;
  url?: string;
  kind: string;
  dx: number;
  dy: number;
}

export function readWater(param: ActionParam): WaterParam {
  return {
    waterColor: text(param.waterColor) || '#0d5c8c',
    distortionScale: inRange(param.distortionScale, 20),
    waterNormals: text(param.waterNormals),
    ...(text(param.url) && { url: text(param.url) }),
    kind: text(param.kind) || 'water',
    dx: inRange(param.dx, 10) || 10,
    dy: inRange(param.dy, 10) || 10,
  };
}
