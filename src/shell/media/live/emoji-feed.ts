/** How long the number of emojis on show stays up after one has come, in milliseconds. */
export const SHOWN = 2000;

/**
 * What people of an event throw in. Of a single emoji everybody sees it for a moment; in a burst the newest go first, so
 * that the first ones can be seen.
 */
export class EmojiFeed<Emoji> {
  private emojis: readonly Emoji[] = [];
  private readonly timers = new Set<ReturnType<typeof setTimeout>>();

  constructor(private readonly changed: (emojis: readonly Emoji[]) => void) {}

  add(emoji: Emoji): void {
    this.show([...this.emojis, emoji]);
    const timer = setTimeout(() => {
      this.timers.delete(timer);
      this.show(this.emojis.slice(0, -1));
    }, SHOWN);
    this.timers.add(timer);
  }

  end(): void {
    for (const timer of this.timers) clearTimeout(timer);
  }

  private show(emojis: readonly Emoji[]): void {
    this.emojis = emojis;
    this.changed(emojis);
  }
}
