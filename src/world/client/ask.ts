import { functionAddress, type Answer, type FunctionName, type Question } from '../../catalogue';
import { request } from '../entry/request';
import type { Client } from './client';

/**
 * Asks a function that changes nothing. A failing line is tried again a few times, with these pauses. What changes
 * something goes by `call` (`src/backend/call.ts`).
 */
export const ask = <F extends FunctionName>(
  { page }: Pick<Client, 'page'>,
  name: F,
  question: Question<F>,
  pauses?: readonly number[],
): Promise<Answer<F>> => request(functionAddress(page.config, name, question), pauses);
