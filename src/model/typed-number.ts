/** The number that somebody has typed, with the comma or the point of their language; NaN for what is none. */
export function numberFrom(typed: string): number {
  const text = typed.trim().replace(',', '.');
  return text === '' ? NaN : Number(text);
}
