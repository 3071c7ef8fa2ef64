/*
 * Keeps the next step of one open quest in view over the world, and opens the quest log on a
 * click. From init to destroy it counts as a reader of the quest book, which keeps the book's live
 * list running. Its own size is watched all that time and published as two CSS properties on the
 * root element, by which other things over the world can place themselves.
 */
import { Component, ElementRef, inject, input, type OnDestroy, type OnInit } from '@angular/core';
import type { QuestDocument } from '../../model/quests/records';
import type { Host } from '../host/core/host';
import { fill } from '../host/quests/tell';
import { IconComponent } from '../kit/icon/icon.component';
import { TranslationService } from '../texts/translation.service';
import { jobTitle, nextJob, QuestBook, stepsIn } from './quest-book';
import './quests.texts';

/** The next step of the user's newest quest, over the world. A click shows them all. */
@Component({
  selector: 'quest-tracker',
  imports: [IconComponent],
  template: `
    @if (quest(); as now) {
      <button type="button" class="panel" (click)="open()">
        <kit-icon name="quest" />
        <span class="words">
          <small>{{ now.name }} · {{ stepsOf(now) }}</small>
          @for (job of [nextJob(now)]; track job?.id) {
            <b>{{ job && jobTitle(job) }}</b>
            @if (job?.description) {
              <span class="where">{{ job?.description }}</span>
            }
          }
        </span>
      </button>
    }
  `,
  styleUrl: './quest-tracker.component.css',
  host: { 'aria-live': 'polite', '[class.racing]': 'isRace()', '[hidden]': 'host().talk.inCall()' },
})
export class QuestTrackerComponent implements OnInit, OnDestroy {
  readonly host = input.required<Host>();
  protected readonly nextJob = nextJob;
  protected readonly jobTitle = jobTitle;
  private readonly book = inject(QuestBook);
  private readonly texts = inject(TranslationService);
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly size = new ResizeObserver(() => this.makeRoom(this.element.getBoundingClientRect()));
  private close = () => {};

  ngOnInit(): void {
    this.close = this.book.read();
    this.size.observe(this.element);
  }

  ngOnDestroy(): void {
    this.close();
    // Comes before the last `makeRoom`, so that no later measurement sets the properties again.
    this.size.disconnect();
    // Without an argument the rectangle is all zeros, which puts both properties back to 0px.
    this.makeRoom();
  }

  /** What a race asks for is told on its track alone. */
  protected quest(): QuestDocument | undefined {
    const { room } = this.host().state;
    // The book's order is newest first, so the first match is the newest. In room 5 a quest with
    // race 7 is passed over for the next one that has no race or has race 5.
    return this.book.open().find(({ race }) => !race || race === room?.id);
  }

  protected stepsOf(quest: QuestDocument): string {
    // `stepsIn` returns `now` and `all`, the names of the text's placeholders. Jobs with steps 1,
    // 1 and 2, the first two completed, give "step 2 of 2".
    return fill(this.texts.instant('QUEST_STEPS'), stepsIn(quest));
  }

  protected isRace(): boolean {
    return this.host().state.room?.view === 'RACE';
  }

  /** What else stands over the world goes below the task: short notes look for its lower edge in the window. */
  private makeRoom({ height, top, bottom } = new DOMRect()): void {
    // Room is claimed only by a panel that starts in the upper half of the window. In a window 800
    // high, one with top 16 and height 60 gives 60px and 76px; with top 700 both become 0px.
    const { style } = document.documentElement;
    const isAbove = height > 0 && top < innerHeight / 2;
    style.setProperty('--task-height', `${isAbove ? height : 0}px`);
    style.setProperty('--task-end', `${isAbove ? bottom : 0}px`);
  }

  protected open(): void {
    void this.host().open.open('questLog');
  }
}
