/*
 * Shows the questions of an event as they come in and lets the user add one. A feed is followed
 * from the creation of the component until its destruction; each question it delivers is appended
 * to `all`, from which `questions` picks those for the current activity. After rendering, the
 * newest one is scrolled into view. A new question is written to the same feed path and not put
 * into `all` directly, so the list has a single source.
 */
import {
  afterRenderEffect,
  Component,
  computed,
  ElementRef,
  inject,
  type OnDestroy,
  signal,
} from '@angular/core';
import { realtimePaths } from '../../../catalogue';
import type { SpeakerQuestion } from '../../../model/chat';
import { timeNow } from '../../../model/time-now';
import { asWritten, nameFor } from '../../services/names';
import { IconComponent } from '../../kit/icon/icon.component';
import { RowComponent } from '../../kit/lists/row.component';
import { EmptyComponent } from '../../kit/states/empty.component';
import { refusalText } from '../../services/refusals.texts';
import { TranslateModule } from '../../texts/translate.module';
import { TranslationService } from '../../texts/translation.service';
import { PhonePageComponent } from '../page.component';
import { Phone } from '../phone.service';
import { when } from '../when';

/** A world is asked for years. */
const NEWEST = 500;

/**
 * `key` comes from the feed and not from the record. The template tracks rows by it, because `_id`
 * is only a time and two people may ask in the same millisecond.
 */
type Question = SpeakerQuestion & { key: string };

/** What people ask the speakers: at an activity those who speak there, elsewhere all of the event. */
@Component({
  selector: 'seminar-questions',
  imports: [EmptyComponent, IconComponent, PhonePageComponent, RowComponent, TranslateModule],
  template: `
    <phone-page [heading]="'PHONE_QUESTIONS' | translate">
      <ul id="mobileQuestions" role="log">
        @for (question of questions(); track question.key) {
          <li
            kit-row
            person
            [heading]="question.text"
            [detail]="from(question)"
            [picture]="question.user.avatar"
            (chosen)="seeQuestion(question)"
          >
            <time>{{ when(question.createdAt, texts.inUse) }}</time>
          </li>
        } @empty {
          <kit-empty
            icon="help"
            [heading]="'QUESTIONS_EMPTY' | translate"
            [text]="'QUESTIONS_EMPTY_TEXT' | translate"
          />
        }
      </ul>
      <div class="foot" foot>
        <button type="button" class="button main wide" (click)="makeAQuestion()">
          <kit-icon name="help" />{{ 'QUESTIONS_ASK' | translate }}
        </button>
      </div>
    </phone-page>
  `,
  styleUrl: '../lists.css',
})
export class SeminarQuestionsComponent implements OnDestroy {
  /**
   * Grows only in the feed's callback, in the order of delivery. Each update makes a new array,
   * which is how the signal notices the change.
   */
  private readonly all = signal<readonly Question[]>([]);
  /**
   * At activity `a1`, questions about `a1` stay, while those about `a2` and those without a `talk`
   * drop out. With no activity the whole list is shown, unfiltered.
   */
  protected readonly questions = computed(() => {
    const here = this.phone.state.activity?.id;
    return here ? this.all().filter(({ talk }) => talk?.id === here) : this.all();
  });
  protected readonly texts = inject(TranslationService);
  protected readonly when = when;
  private readonly phone = inject(Phone);
  /**
   * Worked out once, on creation, so that following and adding use the same path for as long as
   * the screen lives.
   */
  private readonly place = realtimePaths.eventQuestions(String(this.phone.state.event?.id));
  /**
   * Following starts while the fields are being set up, so `all`, `phone` and `place` have to be
   * declared above. `follow` is given `NEWEST` as its limit and returns the function that ends it.
   */
  private readonly end = this.phone.host.backend.feeds.follow(
    this.place,
    (question, key) => this.all.update((questions) => [...questions, { ...question, key }]),
    NEWEST,
  );

  /**
   * `inject` and `afterRenderEffect` both need the injection context that the constructor
   * provides.
   */
  constructor() {
    const element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    // Reading `questions` makes the effect run again when the list changes, and it runs after
    // rendering, when the new row is in the page. An empty list has no row to scroll to. With
    // `nearest` the view moves no further than needed, and not at all if the row is already
    // visible.
    afterRenderEffect(() => {
      if (this.questions().length)
        element.querySelector('li:last-child')?.scrollIntoView({ block: 'nearest' });
    });
  }

  /**
   * Without this the feed's callback would go on filling `all` after the screen is closed.
   */
  ngOnDestroy(): void {
    this.end();
  }

  protected name({ user }: Question): string {
    return nameFor(user._id, user.name, this.phone.host);
  }

  /** Who asks, and at which activity where those of several are shown. */
  protected from(question: Question): string {
    // Elsewhere than at an activity this gives "Ana · Opening"; at an activity, where the talk is
    // the same for the whole list, just "Ana". `filter(Boolean)` also drops an empty part, so no
    // separator is left dangling.
    const { talk } = question;
    const asked = this.phone.state.activity ? undefined : talk?.name;
    return [this.name(question), asked].filter(Boolean).join(' · ');
  }

  protected seeQuestion(question: Question): void {
    const { dialogs, text } = this.phone.host;
    // The dialog only shows the full text, and nothing depends on the answer, so it is not
    // awaited.
    void dialogs.ask({
      title: text('QUESTIONS_FROM') + this.name(question),
      text: question.text,
      confirm: text('CLOSE'),
    });
  }

  /**
   * The storing happens in the dialog's `work`, not after it. `work` returns a text if the
   * question could not be stored and `undefined` otherwise.
   */
  protected async makeAQuestion(): Promise<void> {
    const { dialogs, text, state, backend } = this.phone.host;
    await dialogs.ask({
      title: text('QUESTIONS_WRITE'),
      inputs: [{ name: 'question', label: text('QUESTIONS_YOURS'), kind: 'area', required: true }],
      confirm: text('QUESTIONS_ASK'),
      cancel: text('CANCEL'),
      work: async ({ question }) => {
        // A question of blanks alone, such as "   ", is trimmed to nothing and ends here without a
        // record.
        const words = String(question).trim();
        if (!words) return undefined;
        // Relies on a user being present in the state. The empty defaults step in only for fields
        // that are `undefined`, so that the record has a string for name and picture in that case.
        const { uid, full_name: name = '', profile_picture: avatar = '' } = asWritten(state.instagramUser!);
        // Read once, so `_id` and `createdAt` are the same number.
        const now = timeNow();
        // Outside an activity the spread adds nothing, so the record has no `talk` key at all
        // rather than one holding `undefined`. Such a question is then seen only in the unfiltered
        // list.
        const record: SpeakerQuestion = {
          _id: now,
          createdAt: now,
          text: words,
          user: { _id: uid, avatar, name },
          ...(state.activity && { talk: state.activity }),
        };
        try {
          await backend.feeds.add(this.place, record);
          return undefined;
        } catch (error) {
          console.error('The question was not stored.', error);
          return refusalText(error, { text }, 'QUESTIONS_FAULT');
        }
      },
    });
  }
}
