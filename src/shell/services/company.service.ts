import { inject, Injectable } from '@angular/core';
import { recordOperations, type Context, type RecordOperations } from '../../backend/records';
import { openStores, type Stores } from '../../backend/stores';
import { Dialogs } from '../kit/dialogs/dialogs.service';
import { AppDataService } from './app-data.service';
import { AuthHttpService } from './auth-http.service';
import { connectedBackend } from './backend';

/** Gives its instances every operation on the platform's records. */
class Operations {
  constructor(context: Context) {
    Object.assign(this, recordOperations(context));
  }
}

const WithOperations = Operations as new (context: Context) => RecordOperations;

/**
 * The shell's one access to the platform's records. The operations themselves stand in `src/backend/records`, by
 * subject; screens read, watch and save through the stores.
 */
@Injectable({ providedIn: 'root' })
export class CompanyService extends WithOperations implements Stores {
  readonly records: Stores['records'];
  readonly items: Stores['items'];
  readonly rooms: Stores['rooms'];
  readonly feeds: Stores['feeds'];

  constructor() {
    const backend = connectedBackend();
    const dialogs = inject(Dialogs);
    const stores = openStores(backend);
    super({
      backend,
      state: inject(AppDataService),
      requests: inject(AuthHttpService),
      tell: (title, text) => void dialogs.ask({ title, text }),
      ...stores,
    });
    this.records = stores.records;
    this.items = stores.items;
    this.rooms = stores.rooms;
    this.feeds = stores.feeds;
  }
}
