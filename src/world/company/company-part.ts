import { deviceServerOf } from '../../backend/config';
import type { CompanyDocument } from '../../model/company';
import { inLanguage } from '../../model/npc-dialog';
import type { DeliveredRoom } from '../../model/room';
import { safeUrl } from '../../model/safe-url';
import { languageOf } from '../../model/user';
import { ask } from '../client/ask';
import type { Client } from '../client/client';
import type { WorldPart } from '../client/part';
import { request } from '../entry/request';

/** The company that a room belongs to, and its logo in the corner of the world. */
export const companyPart: WorldPart = {
  name: 'company',
  enter(client, room) {
    const { company: id } = room;
    if (!id) return undefined;
    const { visit } = client;
    const sign = document.createElement('div');
    // The room does without it at first.
    const settled = client.once('settled', () => {
      companyOf(client, room, id).then(
        (record) => {
          if (client.room !== room) return;
          const company = inLanguage(record, languageOf(client.page.lg));
          visit.company = company;
          const picture = safeUrl(company.logo) ?? safeUrl(company.thumbnail);
          if (picture) show(sign, picture, company.name);
        },
        () => undefined,
      );
    });
    return () => {
      client.off(settled);
      visit.company = undefined;
      sign.remove();
    };
  },
};

/** Rooms of a server on the user's own machine have their company there too. */
async function companyOf(client: Client, { localRoom }: DeliveredRoom, id: string): Promise<CompanyDocument> {
  return localRoom
    ? request(`${deviceServerOf(client.page.config)}/company/${encodeURIComponent(id)}`, [])
    : ((await ask(client, 'getObjectById', { collection: 'companies', id }, [])) as CompanyDocument);
}

/** With its name beside it, a picture says whose place this is. */
function show(sign: HTMLElement, picture: string, name = ''): void {
  const logo = new Image(50, 50);
  logo.alt = name;
  logo.src = picture;
  const words = document.createElement('span');
  words.textContent = name;
  words.ariaHidden = 'true';
  sign.id = 'companyLogo';
  sign.replaceChildren(logo, words);
  document.body.append(sign);
}
