import type { Language } from '../user';
import { say, type Caption } from './fields/field';
import type { CommonParam } from './types';

/** A button by which the user says how something went. The colour is written as `0x1f304a`. */
export interface ResultButton {
  text: string;
  color: string;
}
export type Answer = 'onSuccess' | 'onFail';

const USUAL: Record<Answer, { text: Caption; color: string }> = {
  onSuccess: { text: say('Correto', 'Correcto', 'Correct'), color: '0x1f304a' },
  onFail: { text: say('Errado', 'Incorrecto', 'Wrong'), color: '0x4a2a1f' },
};

/** In the reader's words, unless somebody has written others. */
export function buttonFor(answer: Answer, param: CommonParam, language: Language): ResultButton {
  const usual = USUAL[answer];
  const { text, color } = param[answer] ?? {};
  const isWritten = text && !Object.values(usual.text).includes(text);
  return { text: isWritten ? text : usual.text[language], color: color || usual.color };
}
