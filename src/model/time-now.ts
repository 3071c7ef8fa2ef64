/** The server's clock is so many milliseconds ahead of this device's, as far as the page knows. */
let ahead = 0;

/**
 * What time it is by the server's clock, in milliseconds. People's own clocks may be wrong by minutes or by years: whatever
 * is stored, or compared with what others have stored, goes by this one.
 */
export const timeNow = (): number => Date.now() + ahead;

export function setClock(milliseconds: number): void {
  ahead = milliseconds;
}
