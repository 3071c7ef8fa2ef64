/*
 * Draws a row for each contact and reports which button was pressed, without changing anything
 * itself. The parent passes the contacts in and acts on the outputs, and a changed microphone
 * shows once a new list arrives. Rows are tracked by uid, so a person's row survives an update of
 * the list.
 */
import { Component, inject, input, output } from '@angular/core';
import { IconComponent } from '../../kit/icon/icon.component';
import { RowComponent } from '../../kit/lists/row.component';
import { nameFor } from '../../services/names';
import { Page } from '../../services/page';
import { TranslateModule } from '../../texts/translate.module';
import type { Listed } from './contacts';
import './room-control.texts';

/** Those at a meeting, and what whoever runs it does with each of them. */
@Component({
  selector: 'room-people',
  imports: [IconComponent, RowComponent, TranslateModule],
  template: `
    <ul>
      @for (contact of contacts(); track contact.uid) {
        <li
          kit-row
          person
          [heading]="name(contact)"
          [picture]="contact.profile_picture"
          [detail]="contact.microfone ? ('CONTROL_HEARD' | translate) : null"
        >
          <button
            type="button"
            class="button icon"
            [attr.aria-pressed]="contact.microfone"
            [title]="('CONTROL_GIVE' | translate) + ' ' + name(contact)"
            [attr.aria-label]="('CONTROL_GIVE' | translate) + ' ' + name(contact)"
            (click)="microphone.emit(contact)"
          >
            <kit-icon [name]="contact.microfone ? 'microphone' : 'microphoneOff'" />
          </button>
          @if (contact.uid !== me()) {
            <button
              type="button"
              class="button icon"
              [title]="('CONTROL_WRITE' | translate) + ' ' + name(contact)"
              [attr.aria-label]="('CONTROL_WRITE' | translate) + ' ' + name(contact)"
              (click)="message.emit(contact)"
            >
              <kit-icon name="chat" />
            </button>
            <button
              type="button"
              class="button icon"
              [title]="('CONTROL_INVITE' | translate) + ' ' + name(contact)"
              [attr.aria-label]="('CONTROL_INVITE' | translate) + ' ' + name(contact)"
              (click)="invited.emit(contact)"
            >
              <kit-icon name="live" />
            </button>
          }
        </li>
      }
    </ul>
  `,
  styles: `
    ul {
      margin: 0;
      padding: 0;
      list-style: none;
    }
  `,
})
export class RoomPeopleComponent {
  readonly contacts = input.required<readonly Listed[]>();
  /**
   * The user's own uid. That row keeps the microphone button but has none for a message or an
   * invitation.
   */
  readonly me = input.required<string>();
  /**
   * Serves for giving and for taking: the contact goes out with its present `microfone`, and the
   * parent does the opposite of it.
   */
  readonly microphone = output<Listed>();
  readonly message = output<Listed>();
  readonly invited = output<Listed>();
  private readonly page = inject(Page);

  protected name({ uid, full_name }: Listed): string {
    // An empty full name, as for somebody whose meeting name has no "@", gives way to the uid, so
    // '-12' is looked up with '-12'. The template calls this for the heading and for the button
    // labels whenever it is checked, so it should stay quick and change nothing.
    return nameFor(uid, full_name || uid, this.page);
  }
}
