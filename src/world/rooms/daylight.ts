import { DirectionalLight, HemisphereLight } from 'three';

/** People and things are lit by it alone: rooms and pictures have their light painted on. */
export function daylight(): [sun: DirectionalLight, sky: HemisphereLight] {
  const sun = new DirectionalLight('#fff0d6', 2.4);
  sun.position.set(0.5, 0.5, 0.8);
  return [sun, new HemisphereLight('#eef0ea', '#d4c2a4', 2)];
}
