import { signal } from '@angular/core';
import { editDistance } from './edit-distance';
import type { RoomChat } from './room-chat';
import { timeNow } from '../../model/time-now';

/** The browser's speech recogniser, as far as it is used here. */
export interface Recognizer {
  lang: string;
  continuous: boolean;
  interimResults: boolean;
  onresult: ((event: Heard) => void) | null;
  onerror: ((event: { error: string }) => void) | null;
  onend: (() => void) | null;
  start(): void;
  stop(): void;
}

export interface Heard {
  resultIndex: number;
  results: ArrayLike<{ isFinal: boolean; 0: { transcript: string } }>;
}

/** Another browser has heard the same voice when it writes nearly the same within this time. */
const ECHO = 1000;
const ALIKE = 10;
/** A recogniser that ends at once must not be started without end. */
const BREATH = 500;
/** Asking again would change nothing. */
const LASTING = ['not-allowed', 'service-not-allowed', 'audio-capture', 'language-not-supported'];

/** Writes what the user says into the chat. */
export class Transcription {
  readonly isRecording = signal(false);
  /** What was heard so far, with the words that may still change. */
  readonly text = signal('');
  private finalTranscripts = '';

  constructor(
    private readonly chat: Pick<RoomChat, 'say' | 'lastMessage'>,
    private readonly name: string,
    private readonly recognizer: Recognizer,
  ) {
    Object.assign(recognizer, {
      lang: document.documentElement.lang,
      continuous: true,
      interimResults: true,
    });
    recognizer.onresult = (event) => this.hear(event);
    recognizer.onerror = ({ error }) => {
      console.warn('Erro na transcrição:', error);
      if (LASTING.includes(error)) this.isRecording.set(false);
    };
    recognizer.onend = () => setTimeout(() => this.isRecording() && recognizer.start(), BREATH);
  }

  startRecording(): void {
    this.finalTranscripts = '';
    this.text.set('');
    this.isRecording.set(true);
    this.recognizer.start();
  }

  stopRecording(): void {
    this.isRecording.set(false);
    this.recognizer.stop();
  }

  private hear({ resultIndex, results }: Heard): void {
    let interim = '';
    for (const { isFinal, 0: best } of Array.from(results).slice(resultIndex)) {
      const { transcript } = best;
      if (!isFinal) interim += transcript;
      else if (this.isEcho(transcript)) return;
      else {
        this.finalTranscripts += `${this.name}: ${transcript} `;
        this.chat.say(`${transcript}.`, { link: '', recording: true });
      }
    }
    this.text.set(this.finalTranscripts + interim);
  }

  private isEcho(transcript: string): boolean {
    const { lastMessage } = this.chat;
    return (
      lastMessage !== undefined &&
      timeNow() - lastMessage.time < ECHO &&
      editDistance(transcript, lastMessage.text) < ALIKE
    );
  }
}

/** None in browsers that cannot listen. */
export function newRecognizer(): Recognizer | undefined {
  const { SpeechRecognition, webkitSpeechRecognition } = window as unknown as Record<
    string,
    new () => Recognizer
  >;
  const Kind = SpeechRecognition ?? webkitSpeechRecognition;
  return Kind && new Kind();
}
