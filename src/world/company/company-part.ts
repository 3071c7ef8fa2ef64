import { functionAddress } from '../../catalogue';
import { deviceServerOf } from '../../backend/config';
import type { CompanyDocument } from '../../model/company';
import type { DeliveredRoom } from '../../model/room';
import { safeUrl } from '../../model/safe-url';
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
    const logo = new Image(50, 50);
    // The room is seen first, and does without it.
    const entered = client.once('entered', () => {
      request<CompanyDocument>(addressOf(client, room, id), []).then(
        (company) => {
          if (client.room !== room) return;
          visit.company = company;
          const picture = safeUrl(company.thumbnail);
          if (picture) show(logo, picture, company.name);
        },
        () => undefined,
      );
    });
    return () => {
      client.off(entered);
      visit.company = undefined;
      logo.remove();
    };
  },
};

/** Rooms of a server on the user's own machine have their company there too. */
function addressOf({ page: { config } }: Client, { localRoom }: DeliveredRoom, id: string): string {
  return localRoom
    ? `${deviceServerOf(config)}/company/${encodeURIComponent(id)}`
    : functionAddress(config, 'getObjectById', { collection: 'companies', id });
}

function show(logo: HTMLImageElement, picture: string, name = ''): void {
  logo.id = 'companyLogo';
  logo.alt = name;
  logo.src = picture;
  document.body.append(logo);
}
