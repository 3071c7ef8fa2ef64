/*
 * Shows an event's live show in a panel and lets the emojis thrown in by people of the event
 * appear across the screen. A click on a reaction only writes to the event's realtime feed; what
 * is drawn comes back through the follower, passes a filter and goes through EmojiFeed into the
 * emojis signal. The panel is hidden until the video has its metadata or somebody asks for the
 * reactions.
 */
import { Component, input, type OnDestroy, type OnInit, signal } from '@angular/core';
import { realtimePaths } from '../../../catalogue';
import type { Host } from '../../host/core/host';
import { EMOJIS } from '../../host/emojis/emojis';
import { IconComponent } from '../../kit/icon/icon.component';
import { TranslateModule } from '../../texts/translate.module';
import { FilmDirective, playAnyway } from '../../kit/media/film.directive';
import { EmojiFeed } from './emoji-feed';
import './live.texts';
import { timeNow } from '../../../model/time-now';

/** What people say to a show without words. */
const REACTIONS = EMOJIS.filter(({ id }) => [2, 3, 6, 9, 11, 12, 16, 18].includes(id));
/**
 * Ids as strings, because a thumbnail arrives as one. All of EMOJIS are in here, so an emoji that
 * REACTIONS does not offer is still shown when it comes in.
 */
const KNOWN = new Set(EMOJIS.map(({ id }) => String(id)));
/** Whoever comes into a burst sees so many of what was thrown in before. */
const LATEST = 30;

/**
 * The key is the feed's own for this entry. It tells two emojis with the same picture apart in the
 * template and decides where each one is placed.
 */
interface Thrown {
  key: string;
  thumbnail: string;
}

/** The event's live show, if it has one, and the emojis that everybody in the event throws in. */
@Component({
  selector: 'teleEventMidia',
  imports: [FilmDirective, IconComponent, TranslateModule],
  template: `
    <section
      class="panel"
      [hidden]="!plays() && !asked()"
      [attr.aria-label]="(plays() ? 'LIVE_SHOW' : 'BAR_REACT_ALL') | translate"
    >
      <header>
        @if (plays()) {
          <kit-icon name="live" /><b>{{ 'LIVE_SHOW' | translate }}</b>
          <button
            type="button"
            class="button icon"
            [attr.aria-expanded]="menu()"
            [title]="'LIVE_REACT' | translate"
            [attr.aria-label]="'LIVE_REACT' | translate"
            (click)="toggleMenu(!menu())"
          >
            <kit-icon name="emoji" />
          </button>
        } @else {
          <b>{{ 'BAR_REACT_ALL' | translate }}</b>
          <button
            type="button"
            class="button icon"
            [attr.aria-label]="'CLOSE' | translate"
            (click)="asked.set(false)"
          >
            <kit-icon name="close" />
          </button>
        }
      </header>
      @if (host().state.event?.hls; as show) {
        <video
          #player
          id="video"
          controls
          playsinline
          [hidden]="!plays()"
          [film]="show"
          (loadedmetadata)="play(player)"
        ></video>
      }
      @if (menu()) {
        <div class="reactions" data-quick role="group" [attr.aria-label]="'LIVE_REACT' | translate">
          @for (reaction of reactions; track reaction.id) {
            <button type="button" [title]="reaction.name | translate" (click)="addEmoji('' + reaction.id)">
              <img [src]="picture(reaction.id)" [alt]="reaction.name | translate" />
            </button>
          }
        </div>
      }
    </section>
    <div class="thrown" aria-hidden="true">
      @for (emoji of emojis(); track emoji.key) {
        <img [src]="picture(emoji.thumbnail)" alt="" [style.left.%]="placeOf(emoji.key)" />
      }
    </div>
  `,
  styleUrl: './tele-event-midia.component.css',
})
export class TeleEventMidiaComponent implements OnInit, OnDestroy {
  readonly host = input.required<Host>();
  protected readonly emojis = signal<readonly Thrown[]>([]);
  protected readonly menu = signal(false);
  protected readonly plays = signal(false);
  /** Without a show they are thrown by whoever asks for them. */
  protected readonly asked = signal(false);
  protected readonly reactions = REACTIONS;
  private readonly feed = new EmojiFeed<Thrown>((emojis) => this.emojis.set(emojis));
  /**
   * These do nothing until ngOnInit replaces them, so ngOnDestroy can call them even if following
   * never began.
   */
  private end = () => {};
  private unregister = () => {};

  ngOnInit(): void {
    const { backend, open, quietly, state } = this.host();
    this.toggleMenu(true);
    this.unregister = open.register('eventReactions', () => {
      this.toggleMenu(true);
      this.asked.set(true);
    });
    const thrown = realtimePaths.eventEmojis(state.event!.id!);
    // Keys rise with the time: what was thrown before has flown.
    const now = backend.feeds.newKey(thrown);
    quietly(() => {
      // Keys are compared as strings, and only one that sorts after now passes. The thumbnail
      // becomes part of an image path in picture, so it also has to be in KNOWN.
      this.end = backend.feeds.follow(
        thrown,
        ({ thumbnail }, key) => key > now && KNOWN.has(thumbnail) && this.feed.add({ key, thumbnail }),
        LATEST,
      );
    });
  }

  ngOnDestroy(): void {
    this.end();
    this.unregister();
    // Comes after the follower has ended, so that no late emoji starts a timer which nobody
    // clears.
    this.feed.end();
  }

  toggleMenu(flag: boolean): void {
    this.menu.set(flag);
  }

  protected addEmoji(emoji: string): void {
    const { backend, state } = this.host();
    // Nothing goes into the local feed here: the user's own emoji is seen once the follower
    // reports it. A failed write is only logged.
    backend.feeds
      .add(realtimePaths.eventEmojis(state.event!.id!), { thumbnail: emoji, timestamp: timeNow() })
      .catch((error: unknown) => console.warn('The emoji was not sent.', error));
  }

  /**
   * Called on loadedmetadata, so an address that never loads leaves the video hidden.
   */
  protected play(player: HTMLVideoElement): void {
    this.plays.set(true);
    void playAnyway(player);
  }

  protected readonly picture = (id: string | number) => `/assets/game-ui/emojis/${id}.png`;

  /** Anywhere across the screen, and the same place as long as it is seen. */
  protected placeOf(key: string): number {
    // The remainder lies between 0 and 89, so the place is 5 to 94 percent from the left. For the
    // key "ab" the sum is (97 + 98) * 31 = 6045, the remainder 15 and the place 20 percent.
    return 5 + ([...key].reduce((sum, sign) => sum + sign.charCodeAt(0) * 31, 0) % 90);
  }
}
