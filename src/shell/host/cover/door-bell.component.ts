import { Component, type DoCheck, effect, input, type OnDestroy, signal, untracked } from '@angular/core';
import { IconComponent } from '../../kit/icon/icon.component';
import type { TextKey } from '../../texts/keys';
import { TranslateModule } from '../../texts/translate.module';
import type { Host } from '../core/host';
import { runsHere } from '../../services/rights';
import { knock, refused } from '../requests/knock';
import { isEmpty, writeToKeeper } from '../requests/nobody-in';
import './door-bell.texts';

/** Whoever heard the bell has had time to answer. */
const PATIENCE = 20_000;

/** Stands before a locked room's conversation. It goes when the user is let in, has the key, or the room is unlocked. */
@Component({
  selector: 'door-bell',
  imports: [IconComponent, TranslateModule],
  template: `
    <p role="status">{{ words() | translate }}</p>
    <button type="button" class="button main" [disabled]="words() === 'BELL_RANG'" (click)="ring()">
      <kit-icon name="bell" />{{ 'BELL_RING' | translate }}
    </button>
  `,
  styleUrl: './question.css',
  host: { class: 'panel', role: 'group' },
})
export class DoorBellComponent implements DoCheck, OnDestroy {
  readonly host = input.required<Host>();
  protected readonly words = signal<TextKey>('BELL');
  private timer?: ReturnType<typeof setTimeout>;

  constructor() {
    effect(() => {
      refused();
      untracked(() => this.words.set('BELL'));
    });
  }

  /** The key may still be on its way with the rest of the bag. */
  ngDoCheck(): void {
    const { state, talk } = this.host();
    if (runsHere(state)) talk.admit();
  }

  ngOnDestroy(): void {
    clearTimeout(this.timer);
    const { state, talk } = this.host();
    if (!state.room?.locked) talk.admit();
  }

  protected async ring(): Promise<void> {
    // A second click comes before the button is shown as pressed.
    if (this.words() === 'BELL_RANG') return;
    this.words.set('BELL_RANG');
    try {
      await knock(this.host());
      if (await isEmpty(this.host())) {
        this.words.set('BELL');
        return await writeToKeeper(this.host());
      }
      this.timer = setTimeout(() => this.words.set('BELL'), PATIENCE);
    } catch (error) {
      console.error('The bell did not ring.', error);
      this.words.set('BELL_FAULT');
    }
  }
}
