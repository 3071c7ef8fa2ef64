import { Dom } from './dom';
import type { Player } from './player';

interface Slot {
  value?: string | number;
  readonly element: string;
}

/** What each slot showed last, and where. */
const hud = {
  fast_lap_time: { element: 'fast_lap_time_value' },
  speed: { element: 'speed_value' },
  current_lap_time: { element: 'current_lap_time_value' },
  last_lap_time: { element: 'last_lap_time_value' },
} satisfies Record<string, Slot>;

/** Touches the page only when something is new. */
export function updateHud(key: keyof typeof hud, value: string | number): void {
  const slot: Slot = hud[key];
  if (slot.value === value) return;
  slot.value = value;
  Dom.set(slot.element, value);
}

export function formatTime(t: number): string {
  const minutes = Math.floor(t / 60);
  const seconds = Math.floor(t - minutes * 60);
  const tenths = Math.floor(10 * (t - Math.floor(t)));
  // Places and laps are whole, and read so.
  if (t === seconds) return String(t);
  return minutes > 0 ? `${minutes}.${String(seconds).padStart(2, '0')}.${tenths}` : `${seconds}.${tenths}`;
}

/** The place stands where a best time would, and the lap where its time would. */
export function showPlayer({ myPosition, myLap, speed }: Player): void {
  updateHud('fast_lap_time', formatTime(myPosition + 1));
  updateHud('speed', 5 * Math.round(speed / 500));
  // Pushed back over the line at the very start, one is still on the first lap.
  updateHud('current_lap_time', formatTime(Math.max(0, myLap) + 1));
}
