/*
 * Starts handing a thing over to the person in the page state's friendOnEvent, each time the
 * handOverClick opener is called. The person is taken out of the state first, then passed to
 * handOver together with the current host.
 */
import { Component, inject, type OnDestroy } from '@angular/core';
import { CurrentWorld } from '../host/core/current-world';
import { Page } from '../services/page';
import { handOver } from './hand-over';

/** Answers whoever offers to give somebody something. What it asks stands in dialogs of their own. */
@Component({ selector: 'hand-over', template: '' })
export class HandOverComponent implements OnDestroy {
  private readonly page = inject(Page);
  private readonly current = inject(CurrentWorld);
  private readonly unregister = this.page.open.register('handOverClick', () => this.give());

  ngOnDestroy(): void {
    this.unregister();
  }

  private async give(): Promise<void> {
    const { state } = this.page;
    const { friendOnEvent: other } = state;
    // Cleared before the dialogs are awaited, and also when there is no host, so a later call
    // doesn't meet the same person again.
    state.friendOnEvent = null;
    const { host } = this.current;
    if (other && host) await handOver(other, host);
  }
}
