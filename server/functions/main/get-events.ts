import { documents } from '../../../src/catalogue';
import type { EventOnAppBean } from '../../../src/model/agenda';
import { inLanguage } from '../../../src/model/npc-dialog';
import type { Wording } from '../../../src/model/texts/wording';
import { languageOf, type Language } from '../../../src/model/user';
import { defineFunction } from '../registry';

const MOST = 12;
/** No calendar knows any later moment. */
const LAST_DAY = 8.64e15;
const LOCALE: Record<Language, string> = { pt: 'pt-BR', es: 'es', en: 'en-GB' };

/** What the companies' agendas announce with a picture, the next first. Dates and names are written for the reader. */
defineFunction('getEvents', async ({ zone }, { platform, request }) => {
  const language = languageOf(request.headers['accept-language'] ?? 'pt');
  const coming = await platform.documents.query(documents.agenda().path, {
    where: [['end', '>=', Date.now()]],
    orderBy: [['end', 'asc']],
  });
  const written = new Intl.DateTimeFormat(LOCALE[language], {
    ...{ weekday: 'short', day: 'numeric', month: 'long', hour: '2-digit', minute: '2-digit' },
    timeZone: isKnown(zone) ? zone : undefined,
  });
  return [...coming.values()]
    .map((fields) => inLanguage(fields as unknown as Announced, language))
    .filter(({ father, background, start }) => !father && background && Math.abs(start) <= LAST_DAY)
    .sort((a, b) => a.start - b.start)
    .slice(0, MOST)
    .map(({ background, start, name }) => ({ image: background!, date: written.format(start), name }));
});

/** Browsers may be ahead of this machine in what they call a zone. */
function isKnown(timeZone: string | undefined): boolean {
  try {
    return Boolean(new Intl.DateTimeFormat('en', { timeZone }));
  } catch {
    return false;
  }
}

type Announced = EventOnAppBean & { wording?: readonly Wording[] };
