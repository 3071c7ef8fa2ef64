import { DirectionalLight, HemisphereLight } from 'three';

/** People and things are lit by it alone: rooms and pictures have their light painted on. */
export function daylight(): [sun: DirectionalLight, sky: HemisphereLight] {
  const sun = new DirectionalLight('#fff0d6', 2.1);
  sun.position.set(0.5, 0.5, 0.8);
  // The paving throws much light back: faces stay friendly with the sun behind them.
  return [sun, new HemisphereLight('#eef0ea', '#e8dcc6', 2.7)];
}
