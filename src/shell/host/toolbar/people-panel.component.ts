/*
 * Lists the user first, then the others in the room, and lets a click open somebody’s profile or
 * ask to be put beside them. Everything is drawn from the one host handed in: the user’s own row
 * comes from its state, the others from its view. Clicks pass that host on to functions shared
 * with the rest of the shell, which do the asking and the acting, so the panel keeps no state of
 * its own.
 */
import { Component, computed, input } from '@angular/core';
import type { PresentUser } from '../../../bridge/to-world';
import { isGuest } from '../../../model/ids';
import { shownName } from '../../../model/user';
import { IconComponent } from '../../kit/icon/icon.component';
import { TranslateModule } from '../../texts/translate.module';
import type { Host } from '../core/host';
import { nameFor } from '../../services/names';
import { seeProfile } from '../requests/meet';
import { openContacts } from '../../services/open-contacts';
import { goTo, logOut } from './actions';

/** Who else is in the room. */
@Component({
  selector: 'people-panel',
  imports: [IconComponent, TranslateModule],
  template: `
    <ul>
      @if (host().state.instagramUser; as me) {
        <li>
          <span class="person">
            <img [src]="host().state.profilePicture" alt="" />
            <span class="name">
              {{ nameFor(me.uid, me.full_name ?? '', host()) }} ({{ 'PEOPLE_YOU' | translate }})
              @if (isGuest(me.uid)) {
                <button type="button" class="text-button" (click)="openContacts(host())">
                  {{ 'LOGIN_SIGNUP' | translate }}
                </button>
              } @else {
                <button type="button" class="text-button" (click)="logOut(host())">
                  {{ 'LOG_OUT' | translate }}
                </button>
              }
            </span>
          </span>
        </li>
      }
      @for (person of others(); track person.uid) {
        <li>
          <button type="button" class="person" (click)="meet(person)">
            @if (person.profile_picture) {
              <img [src]="person.profile_picture" alt="" />
            } @else {
              <span class="nobody"><kit-icon name="user" /></span>
            }
            <span class="name">{{ name(person) }}</span>
          </button>
          <button
            type="button"
            class="button icon"
            [title]="'PEOPLE_WALK' | translate"
            [attr.aria-label]="('PEOPLE_WALK' | translate) + ' ' + name(person)"
            (click)="go(person)"
          >
            <kit-icon name="walkTo" />
          </button>
        </li>
      } @empty {
        <li class="empty">{{ 'PEOPLE_NOBODY' | translate }}</li>
      }
    </ul>
  `,
  styles: `
    ul {
      margin: 0;
      padding: 0;
      list-style: none;
    }

    li {
      display: flex;
      align-items: center;
      gap: var(--gap-3);
      min-height: 3.25rem;
      padding: var(--gap-1) var(--gap-2);
    }

    .person {
      flex: 1;
      display: flex;
      align-items: center;
      gap: var(--gap-3);
      min-width: 0;
      padding: 0;
      border: 0;
      background: none;
      color: inherit;
      font: inherit;
      text-align: left;
      cursor: pointer;
    }

    .text-button {
      display: block;
      font-size: var(--size-small);
    }

    span.person {
      cursor: default;
    }

    .empty {
      color: var(--muted);
    }

    img,
    .nobody {
      flex: none;
      display: grid;
      place-items: center;
      width: 2.25rem;
      height: 2.25rem;
      border-radius: 50%;
      background: var(--surface-2);
      object-fit: cover;
    }

    .name {
      flex: 1;
      overflow: hidden;
      text-overflow: ellipsis;
      white-space: nowrap;
    }
  `,
})
export class PeoplePanelComponent {
  /**
   * Required: Angular throws when it is read before the parent has bound it, so nothing here may
   * read it while the fields are being set up.
   */
  readonly host = input.required<Host>();
  /**
   * Computed on first reading, by when the host is bound. The user has a row already and is left
   * out by uid; with no user in the state nobody is left out, and the template draws no own row
   * either.
   */
  protected readonly others = computed(() =>
    this.host()
      .view.people()
      .filter(({ uid }) => uid !== this.host().state.instagramUser?.uid),
  );
  /**
   * A template reaches only members of its class, so the imported functions are held as fields
   * from here on.
   */
  protected readonly name = shownName;
  protected readonly nameFor = nameFor;
  protected readonly isGuest = isGuest;
  protected readonly openContacts = openContacts;
  protected readonly logOut = logOut;

  /**
   * Hands on just the three fields that tell who it is, not the position or whatever else the
   * world says of them.
   */
  protected meet({ uid, full_name, profile_picture }: PresentUser): void {
    void seeProfile({ uid, full_name, profile_picture }, this.host());
  }

  /**
   * Goes by the position the person had in the list at the click. goTo asks first, and without a
   * yes nothing is sent to the world.
   */
  protected go(person: PresentUser): void {
    void goTo(person, this.host());
  }
}
