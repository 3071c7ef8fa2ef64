/** An emoji that isn't kept is shown this long, in milliseconds. */
const PASSING = 5000;

/** What hangs over a user's head: one sign that stays, and for a while another in its place. */
export class Status {
  speech = '';
  private kept = '';
  private passing = '';
  private passesAt = 0;

  get action(): string {
    return this.passing || this.kept;
  }

  get passes(): boolean {
    return this.passing !== '';
  }

  /** An empty text clears. */
  act(action: string, keep: boolean, now: number): void {
    if (keep || !action) {
      this.kept = action;
      this.passing = '';
    } else {
      this.passing = action;
      this.passesAt = now + PASSING;
    }
  }

  update(now: number): void {
    if (this.passing && now >= this.passesAt) this.passing = '';
  }
}
