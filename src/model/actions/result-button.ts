import type { CommonParam } from './types';

/** A button by which the user says how something went. The colour is written as `0x1f304a`. */
export interface ResultButton {
  text: string;
  color: string;
}
export type Answer = 'onSuccess' | 'onFail';

const USUAL: Record<Answer, ResultButton> = {
  onSuccess: { text: 'Correto', color: '0x1f304a' },
  onFail: { text: 'Errado', color: '0x4a2a1f' },
};

export function buttonFor(answer: Answer, param: CommonParam): ResultButton {
  const { text, color } = param[answer] ?? {};
  return { text: text || USUAL[answer].text, color: color || USUAL[answer].color };
}
