/*
 * Carries a user's question to `ask` and speaks each stage of the exchange through the current
 * conversation. A spoken question passes through `speak`, `hear` and a yes-or-no check before it
 * reaches `put`; a typed one goes there directly. `isListening` and `isThinking` decide what a
 * press or a question may do, and `say` changes the line and the answers together.
 */
import type { Conversation } from '../../model/npc-dialog';
import { Recording } from '../npcs/recording';
import { understand } from '../npcs/voice';
import type { PanelWord } from './words';

export interface Answer {
  text: string;
  act(): void;
}

/** What the user asks in their own words, typed or spoken, of a character that thinks for itself. */
export class Questions {
  isListening = false;
  isThinking = false;
  /** Answers that take the place of the record's own choices. */
  answers: readonly Answer[] | undefined;
  private recording: Recording | undefined;
  private ended = false;

  constructor(
    private readonly ask: (question: string) => Promise<string | undefined>,
    private readonly talk: () => Conversation,
    private readonly word: (word: PanelWord) => string,
  ) {}

  /** The first press listens, the next one has heard enough. */
  async speak(): Promise<void> {
    if (this.isThinking) return;
    if (this.isListening) return this.hear();
    // Kept in a local too: after the wait, comparing it with the field shows whether `put` or
    // `end` dropped this recording while it was starting.
    const recording = (this.recording = new Recording());
    this.isListening = true;
    this.say(this.word('listening'));
    try {
      await recording.start();
      if (this.ended || this.recording !== recording) recording.drop();
    } catch {
      this.isListening = false;
      this.say(this.word('deaf'));
    }
  }

  async put(question: string): Promise<void> {
    // Blank text and questions during thinking are ignored.
    if (this.isThinking || !question.trim()) return;
    this.dropRecording();
    this.isThinking = true;
    // An empty list offers no choices meanwhile; leaving the argument out gives the record's own
    // ones back.
    this.say(this.word('thinks'), []);
    const answer = await this.ask(question).catch((error: unknown) => {
      console.warn('There is no answer.', error);
      return undefined;
    });
    this.isThinking = false;
    this.say(answer || this.word('lost'));
  }

  end(): void {
    this.ended = true;
    this.dropRecording();
  }

  private async hear(): Promise<void> {
    this.isListening = false;
    this.isThinking = true;
    this.say(this.word('thinks'), []);
    const recorded = await this.recording?.finish();
    // A failure here is logged and leaves `heard` undefined, so it ends like silence, with 'deaf'.
    const heard = recorded && (await understand(recorded).catch((error: unknown) => console.error(error)));
    this.isThinking = false;
    if (!heard) return this.say(this.word('deaf'));
    this.say(this.word('heard').replace('{}', heard), [
      { text: this.word('yes'), act: () => void this.put(heard) },
      { text: this.word('no'), act: () => this.say(this.word('again')) },
    ]);
  }

  private say(line: string, answers?: readonly Answer[]): void {
    // Answers that arrive after `end` must not reach the conversation.
    if (this.ended) return;
    this.answers = answers;
    this.talk().say(line);
  }

  private dropRecording(): void {
    this.recording?.drop();
    this.recording = undefined;
    this.isListening = false;
  }
}
