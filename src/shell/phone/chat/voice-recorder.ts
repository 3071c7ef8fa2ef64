import { signal } from '@angular/core';
import { wavFile } from './wav';
import { newId } from '../../../model/ids';

/** Enough for a voice, and a tenth of what a microphone gives. */
const RATE = 16_000;
/** Whoever lets go sooner has only touched the button. */
export const SHORTEST = 2000;

/** Records one voice note at a time. */
export class VoiceRecorder {
  /** When the microphone began to listen; undefined while nothing is recorded. */
  readonly since = signal<number | undefined>(undefined);
  private recorder?: MediaRecorder;
  /** Counts what was begun and ended: the browser may ask for the microphone until long after. */
  private turn = 0;
  private parts: Blob[] = [];

  /** Throws when the browser or the user refuses the microphone. */
  async start(): Promise<void> {
    if (this.recorder) return;
    const turn = ++this.turn;
    const stream = await navigator.mediaDevices.getUserMedia({ audio: true });
    if (turn !== this.turn) return stream.getTracks().forEach((track) => track.stop());
    this.parts = [];
    this.recorder = new MediaRecorder(stream);
    this.recorder.addEventListener('dataavailable', ({ data }) => this.parts.push(data));
    this.recorder.start();
    this.since.set(performance.now());
  }

  /** What was recorded; undefined when that is too short to be meant. */
  async stop(): Promise<File | undefined> {
    const lasted = performance.now() - (this.since() ?? Infinity);
    await this.end();
    if (!(lasted > SHORTEST)) return undefined;
    const context = new OfflineAudioContext(1, 1, RATE);
    const sound = await context.decodeAudioData(await new Blob(this.parts).arrayBuffer());
    return new File([wavFile(inOneChannel(sound), sound.sampleRate)], `${newId()}.wav`, {
      type: 'audio/wav',
    });
  }

  async end(): Promise<void> {
    this.turn++;
    const { recorder } = this;
    this.recorder = undefined;
    this.since.set(undefined);
    if (!recorder) return;
    await new Promise((ended) => {
      recorder.addEventListener('stop', ended, { once: true });
      recorder.stop();
    });
    for (const track of recorder.stream.getTracks()) track.stop();
  }
}

function inOneChannel(sound: AudioBuffer): Float32Array {
  const channels = Array.from({ length: sound.numberOfChannels }, (_, at) => sound.getChannelData(at));
  return channels[0]!.map(
    (_sample, at) => channels.reduce((sum, channel) => sum + channel[at]!, 0) / channels.length,
  );
}
