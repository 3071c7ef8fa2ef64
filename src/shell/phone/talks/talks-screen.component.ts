/*
 * Shows the user's conversations as rows with the other person, the newest message in one line and
 * its time. The rows come from the shared `conversations` store, which has already sorted them and
 * marked the unread ones; this component only words them. They are drawn in portions, and the
 * element below the list asks for more when it reports being near. Choosing a row opens the chat
 * with that person.
 */
import { Component, inject } from '@angular/core';
import { IconComponent } from '../../kit/icon/icon.component';
import { RowComponent } from '../../kit/lists/row.component';
import { longList } from '../../kit/lists/long-list';
import { MoreBelowComponent } from '../../kit/lists/more-below.component';
import { EmptyComponent } from '../../kit/states/empty.component';
import { TranslateModule } from '../../texts/translate.module';
import { TranslationService } from '../../texts/translation.service';
import { PhonePageComponent } from '../page.component';
import { Phone } from '../phone.service';
import { when } from '../when';
import { conversations, type Conversation } from './conversations';
import { inShort } from './in-short';

/** Every conversation with its last words, the newest first. */
@Component({
  selector: 'talks-screen',
  imports: [
    EmptyComponent,
    IconComponent,
    MoreBelowComponent,
    PhonePageComponent,
    RowComponent,
    TranslateModule,
  ],
  template: `
    <phone-page [heading]="'PHONE_TALKS' | translate">
      <button
        tools
        type="button"
        class="button icon"
        [attr.aria-label]="'PHONE_CONTACTS' | translate"
        (click)="phone.go('contatos')"
      >
        <kit-icon name="edit" />
      </button>
      <ul>
        @for (talk of list.shown(); track talk.other.uid) {
          <li
            kit-row
            person
            [class.unread]="talk.isUnread"
            [state]="talk.isUnread ? ('TALKS_UNREAD' | translate) : null"
            [heading]="phone.nameOf(talk.other)"
            [detail]="words(talk)"
            [picture]="talk.other.profile_picture"
            (chosen)="phone.go('chat', { talkTo: talk.other })"
          >
            <time>{{ when(talk.last.createdAt, texts.inUse) }}</time>
          </li>
        } @empty {
          <kit-empty
            icon="chat"
            [heading]="'TALKS_EMPTY' | translate"
            [text]="'TALKS_EMPTY_TEXT' | translate"
          >
            <button type="button" class="button main" (click)="phone.go('usuariosNaSala')">
              {{ 'PHONE_PEOPLE' | translate }}
            </button>
          </kit-empty>
        }
      </ul>
      @if (list.hasMore()) {
        <more-below (near)="list.more()" />
      }
    </phone-page>
  `,
  styleUrl: '../lists.css',
  styles: `
    .unread::after {
      content: '';
      align-self: center;
      width: 0.625rem;
      height: 0.625rem;
      margin-right: var(--gap-2);
      border-radius: 50%;
      background: var(--accent);
    }
  `,
})
export class TalksScreenComponent {
  protected readonly phone = inject(Phone);
  protected readonly texts = inject(TranslationService);
  /**
   * Receives the store's signal itself, not its present value, so the list can follow new messages
   * and read marks while the screen is open. Until `conversations.start` has been called the store
   * is empty, and the template shows its empty state.
   */
  protected readonly list = longList(conversations.list);
  /**
   * A template reaches only members of its class, so the imported function is made one.
   */
  protected readonly when = when;

  /**
   * The whole message is handed on, so a voice note is recognised by its type as well as by its
   * address. The prefix is added after shortening: `Oi` from the other person stays `Oi`, while
   * from the user it becomes the `TALKS_OWN` text, a space and `Oi`.
   */
  protected words({ last }: Conversation): string {
    const text = inShort(last, this.texts);
    return last.user._id === this.phone.uid ? `${this.texts.instant('TALKS_OWN')} ${text}` : text;
  }
}
