/*
 * Counts seconds for each thing whose record holds a pastime, and posts a 'recipe' message when
 * its time is up. Offers of the kind 'talkAward' advance only in seconds when Ear measures enough
 * sound on the user's voice track. The counts last from entering to leaving, which also stops the
 * timer and closes the audio context.
 */
import { pastimeOf } from '../../model/crafting';
import type { Client } from '../client/client';
import type { WorldPart } from '../client/part';

/** Louder than the hum of a room, 0 to 1. */
const AUDIBLE = 0.02;

/** Things that bring something by themselves to those who stay, or who talk. The server knows how often. */
export const pastimesPart: WorldPart = {
  name: 'pastimes',
  enter(client) {
    const waited = new Map<string, number>();
    const ear = new Ear(client);
    const timer = window.setInterval(() => {
      const offers = client.things.records.flatMap((thing) => {
        const param = pastimeOf(thing);
        return param ? [{ id: thing.objectId!, param }] : [];
      });
      // While the page is hidden nothing advances, but the counts are kept.
      if (!offers.length || document.hidden) return;
      // Measured at most once a tick, and only if some offer depends on it.
      const talks = offers.some(({ param }) => param['kind'] === 'talkAward') && ear.hears();
      for (const { id, param } of offers) {
        if (param['kind'] === 'talkAward' && !talks) continue;
        const seconds = (waited.get(id) ?? 0) + 1;
        // With timeInSeconds 3 the count runs 1, 2, 3: the third tick is due and sets it back to
        // 0. A missing, zero or unreadable time becomes 1, so every counted tick is due.
        const isDue = seconds >= (Number(param['timeInSeconds']) || 1);
        waited.set(id, isDue ? 0 : seconds);
        if (isDue) client.postMessage('recipe', { param: { ...param, distance: 0 } as never, id });
      }
    }, 1000);
    return () => {
      window.clearInterval(timer);
      ear.close();
    };
  },
};

/** Notices whether the user is speaking into an open microphone. */
class Ear {
  private context: AudioContext | undefined;
  private analyser: AnalyserNode | undefined;
  private track: MediaStreamTrack | undefined;

  constructor(private readonly client: Client) {}

  hears(): boolean {
    const track = this.client.talk?.voice;
    if (!track?.enabled) return false;
    // The analyser is bound to one track, so another track needs a new one before it is read.
    if (track !== this.track) this.listen(track);
    const samples = new Float32Array(this.analyser!.fftSize);
    this.analyser!.getFloatTimeDomainData(samples);
    // Root mean square of the samples: a steady level of 0.03 counts as speaking, 0.01 doesn't.
    return Math.sqrt(samples.reduce((sum, value) => sum + value * value, 0) / samples.length) > AUDIBLE;
  }

  close(): void {
    void this.context?.close();
  }

  private listen(track: MediaStreamTrack): void {
    this.close();
    this.track = track;
    this.context = new AudioContext();
    this.analyser = this.context.createAnalyser();
    this.context.createMediaStreamSource(new MediaStream([track])).connect(this.analyser);
  }
}
