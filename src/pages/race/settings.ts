import { Util } from './util';

/** What the panel can change. */
export interface Options {
  /** Of the canvas, in pixels. */
  width: number;
  height: number;
  lanes: number;
  /** Half of the road's width. */
  roadWidth: number;
  cameraHeight: number;
  /** Segments that are drawn ahead. */
  drawDistance: number;
  fogDensity: number;
  /** In degrees. */
  fieldOfView: number;
  segmentLength: number;
  /** Segments in each band of colour. */
  rumbleLength: number;
}

export interface Settings extends Options {
  cameraDepth: number;
  /** How far the player's car is ahead of the camera. */
  playerZ: number;
  /** Grows with the canvas; 1 is 480 pixels high. */
  resolution: number;
}

export const STEP = 1 / 60;

const DEFAULTS: Options = {
  width: 1024,
  height: 768,
  lanes: 3,
  roadWidth: 2000,
  cameraHeight: 1000,
  drawDistance: 300,
  fogDensity: 5,
  fieldOfView: 100,
  segmentLength: 200,
  rumbleLength: 3,
};

/** What is absent, or no number, stays as it is. */
export function applyOptions(settings: Settings, options: Partial<Record<keyof Options, unknown>>): void {
  for (const name of Object.keys(DEFAULTS) as (keyof Options)[])
    settings[name] = Util.toInt(options[name], settings[name]);
  settings.cameraDepth = 1 / Math.tan((settings.fieldOfView / 2) * (Math.PI / 180));
  settings.playerZ = settings.cameraHeight * settings.cameraDepth;
  settings.resolution = settings.height / 480;
}

export function defaultSettings(): Settings {
  const settings = { ...DEFAULTS, cameraDepth: 0, playerZ: 0, resolution: 0 };
  applyOptions(settings, {});
  return settings;
}
