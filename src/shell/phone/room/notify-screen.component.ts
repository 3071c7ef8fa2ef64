/*
 * Sends one notice, either a text or a film, to the room the user is in, and offers the form only
 * where `runsHere` allows it. What is typed goes through `typed`, kept under a key for the room,
 * and the chosen tab decides which part of it counts. Submitting runs `notify`, which builds the
 * notice from the form and the tab, sends it through `typed.send` and reports the outcome as a
 * toast. `isReady` serves both the button and `notify`, so the two judge the form by the same
 * rule.
 */
import { notifyRoom } from '../../../backend/records/notices';
import { Component, inject, signal } from '@angular/core';
import { filmFrom } from '../../services/link-from';
import { Page } from '../../services/page';
import { runsHere } from '../../services/rights';
import { FieldComponent } from '../../kit/forms/field.component';
import { Typed } from '../../kit/forms/typed';
import { TextComponent } from '../../kit/forms/text.component';
import { EmptyComponent } from '../../kit/states/empty.component';
import { TabsComponent } from '../../kit/tabs/tabs.component';
import { refusalText } from '../../services/refusals.texts';
import { TranslateModule } from '../../texts/translate.module';
import { PhonePageComponent } from '../page.component';
import { Phone } from '../phone.service';
import { timeNow } from '../../../model/time-now';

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
            <kit-text
              [label]="'BROADCAST_SUBJECT' | translate"
              [value]="typed.form().subject"
              (valueChange)="typed.type({ subject: $event })"
            />
            @if (tab() === 'text') {
              <kit-field [label]="'BROADCAST_MESSAGE' | translate">
                <textarea
                  class="input"
                  rows="3"
                  [value]="typed.form().text"
                  (input)="typed.type({ text: $any($event.target).value })"
                ></textarea>
              </kit-field>
            } @else {
              <kit-text
                [label]="'BROADCAST_VIDEO' | translate"
                [fault]="fault()"
                [value]="typed.form().video"
                (valueChange)="typed.type({ video: $event })"
              />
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
  /**
   * Decides which input is shown, what `isReady` asks for and which kind of notice `notify`
   * builds. The subject belongs to both kinds.
   */
  protected readonly tab = signal<'text' | 'video'>('text');
  /**
   * True from just before the send until it has settled. The button shows it only as `aria-busy`
   * and stays pressable, so it is `notify` that turns a second submit away.
   */
  protected readonly sending = signal(false);
  private readonly phone = inject(Phone);
  /**
   * The first function gives the key, the second the blank form. In room `r1` the key is
   * `notice/r1`; without a room it is `notice/`. Both values not chosen by the tab stay in the
   * form, so switching tabs does not clear the other input.
   */
  protected readonly typed = new Typed(
    () => `notice/${this.phone.state.room?.id ?? ''}`,
    () => ({ subject: '', text: '', video: '' }),
  );
  /**
   * Has to stand above `known`, whose initialiser already reads its texts from here.
   */
  private readonly page = inject(Page);

  protected runs(): boolean {
    return runsHere(this.phone.state);
  }

  protected tabs() {
    return this.known;
  }

  /**
   * On the text tab a subject or a message is enough: subject "Lunch" with an empty message can be
   * sent, two fields of blanks cannot. On the video tab the subject does not help; `filmFrom` has
   * to make something of the address.
   */
  protected isReady(): boolean {
    const { subject, text, video } = this.typed.form();
    return Boolean(this.tab() === 'text' ? subject.trim() || text.trim() : filmFrom(video));
  }

  /**
   * Only `undefined` from `filmFrom` counts as a wrong address. Another falsy result still keeps
   * the button disabled through `isReady`, but shows no fault.
   */
  protected fault(): string | undefined {
    return filmFrom(this.typed.form().video) === undefined ? this.page.text('FILM_WRONG') : undefined;
  }

  /**
   * Checks again what the button checks, since the form's submit event leads here too, and ignores
   * a submit while one is under way. Failures end here as a toast and a line in the console; the
   * caller gets no rejection from the send.
   */
  protected async notify(): Promise<void> {
    if (!this.isReady() || this.sending()) return;
    const { backend, state } = this.phone.host;
    // Taken once, before anything is awaited, so the notice is built from one state of the form,
    // whatever is typed during the send.
    const sent = this.typed.form();
    const subject = sent.subject.trim();
    // The subject loses its outer blanks, the message goes out as typed: "  Lunch " becomes
    // "Lunch", while line breaks around the message stay. The `!` after `filmFrom` holds because
    // `isReady` has just found a film in the same value on this tab.
    const notice =
      this.tab() === 'text'
        ? ({ subject, message: sent.text, kind: 'text', date: timeNow() } as const)
        : ({ subject, video: filmFrom(sent.video)!, kind: 'video', date: timeNow() } as const);
    // Set before the first `await`; later, a quick second submit would still find it false and
    // send the notice twice.
    this.sending.set(true);
    try {
      // `notifyRoom` is called inside the function, so the sending starts when `typed.send` calls
      // it. Its result is replaced by `true`, which is what `typed.send` gets to see on success.
      await this.typed.send(() => notifyRoom(backend, state.room!, notice).then(() => true));
      this.page.toasts.show(this.page.text('BROADCAST_SENT'), 'check');
    } catch (error) {
      console.error('The room was not told.', error);
      this.page.toasts.show(refusalText(error, this.page, 'BROADCAST_NOT_SENT'), 'warning');
    } finally {
      // In `finally`, so that a refused notice can be submitted again; otherwise the guard in
      // `notify` would hold until the screen is opened anew.
      this.sending.set(false);
    }
  }

  /**
   * Built once with the component, so `tabs` hands the template the same array on each pass. The
   * labels are those of the language in use at that moment. The ids have to match the values of
   * `tab`.
   */
  private readonly known = [
    { id: 'text' as const, label: this.page.text('BROADCAST_MESSAGE') },
    { id: 'video' as const, label: this.page.text('BROADCAST_VIDEO_TAB') },
  ];
}
