import { call } from '../../backend/call';
import { loadConfig } from '../../backend/config';
import { BY_SCRIPT, functionAddress } from '../../catalogue';
import { voiceNamed } from '../../model/voices';
import type { Face } from '../characters/crowd/face';

/** Milliseconds in which a letter is said, for lips without a voice. */
const LETTER = 55;
const LEAST = 700;
/** Keys last an hour; nobody waits for one that has just run out. */
const KEY_LASTS = 50 * 60_000;
/** How much louder than its waves a voice looks. */
const SHOWN = 5;

let key: { at: number; value: Promise<string> } | undefined;
let ears: AudioContext | undefined;

function serviceKey(): Promise<string> {
  if (!key || performance.now() - key.at > KEY_LASTS) {
    const value = call('getKey');
    key = { at: performance.now(), value };
    value.catch(() => (key = undefined));
  }
  return key.value;
}

/** Asks the service that speaks and listens, through our own server: only it knows the service's key. */
async function ask(path: string, body: FormData | object): Promise<Response> {
  const isForm = body instanceof FormData;
  const headers = {
    Authorization: `Bearer ${await serviceKey()}`,
    ...(!isForm && { 'Content-Type': 'application/json' }),
  };
  const reply = await fetch(`/ai/v1/${path}`, {
    method: 'POST',
    headers,
    body: isForm ? body : JSON.stringify(body),
  });
  if (reply.status !== 200) throw new Error(`Error: ${reply.status} ${reply.statusText}`);
  return reply;
}

/** What was said in a recording; empty when there was nothing to understand. */
export async function understand(recording: Blob): Promise<string> {
  const form = new FormData();
  form.set('file', new File([recording], 'input.mp3', { type: 'audio/mp3' }));
  form.set('model', 'whisper-1');
  const { text } = (await (await ask('audio/transcriptions', form)).json()) as { text?: string };
  return text?.trim() ?? '';
}

export interface Said {
  role: 'system' | 'user' | 'assistant';
  content: string;
}

/** What comes next in a conversation. */
export async function reply(messages: readonly Said[]): Promise<string> {
  const answer = await ask('chat/completions', { model: 'gpt-4o', messages });
  const { choices } = (await answer.json()) as { choices?: { message?: { content?: string } }[] };
  return choices?.[0]?.message?.content?.trim() ?? '';
}

async function recordAs(voice: string, input: string): Promise<Blob> {
  return (await ask('audio/speech', { model: 'tts-1', voice: voiceNamed(voice), input })).blob();
}

/** A line in a voice of the other service, which the backend asks. */
export async function recordWith(voice: string, term: string): Promise<Blob> {
  const question = { term, kind: 'voiceIA', voice };
  const answer = await fetch(functionAddress(await loadConfig(), 'getAdminAssets', question), {
    headers: BY_SCRIPT,
  });
  if (!answer.ok) throw new Error(`Error: ${answer.status} ${answer.statusText}`);
  return answer.blob();
}

/** Says lines aloud, and moves the lips of whoever says them. */
export class Voice {
  private sound: HTMLAudioElement | undefined;
  private timer = 0;
  private turn = 0;

  /** `voice` is the name of one; who has none moves the lips only. */
  constructor(
    private readonly face: Face | undefined,
    private readonly voice: string | undefined,
    private readonly record = (line: string) => recordAs(voice ?? '', line),
  ) {}

  async say(line: string): Promise<void> {
    this.hush();
    const turn = this.turn;
    if (!line.trim()) return;
    if (!this.voice) return this.mouth(line);
    try {
      const recorded = await this.record(line);
      if (turn === this.turn) await this.play(recorded);
    } catch (error) {
      // Somebody who was interrupted has nothing more to say.
      if (turn !== this.turn) return;
      console.warn('This line stays unheard.', error);
      this.mouth(line);
    }
  }

  hush(): void {
    this.turn += 1;
    window.clearTimeout(this.timer);
    const { sound } = this;
    this.sound = undefined;
    if (sound) {
      const { src } = sound;
      sound.pause();
      sound.removeAttribute('src');
      URL.revokeObjectURL(src);
    }
    this.rest();
  }

  private async play(recorded: Blob): Promise<void> {
    const sound = (this.sound = new Audio(URL.createObjectURL(recorded)));
    sound.addEventListener('ended', () => sound === this.sound && this.hush());
    const loudness = loudnessOf(sound);
    await sound.play();
    if (this.face) this.face.speech = { loudness };
  }

  private mouth(line: string): void {
    if (this.face) this.face.speech = {};
    this.timer = window.setTimeout(() => this.rest(), LEAST + line.length * LETTER);
  }

  private rest(): void {
    if (this.face) this.face.speech = undefined;
  }
}

/** How loud a sound is at the moment that it is asked. */
function loudnessOf(sound: HTMLAudioElement): () => number {
  ears ??= new AudioContext();
  void ears.resume();
  const meter = ears.createAnalyser();
  meter.fftSize = 512;
  ears.createMediaElementSource(sound).connect(meter).connect(ears.destination);
  const waves = new Float32Array(meter.fftSize);
  return () => {
    meter.getFloatTimeDomainData(waves);
    const power = waves.reduce((sum, wave) => sum + wave * wave, 0) / waves.length;
    return Math.min(1, Math.sqrt(power) * SHOWN);
  };
}
