import { Link, type Asked } from './link';

/** Louder than breath and keyboards. */
const SPEECH = 0.01;
/** People pause between words. */
const PAUSE = 900;

const same = (a: Asked, b: Asked) => a.audio === b.audio && a.video === b.video;

/** Another member of the conference: what comes from them, how loud it is played, and whether they speak. */
export class Neighbour extends Link {
  /** How loud they ought to be heard, 0 to 1. */
  volume = 0;
  /** What the user has set for them, 0 to 1. */
  realVolume = 1;
  /** When they were last near enough. */
  nearAt = -Infinity;
  speaks = false;
  private asked: Asked = { audio: false, video: false };
  private spokeAt = -Infinity;
  private readonly voice = new Audio();

  /** Asks them for sound and picture, or to stop sending it. */
  want(asked: Asked, name: string): void {
    if (same(asked, this.asked)) return;
    this.asked = asked;
    this.ask(asked, name);
  }

  /** Plays what there is to hear. Browsers keep quiet until the page was touched, so this is tried again and again. */
  play(): void {
    const { voice } = this;
    const { audio } = this.received;
    const playing = (voice.srcObject as MediaStream | null)?.getAudioTracks()[0];
    if (playing !== audio) voice.srcObject = audio ? new MediaStream([audio]) : null;
    voice.volume = this.volume;
    // On iOS the volume is the user's alone.
    voice.muted = this.volume === 0;
    if (audio && voice.paused) voice.play().catch(() => undefined);
  }

  /** Listens whether they speak. True when that has changed. */
  async listen(now: number): Promise<boolean> {
    const isHeard = this.received.audio && this.volume > 0;
    if (isHeard && (await this.measure()) > SPEECH) this.spokeAt = now;
    const before = this.speaks;
    this.speaks = now - this.spokeAt < PAUSE;
    return this.speaks !== before;
  }

  override close(): void {
    super.close();
    this.voice.srcObject = null;
  }
}
