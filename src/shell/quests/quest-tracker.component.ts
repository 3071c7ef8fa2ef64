import { Component, computed, ElementRef, inject, input, type OnDestroy, type OnInit } from '@angular/core';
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
          <small>{{ now.name }} · {{ steps() }}</small>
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
  host: { 'aria-live': 'polite', '[hidden]': 'host().talk.inCall()' },
})
export class QuestTrackerComponent implements OnInit, OnDestroy {
  readonly host = input.required<Host>();
  protected readonly nextJob = nextJob;
  protected readonly jobTitle = jobTitle;
  private readonly book = inject(QuestBook);
  private readonly texts = inject(TranslationService);
  protected readonly quest = computed(() => this.book.open()[0]);
  protected readonly steps = computed(() => {
    const quest = this.quest();
    return quest ? fill(this.texts.instant('QUEST_STEPS'), stepsIn(quest)) : '';
  });
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly size = new ResizeObserver(() => this.makeRoom(this.element.getBoundingClientRect()));
  private close = () => {};

  ngOnInit(): void {
    this.close = this.book.read();
    this.size.observe(this.element);
  }

  ngOnDestroy(): void {
    this.close();
    this.size.disconnect();
    this.makeRoom();
  }

  /** What else stands over the world goes below the task: short notes look for its lower edge in the window. */
  private makeRoom({ height, bottom } = new DOMRect()): void {
    const { style } = document.documentElement;
    style.setProperty('--task-height', `${height}px`);
    style.setProperty('--task-end', `${height && bottom}px`);
  }

  protected open(): void {
    void this.host().open.open('questLog');
  }
}
