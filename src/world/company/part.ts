import { functionAddress } from '../../backend/catalogue';
import type { CompanyDocument } from '../../model/company';
import type { WorldPart } from '../client/part';
import { request } from '../entry/request';

/** The company that a room belongs to, and its logo in the corner of the world. */
export const companyPart: WorldPart = {
  name: 'company',
  enter(client, room) {
    if (!room.company) return undefined;
    const address = functionAddress(client.page.config, 'getObjectById', {
      collection: 'companies',
      id: room.company,
    });
    const logo = new Image(50, 50);
    // The room doesn't wait for it, and does without it.
    request<CompanyDocument>(address, []).then(
      (company) => {
        if (client.room !== room) return;
        client.visit.company = company;
        if (company.thumbnail) show(logo, company);
      },
      () => undefined,
    );
    return () => {
      client.visit.company = undefined;
      logo.remove();
    };
  },
};

function show(logo: HTMLImageElement, { name = '', thumbnail = '' }: CompanyDocument): void {
  logo.id = 'companyLogo';
  logo.alt = name;
  logo.src = thumbnail;
  document.body.append(logo);
}
