/** Seconds between two blinks, and those that one takes. */
const BLINKS = { least: 1.6, most: 5.5 };
const BLINK = 0.17;
/** Syllables a second of somebody whose sound isn't at hand, and how quickly lips follow. */
const SYLLABLES = 4.3;
const EASE = 22;
/** Nobody sees lips that are open by less. */
const SHUT = 1e-3;

/** Eyes that blink, and lips that move with what is said. */
export class Face {
  /** 1 is shut. */
  lids = 0;
  /** 1 is wide open. */
  mouth = 0;
  /** Says something. `loudness` tells how loud at this moment, 0 to 1; without it the lips move by themselves. */
  speech: { loudness?: () => number } | undefined;
  private untilBlink = Math.random() * BLINKS.most;
  private time = Math.random() * 10;

  step(seconds: number): void {
    this.time += seconds;
    this.untilBlink -= seconds;
    if (this.untilBlink < -BLINK)
      this.untilBlink = BLINKS.least + Math.random() * (BLINKS.most - BLINKS.least);
    this.lids = this.untilBlink < 0 ? Math.sin((-this.untilBlink / BLINK) * Math.PI) : 0;
    if (!this.speech && this.mouth < SHUT) this.mouth = 0;
    if (!this.speech && !this.mouth) return;
    const wanted = this.speech ? (this.speech.loudness?.() ?? this.babble()) : 0;
    this.mouth += (wanted - this.mouth) * (1 - Math.exp(-EASE * seconds));
  }

  /** Syllables of uneven length and strength, with a breath now and then. */
  private babble(): number {
    const { time } = this;
    const breath = Math.sin(time * 1.1) + Math.sin(time * 0.73) > 1.35 ? 0 : 1;
    const beat = Math.max(0, Math.sin(time * SYLLABLES * Math.PI * 2 + 2 * Math.sin(time * 2.3)));
    return breath * beat * (0.55 + 0.35 * Math.sin(time * 3.1));
  }
}
