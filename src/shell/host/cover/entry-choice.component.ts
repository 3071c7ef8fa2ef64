import { Component, input } from '@angular/core';
import { IconComponent } from '../../kit/icon/icon.component';
import { TranslateModule } from '../../texts/translate.module';
import type { Host } from '../core/host';

/** Whether the user still has a question of the door to answer. In a call it would lie over the way out of it. */
export const asksAtDoor = ({ talk, view }: Host): boolean =>
  !talk.inCall() && (view.fullScreen.asks() || asksToSpeak({ talk, view }));

/** Nobody is asked to open what is open already, or what they couldn't close. */
const asksToSpeak = ({ talk, view }: Pick<Host, 'talk' | 'view'>): boolean =>
  !talk.decided() && !talk.microphone() && !view.menu().noMute && !view.alone();

/**
 * What is asked of whoever comes in, one after the other, while the room is still being opened: whether the world may
 * fill the screen, and whether the user wants to talk. Nobody has to answer.
 */
@Component({
  selector: 'entry-choice',
  imports: [IconComponent, TranslateModule],
  template: `
    @let fullScreen = host().view.fullScreen;
    @if (fullScreen.asks()) {
      <p>{{ 'EVENT_COMPONENT_1' | translate }}</p>
      <button type="button" class="button main" (click)="fullScreen.answer(true)">
        <kit-icon name="fullScreen" />{{ 'EVENT_COMPONENT_0' | translate }}
      </button>
      <button type="button" class="button" (click)="fullScreen.answer(false)">
        {{ 'NOT_NOW' | translate }}
      </button>
    } @else {
      <p>{{ 'ENTRY_TALK' | translate }}</p>
      <button type="button" class="button main" (click)="speak()">
        <kit-icon name="microphone" />{{ 'ENTRY_SPEAK' | translate }}
      </button>
      <button type="button" class="button" (click)="host().talk.decide(false)">
        {{ 'ENTRY_LISTEN' | translate }}
      </button>
    }
  `,
  styleUrl: './question.css',
  styles: `
    /* The chat stands above it, so its height is known: the answers share one line. */
    :host(.over) {
      display: grid;
      grid-template-columns: auto auto;
    }

    :host(.over) p {
      grid-column: 1 / -1;
    }

    :host(.over) button {
      min-width: 0;
      padding-inline: var(--gap-2);
    }

    /* One low row: thumbs need what is above it to walk. */
    @container world (max-width: 47rem) or (max-height: 30rem) {
      :host(.over) {
        gap: var(--gap-1);
        padding: var(--gap-1);
      }

      :host(.over) p {
        position: absolute;
        clip-path: inset(50%);
      }

      :host(.over) button {
        white-space: nowrap;
      }
    }
  `,
  host: { class: 'panel', role: 'group' },
})
export class EntryChoiceComponent {
  readonly host = input.required<Host>();

  /** The browser asks now, on the user's click, and not when the world page opens the microphone later. */
  protected async speak(): Promise<void> {
    const allowed = navigator.mediaDevices?.getUserMedia({ audio: true });
    this.host().talk.decide(true);
    for (const track of (await allowed?.catch(() => undefined))?.getTracks() ?? []) track.stop();
  }
}
