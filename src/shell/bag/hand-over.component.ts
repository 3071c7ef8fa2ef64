import { Component, inject, type OnDestroy } from '@angular/core';
import { CurrentWorld } from '../host/core/current-world';
import { Openers } from '../kit/openers/openers.service';
import { AppDataService } from '../services/app-data.service';
import { handOver } from './hand-over';

/** Answers whoever offers to give somebody something. What it asks stands in dialogs of their own. */
@Component({ selector: 'hand-over', template: '' })
export class HandOverComponent implements OnDestroy {
  private readonly state = inject(AppDataService);
  private readonly current = inject(CurrentWorld);
  private readonly unregister = inject(Openers).register('handOverClick', () => this.give());

  ngOnDestroy(): void {
    this.unregister();
  }

  private async give(): Promise<void> {
    const { friendOnEvent: other } = this.state;
    this.state.friendOnEvent = null;
    const { host } = this.current;
    if (other && host) await handOver(other, host);
  }
}
