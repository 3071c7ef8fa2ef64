/*
 * Shows the conversation with the contact in `talkTo`, or an empty page when there is none. The
 * contact passes through a list of at most one, tracked by uid. Another uid therefore builds a new
 * conversation component, which is needed because that one sets up its messages only once, in
 * `ngOnInit`.
 */
import { Component, inject } from '@angular/core';
import { EmptyComponent } from '../../kit/states/empty.component';
import { TranslateModule } from '../../texts/translate.module';
import { PhonePageComponent } from '../page.component';
import { Phone } from '../phone.service';
import { ConversationComponent } from './conversation.component';

/** The chat with whoever is in `talkTo`. */
@Component({
  selector: 'chat-screen',
  imports: [ConversationComponent, EmptyComponent, PhonePageComponent, TranslateModule],
  template: `
    @for (other of others; track other.uid) {
      <phone-conversation [other]="other" />
    } @empty {
      <phone-page [heading]="'PHONE_TALKS' | translate">
        <kit-empty
          icon="chat"
          [heading]="'TALKS_EMPTY' | translate"
          [text]="'TALKS_EMPTY_TEXT' | translate"
        />
      </phone-page>
    }
  `,
  styles: ':host { display: contents; }',
})
export class ChatScreenComponent {
  private readonly phone = inject(Phone);

  protected get others() {
    const { talkTo } = this.phone.state;
    return talkTo ? [talkTo] : [];
  }
}
