/*
 * Puts a bell menu in front of those for whom runsHere holds in the host's state, and renders
 * nothing for others. The id of the chosen entry goes unchanged to ask, which hands it to request
 * as the kind of request. A toast reports success and a dialog reports failure, both through the
 * same host.
 */
import { Component, computed, inject, input } from '@angular/core';
import type { Host } from '../../host/core/host';
import { request } from '../../host/requests/ask';
import { MenuComponent } from '../../kit/menu/menu.component';
import { refusalText } from '../../services/refusals.texts';
import { runsHere } from '../../services/rights';
import { TranslateModule } from '../../texts/translate.module';
import { TranslationService } from '../../texts/translation.service';
import '../conference.texts';

/** What whoever looks after the room may ask everybody in it for at once. */
@Component({
  selector: 'ask-all',
  imports: [MenuComponent, TranslateModule],
  template: `
    @if (runsHere(host().state)) {
      <kit-menu icon="bell" [label]="'ASK_ALL' | translate" [actions]="actions()" (chosen)="ask($event)" />
    }
  `,
})
export class AskAllComponent {
  /**
   * A required input throws when read before it is bound, so it is read in the template and in
   * ask, not while the fields are set up.
   */
  readonly host = input.required<Host>();
  protected readonly runsHere = runsHere;
  private readonly texts = inject(TranslationService);
  /**
   * Being computed, the list stays the same array between renderings until a signal read in it
   * changes. The ids are literal types because they double as the kinds that request accepts; a
   * plain string would not fit.
   */
  protected readonly actions = computed(() => [
    {
      id: 'registerNotification' as const,
      icon: 'userAdd' as const,
      label: this.texts.instant('ASK_ALL_ACCOUNT'),
    },
    { id: 'avatarChange' as const, icon: 'clothes' as const, label: this.texts.instant('ASK_ALL_FIGURE') },
    { id: 'cameraFix' as const, icon: 'video' as const, label: this.texts.instant('ASK_ALL_CAMERA') },
  ]);

  /**
   * The type is taken from request itself, so a kind added or dropped there is carried over here.
   */
  protected async ask(kind: Parameters<typeof request>[0]): Promise<void> {
    // Read once before waiting, so the toast or dialog goes to the host that was asked even if the
    // input changes meanwhile.
    const host = this.host();
    try {
      await request(kind, host);
      // Reached only after the request has resolved; a rejection skips it and goes to the dialog
      // below.
      host.toasts.show(host.text('ASKED_ALL'), 'check');
    } catch (error) {
      // The console gets the error itself, while the user gets a text chosen by refusalText, with
      // ASK_FAULT handed over as the key.
      console.error('Nobody was asked.', error);
      await host.dialogs.fail(refusalText(error, host, 'ASK_FAULT'));
    }
  }
}
