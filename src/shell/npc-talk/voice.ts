/*
 * Speaks texts aloud and turns speech into text with the browser's own speech interfaces. Both
 * directions take their language tag from CODES, and canSpeak and canListen tell whether the
 * browser offers them.
 */
import type { Language } from '../../model/user';
import { voiceHeight } from '../../model/voices';

const CODES: Record<Language, string> = { pt: 'pt-BR', es: 'es-419', en: 'en-GB' };

export const canSpeak = () => 'speechSynthesis' in window;

/** Reads aloud, in place of what is still being read. Characters have voices of their own. */
export function speak(text: string, language: Language, voice = ''): void {
  // The browser queues utterances, so without this the new text would wait for the old one to end.
  hush();
  const words = new SpeechSynthesisUtterance(text);
  words.lang = CODES[language];
  if (voice) words.pitch = voiceHeight(voice);
  speechSynthesis.speak(words);
}

export function hush(): void {
  if (canSpeak()) speechSynthesis.cancel();
}

interface Recognizer extends EventTarget {
  lang: string;
  start(): void;
  abort(): void;
}

type WithRecognizer = Record<
  'SpeechRecognition' | 'webkitSpeechRecognition',
  (new () => Recognizer) | undefined
>;
const recognizer = () => {
  // Some browsers know the recognizer only under its prefixed name, so the standard one is tried
  // first.
  const page = window as unknown as WithRecognizer;
  return page.SpeechRecognition ?? page.webkitSpeechRecognition;
};

export const canListen = () => recognizer() !== undefined;

/** One spoken sentence as text; empty when nothing was understood or the microphone refused. */
export function listen(language: Language): Promise<string> {
  const Ear = recognizer();
  if (!Ear) return Promise.resolve('');
  return new Promise((resolve) => {
    const ear = new Ear();
    ear.lang = CODES[language];
    ear.addEventListener('result', (event) => {
      const { results } = event as unknown as { results: { transcript: string }[][] };
      resolve(results[0]?.[0]?.transcript ?? '');
    });
    // A promise keeps its first result: an 'end' after a 'result' changes nothing, while an 'end'
    // without one gives the empty text.
    for (const end of ['error', 'end']) ear.addEventListener(end, () => resolve(''));
    ear.start();
  });
}
