import { asRead } from '../../backend/as-read';
import { call, type CallOptions } from '../../backend/call';
import type { Answer, FunctionName, Question } from '../../catalogue';
import type { Page } from './page';
import { refusalText } from './refusals.texts';

/** Has the server move something. A refusal is told in the user's words; then there is no answer. */
export async function askServer<F extends FunctionName>(
  { dialogs, text }: Pick<Page, 'dialogs' | 'text'>,
  name: F,
  question: Question<F>,
  options?: CallOptions,
): Promise<{ answer: Answer<F> } | undefined> {
  try {
    const answer = await (call as (...given: unknown[]) => Promise<Answer<F>>)(name, question, options);
    return { answer: asRead(answer) };
  } catch (error) {
    await dialogs.fail(refusalText(error, { text }));
    return undefined;
  }
}
