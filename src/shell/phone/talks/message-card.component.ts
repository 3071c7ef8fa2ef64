/*
 * Shows the notice held in the shared `arrived` signal as a small panel with the sender and the
 * text in one line. Setting the signal makes the panel appear; the timer, the close button and
 * reading each set it back to undefined, which takes the panel away. Reading also opens the chat
 * with the sender.
 */
import { Component, effect, inject } from '@angular/core';
import { AvatarComponent } from '../../kit/lists/avatar.component';
import { IconComponent } from '../../kit/icon/icon.component';
import { ToldDirective } from '../../kit/toasts/told.directive';
import { TranslationService } from '../../texts/translation.service';
import { TranslateModule } from '../../texts/translate.module';
import { Phone } from '../phone.service';
import { arrived } from './arrived';
import { inShort } from './in-short';

const STAYS = 9000;

/** Says that somebody has written, without stopping what the user does. */
@Component({
  selector: 'message-card',
  imports: [AvatarComponent, IconComponent, ToldDirective, TranslateModule],
  template: `
    @if (message(); as notice) {
      <div class="panel" role="dialog" [attr.aria-label]="title(notice.senderName)">
        <button type="button" class="words" (click)="read()">
          <kit-avatar [src]="notice.senderThumbnail" [name]="notice.senderName" />
          <span [told]="title(notice.senderName) + ': ' + inShort(notice.message)">
            <b>{{ notice.senderName }}</b>
            <span>{{ inShort(notice.message) }}</span>
          </span>
        </button>
        <button type="button" class="button main" (click)="read()">{{ 'PHONE_READ' | translate }}</button>
        <button
          type="button"
          class="button icon"
          [attr.aria-label]="'CLOSE' | translate"
          (click)="message.set(undefined)"
        >
          <kit-icon name="close" />
        </button>
      </div>
    }
  `,
  styleUrl: './card.css',
})
export class MessageCardComponent {
  protected readonly message = arrived;
  private readonly phone = inject(Phone);
  private readonly texts = inject(TranslationService);

  constructor() {
    // Runs again whenever the signal changes, and the cleanup stops the earlier timer first. A
    // notice that replaces another after 8 seconds therefore stays its own 9 seconds, not the 1
    // that was left.
    effect((ended) => {
      if (!arrived()) return;
      const timer = setTimeout(() => arrived.set(undefined), STAYS);
      ended(() => clearTimeout(timer));
    });
  }

  protected title(name = ''): string {
    return this.texts.instant('PHONE_NEW_MESSAGE') + name;
  }

  /**
   * Passes no message type, so files and voice notes are recognised here by their address alone.
   */
  protected inShort(text = ''): string {
    return inShort({ text }, this.texts);
  }

  protected read(): void {
    // The sender is taken out before the signal is cleared. The assertion holds because the
    // buttons that call this exist only while there is a notice.
    const { senderUid, senderName, senderThumbnail } = arrived()!;
    arrived.set(undefined);
    this.phone.go('chat', {
      talkTo: { uid: senderUid!, full_name: senderName, profile_picture: senderThumbnail },
    });
  }
}
