import { DestroyRef, inject, Injectable, signal } from '@angular/core';
import { renewDailyPresence } from '../../../backend/records/usage';
import { realtimePaths } from '../../../catalogue';
import type { DailyPresence } from '../../../model/reports';
import { Page } from '../../services/page';

/** Milliseconds in which people look at what has come, and choose other days. */
const LOOKING = 5000;

/** The report of who was in a room: as it is stored, and as it is once it has been made anew. */
@Injectable()
export class RoomPresence {
  /** Undefined until it has come; null where nobody has been yet. */
  readonly days = signal<DailyPresence | null | undefined>(undefined);
  readonly refused = signal(false);
  private readonly backend = inject(Page).backend;
  private room = '';
  private end = () => {};

  constructor() {
    inject(DestroyRef).onDestroy(() => this.end());
  }

  follow(room: string): void {
    if (room === this.room) return;
    this.leave();
    this.room = room;
    const renew = () =>
      renewDailyPresence(this.backend, room).catch((error: unknown) =>
        console.warn('The report of who was there is an older one.', error),
      );
    let renewing: ReturnType<typeof setTimeout> | undefined;
    const end = this.backend.feeds.watch(
      realtimePaths.dailyPresence(room),
      (days) => {
        this.days.set(days);
        // A year's log is a lot of work for the page: it must not be in anybody's way.
        renewing ??= setTimeout(renew, days ? LOOKING : 0);
      },
      () => this.refused.set(true),
    );
    this.end = () => {
      clearTimeout(renewing);
      end();
    };
  }

  leave(): void {
    this.end();
    this.end = () => {};
    this.room = '';
    this.days.set(undefined);
    this.refused.set(false);
  }
}
