/*
 * Draws one activity of an agenda as a list item. Everything it shows comes from its inputs or is
 * computed from them, and it changes nothing by itself: each button only emits, and the parent
 * decides what follows. Whether the activity is on or over settles which buttons appear, and the
 * video found for its room settles which of them stands out.
 */
import { Component, computed, inject, input, output } from '@angular/core';
import type { EventOnAppBean } from '../../../model/agenda';
import { IconComponent } from '../../kit/icon/icon.component';
import { AvatarComponent } from '../../kit/lists/avatar.component';
import { TranslateModule } from '../../texts/translate.module';
import { TranslationService } from '../../texts/translation.service';
import { hoursOf } from '../base/agenda';
import { broadcastOf } from '../base/broadcast';

/** One activity: when, what and who, and the ways to it. */
@Component({
  selector: 'li[activity-card]',
  imports: [AvatarComponent, IconComponent, TranslateModule],
  template: `
    @let one = activity();
    <div class="top">
      <p class="when">{{ when() }}</p>
      @if (!isOver()) {
        <button
          type="button"
          class="button icon"
          [title]="'AGENDA_KEEP' | translate"
          [attr.aria-label]="('AGENDA_KEEP' | translate) + ': ' + one.name"
          (click)="kept.emit()"
        >
          <kit-icon name="calendar" />
        </button>
      }
    </div>
    <h3>{{ one.name }}</h3>
    @if (one.description) {
      <p class="text">{{ one.description }}</p>
    }
    @for (person of speakers(); track person.uid) {
      <p class="who">
        <kit-avatar [src]="person.profile_picture" [name]="person.full_name" />{{ person.full_name }}
      </p>
    }
    <div class="ways">
      @if (video()) {
        <button type="button" class="button main" (click)="opened.emit()">
          <kit-icon name="play" />{{ 'AGENDA_WATCH' | translate }}
          <span class="for-readers">{{ one.name }}</span>
        </button>
      }
      @if (isOn() && one.rooms?.length) {
        <button
          type="button"
          class="button"
          [class.main]="!video()"
          [attr.aria-busy]="isEntering()"
          (click)="entered.emit()"
        >
          <kit-icon name="door" />{{ 'TALK_ENTER' | translate }}
          <span class="for-readers">{{ one.name }}</span>
        </button>
      }
      @if (!video()) {
        <button type="button" class="button" (click)="opened.emit()">
          {{ 'AGENDA_SEE' | translate }}
          <span class="for-readers">{{ one.name }}</span>
        </button>
      }
    </div>
  `,
  styles: `
    :host {
      display: grid;
      grid-template-rows: auto auto 1fr;
      align-content: start;
      gap: var(--gap-2);
      padding: var(--gap-4);
    }

    .when {
      color: var(--accent);
      font-weight: 600;
    }

    .text {
      color: var(--muted);
    }

    .who {
      display: flex;
      align-items: center;
      gap: var(--gap-2);
    }

    .ways {
      display: flex;
      flex-wrap: wrap;
      gap: var(--gap-2);
      margin-top: var(--gap-2);
    }

    .top {
      display: flex;
      align-items: center;
      justify-content: space-between;
      gap: var(--gap-2);
    }

    .icon {
      margin: calc(-1 * var(--gap-2)) calc(-1 * var(--gap-2)) calc(-1 * var(--gap-2)) 0;
    }
  `,
  host: { class: 'item panel' },
})
export class ActivityCardComponent {
  readonly activity = input.required<EventOnAppBean>();
  /**
   * An activity without a speaker list gives an empty one, so the template's loop simply draws
   * nobody.
   */
  protected readonly speakers = computed(() => this.activity().speaker ?? []);
  /**
   * The time comes from the parent instead of being read from the clock here, so a new value is
   * what makes the hours text be worked out again.
   */
  readonly now = input.required<number>();
  /**
   * Needed for the lookup of a video and for the button into the room. That button also wants at
   * least one room, so an activity that is on but has none doesn't get it.
   */
  readonly isOn = input(false);
  /**
   * Takes away the calendar button. It is independent of isOn: two false values, the defaults,
   * describe an activity still to come.
   */
  readonly isOver = input(false);
  /** The way into its room is being looked for. */
  readonly isEntering = input(false);
  /**
   * Comes from either of two buttons, to watch or to see. They test video() in opposite ways, so
   * one of them is drawn at a time and this way is there in every state.
   */
  readonly opened = output();
  /**
   * Its button takes the main style only while there is no video; otherwise the one for watching
   * has it.
   */
  readonly entered = output();
  readonly kept = output();
  /**
   * Only the first room counts: with rooms a and b, the id of a is handed on. The id is undefined
   * while the activity isn't on, and also when the room list is missing or empty. It is given as a
   * function, so the inputs are read when it is called and not while the card is being built, when
   * the required activity isn't set yet.
   */
  protected readonly video = broadcastOf(() => (this.isOn() ? this.activity().rooms?.[0]?.id : undefined));
  private readonly texts = inject(TranslationService);
  protected readonly when = computed(() => hoursOf(this.activity(), this.texts.inUse, this.now()));
}
