import { inLanguage } from '../model/npc-dialog';
import { Origin, originOf, withOrigin } from '../model/origin';
import { languageOf } from '../model/user';

/**
 * A record in the words of its reader's language, where its `wording` has them. To the reader it was never anything
 * else: saving it later leaves the stored words alone.
 */
export function asRead<T>(record: T): T {
  if (typeof document === 'undefined' || !hasWording(record)) return record;
  const language = languageOf(document.documentElement.lang);
  const said = inLanguage(record, language);
  const origin = originOf(record);
  return origin
    ? withOrigin(said, new Origin(origin.path, () => inLanguage(origin.fields(), language)))
    : said;
}

/** A record that the page goes on holding, after its reader has chosen another language. */
export const readAnew = <T extends object>(record: T): T => Object.assign(record, asRead(record));

const hasWording = (record: unknown): record is object => Boolean((record as { wording?: unknown })?.wording);
