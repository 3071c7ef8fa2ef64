/** Does something again and again, and says so when it fails. */
export const repeat = (every: number, work: () => Promise<void>, fault: string) =>
  setInterval(() => void work().catch((error: unknown) => console.error(fault, error)), every);
