import { Component, input } from '@angular/core';
import { IconComponent } from '../../kit/icon/icon.component';
import { TranslateModule } from '../../texts/translate.module';
import type { Talk } from '../talk/talk';

/** Asks whether the user wants to talk, while the room is still being opened. Nobody has to answer. */
@Component({
  selector: 'entry-choice',
  imports: [IconComponent, TranslateModule],
  template: `
    <p>{{ 'ENTRY_TALK' | translate }}</p>
    <button type="button" class="button main" (click)="speak()">
      <kit-icon name="microphone" />{{ 'ENTRY_SPEAK' | translate }}
    </button>
    <button type="button" class="button" (click)="talk().decide(false)">
      {{ 'ENTRY_LISTEN' | translate }}
    </button>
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
  readonly talk = input.required<Talk>();

  /** The browser asks now, on the user's click, and not when the world page opens the microphone later. */
  protected async speak(): Promise<void> {
    const allowed = navigator.mediaDevices?.getUserMedia({ audio: true });
    this.talk().decide(true);
    for (const track of (await allowed?.catch(() => undefined))?.getTracks() ?? []) track.stop();
  }
}
