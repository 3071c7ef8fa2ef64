import type { Piece } from './outline';

interface Nearest {
  distance: number;
  /** How squarely the point lies before the piece; decides between two pieces that meet. */
  square: number;
  signed: number;
}

/** Where a point lies to a piece: its distance, and on which side. */
function measure(piece: Piece, x: number, y: number): Nearest {
  const [dx, dy] = [piece.x1 - piece.x0, piece.y1 - piece.y0];
  const length = Math.hypot(dx, dy);
  const [px, py] = [x - piece.x0, y - piece.y0];
  const along = (px * dx + py * dy) / length ** 2;
  const beside = (py * dx - px * dy) / length;
  const t = Math.min(1, Math.max(0, along));
  const [ax, ay] = [px - dx * t, py - dy * t];
  const distance = Math.hypot(ax, ay);
  const side = beside < 0 ? -1 : 1;
  const goesOn = (along < 0 && piece.starts) || (along > 1 && piece.ends);
  return {
    distance,
    square: distance === 0 ? 1 : Math.abs(beside) / distance,
    signed: goesOn ? beside : side * distance,
  };
}

/** Signed distances from the outline as the red, green and blue channels see it. Positive inside. */
export function distances(pieces: readonly Piece[], x: number, y: number): [number, number, number] {
  const best: (Nearest | undefined)[] = [undefined, undefined, undefined];
  for (const piece of pieces) {
    const found = measure(piece, x, y);
    for (let channel = 0; channel < 3; channel++) {
      if (!(piece.channels & (1 << channel))) continue;
      const old = best[channel];
      const nearer =
        !old ||
        found.distance < old.distance - 1e-6 ||
        (found.distance < old.distance + 1e-6 && found.square > old.square);
      if (nearer) best[channel] = found;
    }
  }
  return [best[0]?.signed ?? -99, best[1]?.signed ?? -99, best[2]?.signed ?? -99];
}
