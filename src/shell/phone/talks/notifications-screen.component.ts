/*
 * Lists what the user was told in the last 24 hours and leads from a line to a trade or a chat.
 * Notices come live from the feed, and once the first fifty have been heard, earlier ones are
 * fetched page by page. Both ways end in `take`, which filters, sorts and caps one signal, and the
 * lines for the template are computed from that signal. Following begins when the component is
 * created and ends when it is destroyed.
 */
import { Component, computed, inject, type OnDestroy, signal } from '@angular/core';
import { realtimePaths } from '../../../catalogue';
import type { UserNotification } from '../../../model/notifications';
import { timeNow } from '../../../model/time-now';
import { nameFor } from '../../services/names';
import type { IconName } from '../../kit/icon/icons';
import { RowComponent } from '../../kit/lists/row.component';
import { EmptyComponent } from '../../kit/states/empty.component';
import { phraseIn } from '../../texts/phrases';
import type { TextKey } from '../../texts/keys';
import { TranslateModule } from '../../texts/translate.module';
import { TranslationService } from '../../texts/translation.service';
import { PhonePageComponent } from '../page.component';
import { PersonMenuComponent } from '../people/person-menu.component';
import { Phone } from '../phone.service';
import { when } from '../when';

/**
 * Used for the notices followed, the size of an earlier page and the cap on the list. `lookBack`
 * compares with it to tell a full page and a full list.
 */
const MOST = 50;
const DAY = 24 * 60 * 60_000;
/**
 * A rolling 24 hours, not the calendar day: at 10:00 a notice from 11:00 yesterday still counts.
 */
const isOfToday = ({ time }: UserNotification) => timeNow() - time < DAY;
/** Messages stand in their conversations, and who hung up is old news. */
const ELSEWHERE = ['newCellMessage', 'endCellJitsi'];

/** What people ask of each other is told in few words, whatever the request said at length. */
const requests: Record<string, { icon: IconName; told: TextKey }> = {
  newCellJitsi: { icon: 'call', told: 'NOTICE_CALLED' },
  newCellTeleport: { icon: 'walkTo', told: 'NOTICE_INVITED' },
  askContact: { icon: 'contact', told: 'NOTICE_CONTACT' },
  Yoink: { icon: 'wave', told: 'NOTICE_GREETED' },
  gift: { icon: 'gift', told: 'NOTICE_GIFT' },
  'trade offered': { icon: 'exchange', told: 'NOTICE_OFFERED' },
  'trade accepted': { icon: 'exchange', told: 'NOTICE_ACCEPTED' },
  'trade withdrawn': { icon: 'exchange', told: 'NOTICE_WITHDRAWN' },
  'trade declined': { icon: 'exchange', told: 'NOTICE_DECLINED' },
};

/**
 * One notice ready for the template, with names and wording settled. `isOffer` decides where
 * choosing the line leads.
 */
interface Line {
  key: string;
  person: { uid: string; full_name: string; profile_picture: string };
  subject: string;
  message: string;
  time: number;
  icon: IconName;
  isOffer: boolean;
}

