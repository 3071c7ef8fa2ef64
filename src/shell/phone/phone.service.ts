import { inject, Injectable } from '@angular/core';
import { isGuest } from '../../model/ids';
import type { Host } from '../host/core/host';
import { CurrentWorld } from '../host/core/current-world';
import { AppDataService } from '../services/app-data.service';
import type { Takes } from '../services/takes';
import type { ScreenName } from './screens';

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

  go(cellScreen: ScreenName, fields: Partial<Takes<'param' | 'talkTo'>> = {}): void {
    Object.assign(this.state, fields, { cellScreen, toggleCellPhone: true });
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
