import { inject, Injectable } from '@angular/core';
import { documents } from '../../../catalogue';
import { earliestFirst } from '../../../model/agenda';
import { liveList } from '../../services/live-list';
import { Office } from '../office';

/** In the address, for an event that is still to be made: no record can be called so. */
export const NEW = '/';

/** The company's events, the earliest first, as everybody's changes leave them. */
@Injectable()
export class CompanyEvents {
  private readonly office = inject(Office);
  private readonly live = liveList(
    () => ({ from: documents.agenda(), which: { where: [['company', '==', this.office.dbId]] } }),
    earliestFirst,
  );
  readonly events = this.live.records;
  readonly failed = this.live.failed;
  readonly load = this.live.load;
}
