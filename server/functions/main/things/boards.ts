import { documents } from '../../../../src/catalogue';
import { listsShownBy } from '../../../../src/model/actions';
import type { ItemDocument } from '../../../../src/model/item';
import { DEFAULT_WORLD } from '../../../../src/model/platform';
import { companyOf, worksFor } from '../../../../src/model/rights';
import { isThere } from '../../../attendance';
import type { Fields } from '../../../contracts';
import { HttpFault } from '../../../web/http';
import type { Call } from '../../registry';

export const refused = () => new HttpFault(403, 'These tasks are for the company’s own people.');

export async function isOfCompany({ caller, read }: Call, company: string): Promise<boolean> {
  const grounds = {
    company: await read(documents.companies().at(company)),
    home: await read(documents.events().at(DEFAULT_WORLD)),
  };
  return worksFor(caller, grounds);
}

/** The company's lists that hang in a room, and the things beside them. Whoever comes in may use those lists. */
export async function boardsIn({ caller, platform, read }: Call, company: string, room: string | undefined) {
  const record = room ? await read(documents.rooms().at(room)) : undefined;
  const isTheirs =
    record !== undefined &&
    companyOf(record) === company &&
    (await isThere(platform, caller?.uid ?? '', room!));
  const things = isTheirs ? await platform.documents.list(documents.roomItems(room!).path) : new Map();
  const shown = new Set([...things.values()].flatMap((thing) => listsShownBy(thing as ItemDocument)));
  const own = isTheirs ? record.trello?.list : undefined;
  /** Whether a card hangs there: in a list, or by itself as one that was taken out of its list. */
  const hangs = (id: string, { list }: Fields) =>
    shown.has(String(list)) || (own !== undefined && list === own && things.has(id));
  return { shown, own, hangs };
}
