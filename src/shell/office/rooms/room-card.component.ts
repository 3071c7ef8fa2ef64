/*
 * Shows one room as a list item with two ways on. The picture's link stays in the office and
 * merges the room's id into the query, while the button is a plain link to the room's own address,
 * so the browser loads it without the router. All that is shown derives from the one input, and
 * whatever a parent puts between the tags lands beside the button.
 */
import { Component, computed, inject, input } from '@angular/core';
import { RouterLink } from '@angular/router';
import { roomPicture, type RoomRecord } from '../../../model/room';
import { IconComponent } from '../../kit/icon/icon.component';
import { roomAddress } from '../../services/address';
import { TranslateModule } from '../../texts/translate.module';
import { TABS, Way } from '../way';

/** A room with its picture: one goes into it, or looks after it. Further buttons stand inside. */
@Component({
  selector: 'li[room-card]',
  imports: [IconComponent, RouterLink, TranslateModule],
  template: `
    <a
      class="picture"
      routerLink="."
      queryParamsHandling="merge"
      [queryParams]="way.query(tabs.rooms, { open: room().id })"
    >
      @if (picture(); as source) {
        <img [src]="source" alt="" loading="lazy" />
      } @else {
        <kit-icon name="door" />
      }
      <b>{{ room().roomName || room().id }}</b>
    </a>
    <div>
      <a
        class="button"
        [href]="address()"
        [attr.aria-label]="('ROOM_VISIT' | translate) + ' ' + room().roomName"
      >
        {{ 'ROOM_VISIT' | translate }}<kit-icon name="go" />
      </a>
      <ng-content />
    </div>
  `,
  styles: `
    :host {
      display: grid;
      align-content: start;
      gap: var(--gap-2);
    }

    .picture {
      display: grid;
      gap: var(--gap-2);
      border-radius: var(--radius-large);
      color: var(--text);
      text-decoration: none;
    }

    img,
    .picture > kit-icon {
      display: grid;
      place-items: center;
      width: 100%;
      aspect-ratio: 16 / 10;
      border-radius: var(--radius-large);
      background: var(--surface-2);
      color: var(--muted);
      object-fit: cover;
      font-size: 2.5rem;
    }

    .picture:hover b {
      text-decoration: underline;
    }

    b {
      font-size: var(--size-lead);
      line-height: 1.25;
      overflow-wrap: anywhere;
    }

    div {
      display: flex;
      flex-wrap: wrap;
      align-items: center;
      justify-content: space-between;
      gap: var(--gap-2);
    }
  `,
})
export class RoomCardComponent {
  readonly room = input.required<RoomRecord>();
  protected readonly way = inject(Way);
  /**
   * A template reaches only members of its class, so the imported constant needs a field.
   */
  protected readonly tabs = TABS;
  /**
   * Without a picture the template falls back to the door icon.
   */
  protected readonly picture = computed(() => roomPicture(this.room()));
  /**
   * Needs the room's event as well as its id, and is worked out again when a changed record comes
   * in.
   */
  protected readonly address = computed(() => roomAddress(this.room().event, this.room().id));
}
