import { inject, Injectable, signal } from '@angular/core';
import type { ItemDocument } from '../../../model/item';
import type { RoomRecord } from '../../../model/room';
import { CurrentWorld } from '../../host/core/current-world';
import type { Host } from '../../host/core/host';
import { AppDataService } from '../../services/app-data.service';
import { editLook } from './edits';
import type { Undoing } from './undo';

/** What the room editor works on: the present room, shared with the world host, and what it was opened with. */
@Injectable()
export class RoomDesk {
  /** A plot's item that the editor was opened with. */
  readonly item = signal<ItemDocument | undefined>(undefined);
  /** A place on the world's map, where a plot is to be laid out. */
  readonly mapPoint = signal<{ latitude: number; longitude: number } | undefined>(undefined);
  /** Of the tool that is open. */
  readonly undoing = signal<Undoing | undefined>(undefined);
  /** The tool that is open has the user point in the world. */
  readonly pointing = signal(false);
  private readonly state = inject(AppDataService);
  private readonly current = inject(CurrentWorld);

  get room(): RoomRecord {
    return this.state.room!;
  }

  get host(): Host {
    return this.current.host!;
  }

  /** Changes the room as it is stored at that moment. */
  edit(next: (stored: RoomRecord) => Partial<RoomRecord> | undefined): Promise<boolean> {
    return editLook(this.host, next);
  }

  /** Stores these fields alone, as a step that can be taken back. What others change in the room meanwhile stays. */
  async change(fields: Partial<RoomRecord>): Promise<void> {
    if (!(await this.edit(() => fields))) throw new Error('The room was not changed.');
  }
}