/** What was told to the user in the last day. */
@Component({
  selector: 'notifications-screen',
  imports: [EmptyComponent, PersonMenuComponent, PhonePageComponent, RowComponent, TranslateModule],
  template: `
    <phone-page [heading]="'PHONE_NOTICES' | translate">
      <ul>
        @for (line of lines(); track line.key) {
          <li
            kit-row
            [icon]="line.icon"
            [heading]="line.subject"
            [detail]="line.message"
            (chosen)="open(line)"
          >
            <time>{{ when(line.time, texts.inUse) }}</time>
            <person-menu [person]="line.person" [without]="['write']" />
          </li>
        } @empty {
          <kit-empty
            icon="bell"
            [heading]="'NOTICES_EMPTY' | translate"
            [text]="'NOTICES_EMPTY_TEXT' | translate"
          />
        }
      </ul>
    </phone-page>
  `,
  styleUrl: '../lists.css',
})
export class NotificationsScreenComponent implements OnDestroy {
  protected readonly phone = inject(Phone);
  protected readonly texts = inject(TranslationService);
  protected readonly when = when;
  private readonly notices = signal<readonly (UserNotification & { key: string })[]>([]);
  protected readonly lines = computed<Line[]>(() => this.notices().map((notice) => this.lineOf(notice)));
  private readonly feeds = this.phone.host.backend.feeds;
  private readonly place = realtimePaths.userNotifications(this.phone.uid);
  /**
   * Holds the key of every notice told, including those that `take` drops. Otherwise fifty
   * messages in a row would leave the list empty and never start the search further back.
   */
  private readonly heard: string[] = [];
  private isGone = false;
  /**
   * Must stay below the fields above: it uses `feeds` and `place`, and its callback needs
   * `notices` and `heard`.
   */
  private readonly end = this.feeds.follow(
    this.place,
    (notice, key) => {
      // The count is compared with `===` so that the search back starts once, at the fiftieth
      // notice, and not again at the fifty-first.
      this.take(notice, key);
      if (this.heard.push(key) === MOST)
        this.lookBack(this.heard[0]!).catch((error: unknown) =>
          console.warn('Earlier notices are missing.', error),
        );
    },
    MOST,
  );

  ngOnDestroy(): void {
    this.end();
    // A page already asked for still arrives after this, but no further one is requested.
    this.isGone = true;
  }

  /** An offer leads to what lies open between the two, everything else to their conversation. */
  protected open({ isOffer, person }: Line): void {
    if (isOffer) void this.phone.host.open.open('tradeModal', { friendOnEvent: person });
    else this.phone.go('chat', { talkTo: person });
  }

  /** The newest may all be messages: what else the day has brought stands before them. */
  private async lookBack(from: string): Promise<void> {
    const found = await this.feeds.before(this.place, from, MOST);
    for (const [key, notice] of found) this.take(notice, key);
    // Treats `found[0]` as the oldest of the page. The length is tested first, so an empty page
    // never gets as far as reading it. With 50 found, the first 20 hours old and 12 lines in the
    // list, none of the three conditions holds and the page before is fetched.
    const isAll = found.length < MOST || !isOfToday(found[0]![1]) || this.notices().length === MOST;
    if (!isAll && !this.isGone) await this.lookBack(found[0]![0]);
  }

  private take(notice: UserNotification, key: string): void {
    if (!isOfToday(notice) || ELSEWHERE.includes(notice.kind)) return;
    // Earlier pages arrive after newer notices, so the order is made anew each time before the
    // cut. With 50 held, one more pushes out whichever is oldest, possibly itself.
    this.notices.update((notices) =>
      [{ ...notice, key }, ...notices].sort((one, other) => other.time - one.time).slice(0, MOST),
    );
  }

  private lineOf(notice: UserNotification & { key: string }): Line {
    const { key, kind, subject, message, time, answer, senderUid, senderName, senderThumbnail } = notice;
    const full_name = nameFor(senderUid, senderName, this.phone.host);
    // The replacement is a function so that a `$&` in a name is inserted as it stands, not read as
    // a pattern. Without a sender name the text is left alone, as replacing an empty string would
    // put the name in front.
    const inWords = (text: string) =>
      phraseIn(this.texts.inUse, senderName ? text.replace(senderName, () => full_name) : text);
    // Builds the key for `requests`: kind `trade` with link `offered` gives `trade offered`. Other
    // kinds are looked up as they are.
    const what = kind === 'trade' ? `trade ${String(notice.link)}` : kind;
    // A notice that carries an answer is no longer a request, so it keeps its own subject and
    // message and gets the bell.
    const request = answer ? undefined : requests[what];
    // The short wording takes the place of the message, and the sender's name that of the subject,
    // so a gift's subject is appended here to remain visible.
    const gift = kind === 'gift' ? `: ${subject}` : '';
    return {
      key,
      time,
      icon: request?.icon ?? 'bell',
      subject: request ? full_name : inWords(subject) || full_name,
      message: request ? this.texts.instant(request.told) + gift : inWords(message),
      isOffer: what === 'trade offered',
      person: { uid: senderUid, full_name, profile_picture: senderThumbnail },
    };
  }
}
