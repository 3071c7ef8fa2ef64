/** Which way a place lies: north is where y falls. Empty when there is no difference. */
export function headingTo(dx: number, dy: number): string {
  const northSouth = dy > 0 ? 'S' : dy < 0 ? 'N' : '';
  const eastWest = dx > 0 ? 'E' : dx < 0 ? 'W' : '';
  return northSouth + eastWest;
}

/** The standing pose after a walk; one who never walked just stops. */
export function standing(direction: string): string {
  if (!direction || direction === 'stop') return 'stop';
  return direction.startsWith('P') ? direction : `P${direction}`;
}
