import { Component, inject, signal } from '@angular/core';
import { filmFrom } from '../../services/link-from';
import { runsHere } from '../../services/rights';
import { FieldComponent } from '../../kit/forms/field.component';
import { TextComponent } from '../../kit/forms/text.component';
import { EmptyComponent } from '../../kit/states/empty.component';
import { TabsComponent } from '../../kit/tabs/tabs.component';
import { Toasts } from '../../kit/toasts/toasts.service';
import { TranslateModule } from '../../texts/translate.module';
import { TranslationService } from '../../texts/translation.service';
import { PhonePageComponent } from '../page.component';
import { unsent } from '../../services/unsent';
import { Phone } from '../phone.service';

/** A text or a film for everybody in the room at once. */
@Component({
  selector: 'notify',
  imports: [
    EmptyComponent,
    FieldComponent,
    PhonePageComponent,
    TabsComponent,
    TextComponent,
    TranslateModule,
  ],
  template: `
    <phone-page [heading]="'PHONE_BROADCAST' | translate">
      @if (runs()) {
        <p class="note">{{ 'BROADCAST_TEXT' | translate }}</p>
        <kit-tabs [tabs]="tabs()" [(tab)]="tab">
          <form class="form" novalidate (submit)="$event.preventDefault(); notify()">
            <kit-text [label]="'BROADCAST_SUBJECT' | translate" [(value)]="subject" />
            @if (tab() === 'text') {
              <kit-field [label]="'BROADCAST_MESSAGE' | translate">
                <textarea
                  class="input"
                  rows="3"
                  [value]="text()"
                  (input)="text.set($any($event.target).value)"
                ></textarea>
              </kit-field>
            } @else {
              <kit-text [label]="'BROADCAST_VIDEO' | translate" [fault]="fault()" [(value)]="video" />
            }
            <button type="submit" class="button main" [disabled]="!isReady()" [attr.aria-busy]="sending()">
              {{ 'CHAT_SEND' | translate }}
            </button>
          </form>
        </kit-tabs>
      } @else {
        <kit-empty
          icon="lock"
          [heading]="'BROADCAST_CLOSED' | translate"
          [text]="'BROADCAST_CLOSED_TEXT' | translate"
        />
      }
    </phone-page>
  `,
  styleUrl: '../lists.css',
})
export class NotifyComponent {
  protected readonly subject = signal<string | undefined>('');
  protected readonly text = signal('');
  protected readonly video = signal<string | undefined>('');
  protected readonly tab = signal<'text' | 'video'>('text');
  protected readonly sending = signal(false);
  private readonly phone = inject(Phone);
  private readonly toasts = inject(Toasts);
  private readonly texts = inject(TranslationService);

  protected runs(): boolean {
    return runsHere(this.phone.state);
  }

  protected tabs() {
    return this.known;
  }

  protected isReady(): boolean {
    return this.tab() === 'text'
      ? Boolean(this.subject()?.trim() || this.text().trim())
      : Boolean(filmFrom(this.video() ?? ''));
  }

  protected fault(): string | undefined {
    return filmFrom(this.video() ?? '') === undefined ? this.texts.instant('FILM_WRONG') : undefined;
  }

  protected async notify(): Promise<void> {
    if (!this.isReady() || this.sending()) return;
    const { backend, state } = this.phone.host;
    const subject = this.subject()?.trim() ?? '';
    const notice =
      this.tab() === 'text'
        ? ({ subject, message: this.text(), kind: 'text', date: Date.now() } as const)
        : ({ subject, video: filmFrom(this.video()!)!, kind: 'video', date: Date.now() } as const);
    this.sending.set(true);
    try {
      const fields = [this.subject, this.text, this.video].map((field) => [field, field() ?? ''] as const);
      await backend.addRoomNotification(state.room!, notice);
      for (const [field, sent] of fields) field.set(unsent(field() ?? '', sent));
      this.toasts.show(this.texts.instant('BROADCAST_SENT'), 'check');
    } catch (error) {
      console.error('The room was not told.', error);
      this.toasts.show(this.texts.instant('BROADCAST_NOT_SENT'), 'warning');
    } finally {
      this.sending.set(false);
    }
  }

  private readonly known = [
    { id: 'text' as const, label: this.texts.instant('BROADCAST_MESSAGE') },
    { id: 'video' as const, label: this.texts.instant('BROADCAST_VIDEO_TAB') },
  ];
}
