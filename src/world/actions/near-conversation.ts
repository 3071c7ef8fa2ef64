/*
 * Holds a spoken conversation beside a character, with a panel that shows the text and takes the
 * clicks. One click starts a recording and the next ends it; the recording is turned into text,
 * sent with the latest lines to get a reply, and the reply is written and spoken. Leaving clears
 * the board, and its absence is what silences an answer that arrives later.
 */
import { Entity, Text } from '../../engine/core';
import type { ParamOf } from '../../model/actions';
import { textsIn } from '../../model/texts/texts-in';
import { isVoice } from '../../model/voices';
import type { Face } from '../characters/crowd/face';
import type { Client } from '../client/client';
import { onEntity } from '../control/entity-pointer';
import { Recording } from '../npcs/recording';
import { recordWith, reply, understand, Voice, type Said } from '../npcs/voice';
import { defineNear, type NearTarget } from './registry';
import { hang, readOut } from './hang';
import { makePanel } from './panel';

const WORDS = {
  begin: {
    pt: '🎙 Clique aqui, fale comigo e clique de novo quando terminar.',
    es: '🎙 Haz clic aquí, háblame y haz clic de nuevo al terminar.',
    en: '🎙 Click here, talk to me, and click again when you are done.',
  },
  greets: { pt: 'Oi! Que bom ver você.', es: '¡Hola! Qué bueno verte.', en: 'Hello! Good to see you.' },
  listens: { pt: '⏺ Estou ouvindo…', es: '⏺ Te escucho…', en: '⏺ I’m listening…' },
  thinks: { pt: 'Deixe-me pensar…', es: 'Déjame pensar…', en: 'Let me think…' },
  deaf: {
    pt: '🎙 Não ouvi você. Tenta de novo?',
    es: '🎙 No te oí. ¿Pruebas otra vez?',
    en: '🎙 I didn’t hear you. Try again?',
  },
} as const;

/** Held buttons and second thoughts count once, in milliseconds. */
const PAUSE = 1000;
const PERSON = 'Você é um assistente que responde sempre em português.';
const ONLY_WRITTEN = 'Responda só com o que está escrito acima. O que não está lá, diga que não sabe.';
/** A talk is remembered that far back. */
const REMEMBERS = 20;

/** A character that one talks with aloud, standing beside it. */
class SpokenTalk {
  /**
   * Outlasts a visit, because the talk is made once and not on each entering: whoever comes back
   * goes on with it.
   */
  private readonly said: Said[] = [];
  private readonly voice: Voice;
  private board: Entity | undefined;
  private takeDown = () => {};
  private recording: Recording | undefined;
  /**
   * Clicks before this moment, on the clock of performance.now(), are ignored.
   */
  private readyAt = 0;

  constructor(
    private readonly client: Client,
    private readonly target: NearTarget,
    private readonly instructions: string,
    private readonly greets: boolean,
    { voice = '', voiceId = '' }: Pick<ParamOf<'npcTalk'>, 'voice' | 'voiceId'>,
  ) {
    // Not each target has a figure; without one the voice gets no face.
    const { figure } = target as { figure?: { face: Face } };
    const record = voice === 'elevenLabs' ? (line: string) => recordWith(voiceId, line) : undefined;
    this.voice = new Voice(figure?.face, isVoice(voice) ? voice : 'nova', record);
  }

  begin(): void {
    const begin = this.word('begin');
    this.open(this.greets ? `${this.word('greets')}\n${begin}` : begin);
    // A greeting that can't be spoken is only logged, as its text already stands on the board.
    if (this.greets) this.voice.say(this.word('greets')).catch((error: unknown) => console.warn(error));
  }

  end(): void {
    // Only a recording still running is dropped here; one being answered has already left this
    // field.
    this.recording?.drop();
    this.recording = undefined;
    this.voice.hush();
    this.takeDown();
    this.board?.destroy();
    this.board = undefined;
  }

  /**
   * The field for the recording decides what a click means: empty starts one, filled ends it and
   * asks for the answer.
   */
  private readonly press = async () => {
    const now = performance.now();
    if (now < this.readyAt) return;
    this.readyAt = now + PAUSE;
    const { recording } = this;
    if (recording) {
      this.recording = undefined;
      // Blocks clicks for as long as the answer takes, however long that is, so two answers never
      // run side by side.
      this.readyAt = Infinity;
      await this.answer(recording).catch((error: unknown) => {
        console.warn('There is no answer.', error);
        this.write(this.word('deaf'));
      });
      // Reached after a failure too, since the error is caught above; otherwise the panel would
      // stay deaf for good.
      this.readyAt = 0;
      return;
    }
    const begun = (this.recording = new Recording());
    // Cuts off a greeting that is still being spoken.
    this.voice.hush();
    try {
      await begun.start();
      // Starting may take a while. If the visit has ended by then, the field no longer holds this
      // recording, and it is dropped instead of announced.
      if (this.recording === begun) this.write(this.word('listens'));
      else begun.drop();
    } catch {
      this.recording = undefined;
      this.write(this.word('deaf'));
    }
  };

  private async answer(recording: Recording): Promise<void> {
    this.write(this.word('thinks'));
    const heard = await understand(await recording.finish());
    // Nothing heard means nothing remembered: the line is added only after this.
    if (!heard) return this.write(this.word('deaf'));
    this.said.push({ role: 'user', content: heard });
    // The instructions go in front each time, outside the limit, so they never slide out. Of 24
    // remembered lines, the first 4 are left out.
    const line = await reply([
      { role: 'system', content: this.instructions },
      ...this.said.slice(-REMEMBERS),
    ]);
    this.said.push({ role: 'assistant', content: line });
    this.write(`🎙 ${line}`);
    // Whoever has gone on hears nothing more.
    if (this.board) await this.voice.say(line);
  }

  private word(word: keyof typeof WORDS): string {
    return textsIn(this.client.page.lg, WORDS)[word];
  }

  /** Whoever has gone on reads nothing more. */
  private write(text: string): void {
    if (!this.board) return;
    // The board's paint has to be the text that the panel was made with.
    (this.board.paint as Text).text = text;
    readOut(this.client, this.target, text);
  }

  private open(text: string): void {
    // Read out directly and not through write, which does nothing until there is a board.
    readOut(this.client, this.target, text);
    this.board = makePanel(this.client, this.target, {
      text,
      size: 0.11,
      padding: 0.09,
      width: 2.2,
      place: { x: 0, y: 0, z: 2.3 },
      standing: true,
      look: { colour: '#f5f7ff', backgroundColour: '#101b40e6', align: 'left' },
    });
    this.takeDown = hang(this.board, this.target, true);
    onEntity(this.client, 'panel', this.board, { click: () => void this.press() });
  }
}

defineNear('npcTalk', ({ reasoning, reception, voice, voiceId }, client, target) => {
  // Seen from above there is no face to talk to.
  if (client.flat) return { enter: () => undefined, leave: () => undefined };
  const { personality, ia } = reasoning;
  // The limit to what is written needs something written, so it joins only a given personality
  // with 'dialog'. Without a personality the general sentence stands alone.
  const instructions = [personality || PERSON, ...(personality && ia === 'dialog' ? [ONLY_WRITTEN] : [])];
  const talk = new SpokenTalk(client, target, instructions.join('\n\n'), reception === 'greet', {
    voice,
    voiceId,
  });
  return { enter: () => talk.begin(), leave: () => talk.end() };
});
