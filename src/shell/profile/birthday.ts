/** A day as date fields write it, in the user's own time. */
export function dayIn(time: number): string {
  const day = new Date(time);
  const two = (value: number) => String(value).padStart(2, '0');
  return `${String(day.getFullYear()).padStart(4, '0')}-${two(day.getMonth() + 1)}-${two(day.getDate())}`;
}

/** Midnight of the day; 0 for none, undefined for a day on which nobody who lives was born. */
export function timeOf(day: string, now = Date.now()): number | undefined {
  if (!day) return 0;
  const time = new Date(`${day}T00:00`).getTime();
  return time <= now && time >= new Date('1900-01-01T00:00').getTime() ? time : undefined;
}
