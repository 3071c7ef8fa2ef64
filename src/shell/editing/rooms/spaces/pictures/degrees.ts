export const DEGREES = 180 / Math.PI;

/** As people read an angle: whole degrees, from -179 to 180. */
export function degreesOf(angle = 0): number {
  const degrees = Math.round(angle * DEGREES) % 360;
  return degrees > 180 ? degrees - 360 : degrees <= -180 ? degrees + 360 : degrees;
}
