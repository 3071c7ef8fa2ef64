import { inject, Injectable, signal } from '@angular/core';
import type { ItemDocument } from '../../../model/item';
import type { RoomRecord } from '../../../model/room';
import { CurrentWorld } from '../../host/core/current-world';
import type { Host } from '../../host/core/host';
import { AppDataService } from '../../services/app-data.service';

/** What the room editor works on: the present room, shared with the world host, and what it was opened with. */
@Injectable()
export class RoomDesk {
  /** A plot's item that the editor was opened with. */
  readonly item = signal<ItemDocument | undefined>(undefined);
  /** A place on the world's map, where a plot is to be laid out. */
  readonly mapPoint = signal<{ latitude: number; longitude: number } | undefined>(undefined);
  private readonly state = inject(AppDataService);
  private readonly current = inject(CurrentWorld);

  get room(): RoomRecord {
    return this.state.room!;
  }

  get host(): Host {
    return this.current.host!;
  }

  /** Stores these fields alone; what others change in the room meanwhile stays. */
  change(fields: Partial<RoomRecord>): Promise<unknown> {
    return this.host.backend.rooms.change(this.room, fields);
  }
}
