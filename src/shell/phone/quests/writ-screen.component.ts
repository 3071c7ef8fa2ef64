/*
 * Lists the user's quests with their points and steps, and leads on to the steps that have a
 * screen. The records come from `liveList`, pass through `longList` so that they are not all drawn
 * at once, and each becomes a section that can be unfolded. `first` decides which one stands open.
 * `leadsOn` says whether a step can be chosen, and `chooseJob` then goes to the checklist or to a
 * page inside the phone. Until there are records, the loading state with its retry is shown.
 */
import { Component, computed, inject } from '@angular/core';
import { documents } from '../../../catalogue';
import { filled } from '../../../model/entries';
import { isQuest, type JobDocument, type QuestDocument } from '../../../model/quests/records';
import { beginAgain } from '../../host/quests/steps';
import { RowComponent } from '../../kit/lists/row.component';
import { longList } from '../../kit/lists/long-list';
import { MoreBelowComponent } from '../../kit/lists/more-below.component';
import { EmptyComponent } from '../../kit/states/empty.component';
import { LoadingComponent } from '../../kit/states/loading.component';
import { liveList } from '../../services/live-list';
import { TranslateModule } from '../../texts/translate.module';
import { PhonePageComponent } from '../page.component';
import { Phone } from '../phone.service';

/**
 * Points that are missing or no number count as 0, so one such job can't turn the sum into NaN:
 * "10", nothing and 5 give 15.
 */
const pointsOf = (jobs: readonly JobDocument[]) =>
  jobs.reduce((sum, { actionPt }) => sum + (Number(actionPt) || 0), 0);

/** Each brings all its steps along. */
const SHOWN = 12;

/** The user's quests, and the steps of each: what is done, and what comes next. */
@Component({
  selector: 'writ-screen',
  imports: [
    EmptyComponent,
    LoadingComponent,
    MoreBelowComponent,
    PhonePageComponent,
    RowComponent,
    TranslateModule,
  ],
  template: `
    <phone-page [heading]="'PHONE_QUESTS' | translate">
      @if (quests.records()) {
        @for (quest of list.shown(); track quest.group) {
          <details [open]="quest === first()">
            <summary>
              <b>{{ quest.name }}</b>
              <span>{{ points(quest).mine }} / {{ points(quest).all }}</span>
              <progress [value]="points(quest).part" [attr.aria-label]="quest.name"></progress>
            </summary>
            <ul>
              @for (job of filled(quest.jobs); track $index) {
                @if (leadsOn(job)) {
                  <li
                    kit-row
                    [icon]="job.completed ? 'check' : 'go'"
                    [heading]="job.name"
                    [detail]="job.description"
                    [class.done]="job.completed"
                    [state]="job.completed ? ('QUEST_DONE' | translate) : null"
                    (chosen)="chooseJob(job, quest)"
                  ></li>
                } @else {
                  <li
                    kit-row
                    [icon]="job.completed ? 'check' : 'quest'"
                    [heading]="job.name"
                    [detail]="job.description"
                    [class.done]="job.completed"
                    [state]="job.completed ? ('QUEST_DONE' | translate) : null"
                  ></li>
                }
              }
            </ul>
            <button type="button" class="text-button" (click)="again(quest)">
              {{ 'QUEST_AGAIN' | translate }}
            </button>
          </details>
        } @empty {
          <kit-empty
            icon="quest"
            [heading]="'PHONE_QUESTS_EMPTY' | translate"
            [text]="'PHONE_QUESTS_EMPTY_TEXT' | translate"
          />
        }
        @if (list.hasMore()) {
          <more-below (near)="list.more()" />
        }
      } @else {
        <kit-loading [fault]="quests.failed()" (retry)="quests.load()" />
      }
    </phone-page>
  `,
  styleUrl: '../lists.css',
  styles: `
    details {
      flex: none;
      border-radius: var(--radius-large);
      background: var(--surface-2);
    }

    summary {
      display: grid;
      grid-template-columns: minmax(0, 1fr) auto;
      gap: var(--gap-2);
      padding: var(--gap-3) var(--gap-4);
      list-style: none;
      cursor: pointer;
    }

    summary b {
      overflow-wrap: anywhere;
    }

    summary span {
      color: var(--muted);
      font-variant-numeric: tabular-nums;
    }

    progress {
      grid-column: span 2;
      width: 100%;
      height: 0.375rem;
      accent-color: var(--accent);
    }

    ul {
      margin: 0;
      padding: 0 var(--gap-2) var(--gap-2);
    }

    .done {
      opacity: 0.6;
    }

    .text-button {
      margin: 0 var(--gap-4) var(--gap-3);
    }
  `,
})
export class WritScreenComponent {
  /**
   * Stands before `quests`, which needs the user's id while the fields are being set up.
   */
  protected readonly phone = inject(Phone);
  protected readonly filled = filled;
  /**
   * Entries that `isQuest` turns down are dropped here, so neither the list nor `first` meets
   * them.
   */
  protected readonly quests = liveList(documents.userQuests(this.phone.uid), (all) => all.filter(isQuest));
  /**
   * Takes the quests twelve at a time, as `SHOWN` has it; the marker at the end of the list asks
   * for more when it comes near. Before the records arrive it works on an empty list.
   */
  protected readonly list = longList(
    computed(() => this.quests.records() ?? []),
    undefined,
    SHOWN,
  );
  /** The one to go on with stands open. */
  protected readonly first = computed(() => this.quests.records()?.find(({ completed }) => !completed));

  /**
   * Jobs of 10, 20 and 30 points with the first two completed give 30 of 60, a part of 0.5. The
   * part runs from 0 to 1 because the progress bar has no `max` of its own, for which HTML takes
   * 1. Where no job has points it is 0, as 0 / 0 would be NaN.
   */
  protected points({ jobs }: QuestDocument): { mine: number; all: number; part: number } {
    const mine = pointsOf(jobs.filter(({ completed }) => completed));
    const all = pointsOf(jobs);
    return { mine, all, part: all ? mine / all : 0 };
  }

  /**
   * Starts the whole quest over, named by its group, and not a single step.
   */
  protected again({ group }: QuestDocument): Promise<void> {
    return beginAgain(this.phone.host, group);
  }

  /**
   * `chooseJob` relies on this: a step that is no checklist can be chosen only if it has an
   * address. The other steps are drawn as rows without a handler.
   */
  protected leadsOn({ kind, url }: JobDocument): boolean {
    return kind === 'check' || Boolean(url);
  }

  /**
   * A checklist goes first, even if the job has an address too. The quest's group is written after
   * the job's own fields, so it wins over whatever the job says. In an address the first `{uid}`
   * gives way to the user's id: `?who={uid}` becomes `?who=ab12` for the user ab12. The
   * replacement is a function because in a plain string a `$` could be read as a pattern.
   */
  protected chooseJob(job: JobDocument, { group }: QuestDocument): void {
    // Older jobs don't say to which quest they belong.
    if (job.kind === 'check') this.phone.go('checklist', { param: { ...job, group } });
    else this.phone.go('iframe', { param: job.url!.replace('{uid}', () => this.phone.uid) });
  }
}
