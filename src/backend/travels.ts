/** Bytes that every visit takes: the first files of which something is known are not all. */
const USUAL = 500_000;

/** How much has come of what was asked for. */
export class Travels {
  /** From 0 to 1. Never goes back: where more turns out to be needed it goes on more slowly. */
  part = 0;
  private size = 0;
  private arrived = 0;
  private readonly waiting = new Map<() => void, number>();

  expect(bytes: number): void {
    this.size += bytes;
  }

  arrive(bytes: number): void {
    if (!bytes) return;
    const left = Math.max(this.size, USUAL) - this.arrived;
    this.part += ((1 - this.part) * bytes) / left;
    this.arrived += bytes;
    for (const [tell, part] of this.waiting) if (this.part >= part && this.waiting.delete(tell)) tell();
  }

  /** Until so much has come. */
  reach(part: number): Promise<void> {
    return new Promise((tell) => void this.waiting.set(tell, part));
  }
}
