import { asRead } from '../../backend/as-read';
import { call, type CallOptions } from '../../backend/call';
import type { Answer, FunctionName, Question } from '../../catalogue';
import { newId } from '../../model/ids';
import type { Page } from './page';
import { refusalText } from './refusals.texts';

type Wish = 'request';

/**
 * Has the server move something, once, however often the wish is sent. A refusal is told in the user's words; then
 * there is no answer.
 */
export async function askServer<F extends FunctionName>(
  { dialogs, text }: Pick<Page, 'dialogs' | 'text'>,
  name: F,
  question: Omit<Question<F>, Wish>,
  options?: CallOptions,
): Promise<{ answer: Answer<F> } | undefined> {
  try {
    const wish = { request: newId(), ...question } as unknown as Question<F>;
    const answer = await (call as (...given: unknown[]) => Promise<Answer<F>>)(name, wish, options);
    return { answer: asRead(answer) };
  } catch (error) {
    await dialogs.fail(refusalText(error, { text }));
    return undefined;
  }
}
