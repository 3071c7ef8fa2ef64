import { SKY } from '../kit/finishes';
import type { Place } from '../kit/place';
import { cylinder, sheet } from '../kit/shapes';
import type { Point } from '../kit/solid';

/** A dome with the painted sky; far enough that nobody sees it move. */
export function skyDome(place: Place, radius = 240, finish = SKY, land = '#dde3da'): void {
  const dome = sheet(
    48,
    10,
    (u, v): Point => {
      const [angle, tilt] = [-u * Math.PI * 2, -0.06 + v ** 1.3 * (Math.PI / 2 + 0.06)];
      return [
        Math.cos(angle) * Math.cos(tilt) * radius,
        Math.sin(angle) * Math.cos(tilt) * radius,
        Math.sin(tilt) * radius,
      ];
    },
    true,
  );
  // The picture's upright runs from the horizon to the top; the rim below the horizon keeps its lowest line.
  for (let i = 0; i < dome.position.length / 3; i++) {
    const up = Math.max(
      0.003,
      Math.asin(Math.min(1, (dome.position[i * 3 + 2] as number) / radius)) / (Math.PI / 2),
    );
    (dome.uv as number[])[i * 2 + 1] = Math.min(0.995, up);
  }
  place.at(0, 0, -0.6, 0, () =>
    place.put(cylinder(radius, 0.01, 40), land, { glow: true, casts: false, fine: 1e4 }),
  );
  place.put(dome, '#ffffff', { finish, glow: true, casts: false, fine: 1e4 });
}
