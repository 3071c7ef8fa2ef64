import { inject, Injectable } from '@angular/core';
import { isGuest } from '../../model/ids';
import type { JobDocument } from '../../model/quests/records';
import type { Host } from '../host/core/host';
import { CurrentWorld } from '../host/core/current-world';
import { AppDataService, type Contact } from '../services/app-data.service';
import { nameFor } from '../services/names';
import type { Takes } from '../services/takes';
import { readable } from './people/readable';
import type { ScreenName } from './screens';

/** What screens take in `param`, by their names. */
interface Params {
  checklist: Pick<JobDocument, 'group' | 'id'>;
  /** The address of a page. */
  iframe: string;
}

type Fields<Name extends ScreenName> = Name extends keyof Params
  ? [fields: { param: Params[Name] }]
  : [fields?: Partial<Takes<'talkTo'>>];

/** What every screen of the phone works with. Which one is seen stands in the shared state, where others change it too. */
@Injectable({ providedIn: 'root' })
export class Phone {
  readonly state = inject(AppDataService);
  private readonly current = inject(CurrentWorld);
  /** The screens that lead back to the first one. */
  private trail: string[] = ['main'];

  get host(): Host {
    return this.current.host!;
  }

  get uid(): string {
    return this.state.instagramUser?.uid ?? '';
  }

  /** Guests keep nothing that lasts. */
  get isGuest(): boolean {
    return isGuest(this.uid);
  }

  /** Somebody's name as this user reads it. */
  nameOf({ uid, full_name = '' }: Contact): string {
    return readable(nameFor(uid, full_name, this.host));
  }

  go<Name extends ScreenName>(cellScreen: Name, ...[fields]: Fields<Name>): void {
    Object.assign(this.state, fields, { cellScreen, toggleCellPhone: true });
  }

  /** What was handed over to a screen, until the screen clears it. The world's things leave theirs in the same place. */
  handed<Name extends keyof Params>(_screen: Name): Partial<Params[Name]> | undefined {
    return this.state.param as Partial<Params[Name]> | undefined;
  }

  back(): void {
    this.state.cellScreen = this.trail.at(-2) ?? 'main';
  }

  close(): void {
    Object.assign(this.state, { toggleCellPhone: false, tiping: false });
  }

  /** Notes where the user has come to, whoever led there. */
  follow(): void {
    const { cellScreen } = this.state;
    if (cellScreen === this.trail.at(-1)) return;
    if (cellScreen === 'editRoom') {
      // The editor stands beside the world by itself.
      Object.assign(this.state, { cellScreen: 'main', toggleCellPhone: false });
      void this.host.open.open('editRoomModal');
      return;
    }
    if (cellScreen === 'main') this.trail = ['main'];
    else if (cellScreen === this.trail.at(-2)) this.trail.pop();
    else this.trail.push(cellScreen);
  }
}
