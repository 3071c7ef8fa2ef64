/*
 * Has the shared look brought up to date whenever the dressUp opener is called, for as long as the
 * component lives. A look that can't be saved ends in a console warning, so the caller doesn't see
 * the failure.
 */
import { Component, inject, type OnDestroy } from '@angular/core';
import { CurrentWorld } from '../host/core/current-world';
import { Openers } from '../kit/openers/openers.service';
import { Look } from './look';

/** Answers the host when the user looks otherwise than they are dressed. */
@Component({ selector: 'dress-up', template: '' })
export class DressUpComponent implements OnDestroy {
  private readonly look = inject(Look);
  private readonly current = inject(CurrentWorld);
  private readonly unregister = inject(Openers).register('dressUp', () => this.dress());

  ngOnDestroy(): void {
    this.unregister();
  }

  private async dress(): Promise<void> {
    const { host } = this.current;
    // Without a current host there is no state to read the outfit from.
    if (!host) return;
    await this.look.keepUp(host).catch((error: unknown) => console.warn('The look is not saved.', error));
  }
}
