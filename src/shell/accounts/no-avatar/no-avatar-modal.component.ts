/*
 * Shows the dialog for a user who lacks an avatar. Calling the opener `redrawAvatar` takes the
 * offered avatar and the link's address out of the shared state into two fields, and the template
 * reads only those. Putting the offer on saves it to the account, closes the dialog and then sends
 * the event a notice, in that order.
 */
import { notifyEvent } from '../../../backend/records/notices';
import { Component, inject, type OnDestroy } from '@angular/core';
import { inSheet } from '../../../model/figures';
import { safeUrl } from '../../../model/safe-url';
import { timeNow } from '../../../model/time-now';
import { CurrentWorld } from '../../host/core/current-world';
import { Dialogs } from '../../kit/dialogs/dialogs.service';
import { ModalComponent } from '../../kit/modal/modal.component';
import { Openers } from '../../kit/openers/openers.service';
import { AccountService } from '../../services/account.service';
import { AppDataService } from '../../services/app-data.service';
import { refusalText } from '../../services/refusals.texts';
import { TranslationService } from '../../texts/translation.service';
import '../../texts/accounts.texts';
import { TranslateModule } from '../../texts/translate.module';
import { avatarAddress } from '../avatar-address';

/**
 * A query may follow the extension: `a.glb?v=2` is a model, `a.glb.png` is a picture. Capitals
 * count, so `A.GLB` is taken for a picture.
 */
const isModel = (address: string) => /\.glb(\?|$)/.test(address);

/**
 * Offers the way to the avatar page, and an avatar found in the world when one was handed over as `object`. Opened
 * as `noAvatarModal`.
 */
@Component({
  selector: 'no-avatar-modal',
  imports: [ModalComponent, TranslateModule],
  template: `
    <kit-modal id="noAvatarModal" [heading]="'NO_AVATAR_TITLE' | translate">
      <div class="body">
        @if (offered) {
          @if (!isModel(offered)) {
            <img [src]="offered" alt="" />
          }
          <button type="button" class="button main" (click)="wear(offered)">
            {{ 'NO_AVATAR_WEAR' | translate }}
          </button>
        } @else {
          <p>{{ 'NO_AVATAR_TEXT' | translate }}</p>
        }
        <a [class]="offered ? 'button' : 'button main large'" [href]="page">{{
          'NO_AVATAR_MAKE' | translate
        }}</a>
      </div>
    </kit-modal>
  `,
  styles: `
    .body {
      display: grid;
      gap: var(--gap-4);
      padding: var(--gap-4) var(--gap-5) var(--gap-5);
    }

    img {
      height: 12rem;
      margin: 0 auto;
      object-fit: contain;
    }

    p {
      color: var(--muted);
    }
  `,
})
export class NoAvatarModalComponent implements OnDestroy {
  /**
   * A template reaches only members of its class, so the function is repeated here.
   */
  protected readonly isModel = isModel;
  protected offered?: string;
  protected page = '';
  private readonly appData = inject(AppDataService);
  private readonly accounts = inject(AccountService);
  private readonly dialogs = inject(Dialogs);
  private readonly openers = inject(Openers);
  private readonly texts = inject(TranslationService);
  private readonly world = inject(CurrentWorld);
  /**
   * Must stand below `openers`, since fields are set in the order they are written. What comes
   * back takes the registration off again.
   */
  private readonly end = this.openers.register('redrawAvatar', () => this.redraw());

  ngOnDestroy(): void {
    this.end();
  }

  private redraw(): void {
    const { object } = this.appData;
    // An object without an `avatar`, or an address for which `safeUrl` gives nothing, leaves only
    // the link to the avatar page.
    this.offered = object && 'avatar' in object ? safeUrl(object.avatar) : undefined;
    this.page = avatarAddress(this.appData);
    // An offer counts once: the next redraw without a new object shows the plain text instead of
    // the last avatar.
    this.appData.object = null;
  }

  /** Everybody in the room sees it at once, the user too. */
  private async tellOthers(avatar: string): Promise<void> {
    const { event, instagramUser, room } = this.appData;
    const { host } = this.world;
    // If one of the four is missing nobody is told, but the avatar has been saved by then.
    if (!event || !instagramUser || !room || !host) return;
    const notice = { subject: instagramUser.uid, avatar, kind: 'updateUserAvatar', room: room.id };
    await notifyEvent(host.backend, event, { ...notice, date: timeNow() });
  }

  protected async wear(avatar: string): Promise<void> {
    // Called only after the save, so a refused change leaves the dialog open for another try.
    const close = this.openers.closeLater('noAvatarModal');
    try {
      const user = this.appData.instagramUser ?? {};
      // A model replaces `avatarUrl` alone, while a picture goes through `inSheet` together with
      // the user's present record.
      await this.accounts.change(isModel(avatar) ? { avatarUrl: avatar } : inSheet(user, avatar));
      close();
      await this.tellOthers(avatar);
    } catch (error) {
      void this.dialogs.fail(
        refusalText(error, { text: (key) => this.texts.instant(key) ?? '' }, 'NO_AVATAR_FAILED'),
      );
    }
  }
}
