/** Prints a figure beside its limit; a missed one makes the run fail. */
export function tell(what: string, value: number, unit: string, most?: number): void {
  const isBad = most !== undefined && !(value <= most);
  if (isBad) process.exitCode = 1;
  const limit = most === undefined ? '' : ` (at most ${most}${isBad ? ', MISSED' : ''})`;
  console.log(`  ${what.padEnd(58)}${value.toFixed(2).padStart(8)} ${unit}${limit}`);
}
