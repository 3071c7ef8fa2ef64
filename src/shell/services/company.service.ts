import { inject, Injectable } from '@angular/core';
import { recordOperations, type Context, type RecordOperations } from '../../backend/records';
import { ItemStore } from '../../backend/stores/item-store';
import { RoomStore } from '../../backend/stores/room-store';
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
 * subject. Where several people may write, `items` and `rooms` know how.
 */
@Injectable({ providedIn: 'root' })
export class CompanyService extends WithOperations {
  readonly items: ItemStore;
  readonly rooms: RoomStore;

  constructor() {
    const backend = connectedBackend();
    const dialogs = inject(Dialogs);
    const items = new ItemStore(backend);
    const rooms = new RoomStore(backend);
    super({
      backend,
      state: inject(AppDataService),
      requests: inject(AuthHttpService),
      tell: (title, text) => void dialogs.ask({ title, text }),
      items,
      rooms,
    });
    this.items = items;
    this.rooms = rooms;
  }
}
