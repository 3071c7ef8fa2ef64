import type { ActionParam } from '../../model/actions';
import { languageOf } from '../../model/user';

/** An action's parameters with its words in the reader's language, where the record has them in more than one. */
export function spokenIn(language: string, param: ActionParam | undefined): ActionParam | undefined {
  const { translations } = (param ?? {}) as { translations?: Partial<Record<string, unknown>> };
  const text = translations?.[languageOf(language)];
  return typeof text === 'string' ? { ...param, text } : param;
}
