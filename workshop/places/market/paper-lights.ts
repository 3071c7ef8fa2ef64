import type { Place } from '../kit/place';
import { lathe } from '../kit/shapes';
import { lightString } from '../kit/street';
import { LANE } from './alley';

const COLORS = ['#ff8f5a', '#ffd06b', '#ff6f6f', '#7fd6c9', '#ffb3c7'];

/** Across the street hang bulbs on wires, and from each wire three lights of paper. */
export function paperLights(place: Place): void {
  const half = LANE / 2 + 0.15;
  for (const [i, y] of [7.6, 3.9, 0.2, -3.5, -7.2].entries()) {
    const [high, sag] = [4.75 + (i % 2) * 0.3, 0.55];
    lightString(place, [-half, y + 0.5, high], [half, y - 0.5, high], 13, sag);
    for (const [k, part] of [0.26, 0.5, 0.74].entries()) {
      const drop = sag * 4 * part * (1 - part);
      place.at((part - 0.5) * 2 * half, y + 0.5 - part, high - drop, 0, () =>
        paperLight(place, COLORS[(i * 2 + k) % COLORS.length]!, 0.24 + 0.05 * ((i + k) % 3)),
      );
    }
    place.lamp([0, y, high - 1.1], i % 2 ? '#ffb36b' : '#ff9f7a', 2.6, 0.3);
  }
}

/** Hangs from the origin. */
export function paperLight(place: Place, color: string, radius: number): void {
  const round = Array.from({ length: 7 }, (_, i): [number, number] => {
    const tilt = (i / 6 - 0.5) * Math.PI * 0.86;
    return [radius * Math.cos(tilt), -radius * 1.15 + radius * 0.95 * Math.sin(tilt)];
  });
  // Brightest in the middle, where the candle is.
  place.put(lathe(round, 12), color, {
    glow: true,
    casts: false,
    tone: ({ z }) => 1.12 - 0.42 * Math.abs(z / radius + 1.15),
  });
}
