/*
 * Lets the user tick off the list of one job and hand it in. `ngDoCheck` takes the job's quest and
 * place from the shared `param`, and `load` reads the job from the user's quests. Each tick is
 * stored as it is made, and `handIn` sends them all once more as done and loads the job again.
 * Between these steps `quest` and `at` say which job is meant, so they must be set before anything
 * is loaded or stored.
 */
import { Component, type DoCheck, inject, signal } from '@angular/core';
import { documents } from '../../../catalogue';
import type { JobDocument } from '../../../model/quests/records';
import { tellNews } from '../../host/quests/tell';
import { saveTicks } from '../../host/quests/ticks';
import { EmptyComponent } from '../../kit/states/empty.component';
import { LoadingComponent } from '../../kit/states/loading.component';
import { refusalText } from '../../services/refusals.texts';
import { TranslateModule } from '../../texts/translate.module';
import { PhonePageComponent } from '../page.component';
import { Phone } from '../phone.service';
import { Page } from '../../services/page';

/** A quest's list to tick off. Takes the job from `param`. */
@Component({
  selector: 'checklist-screen',
  imports: [EmptyComponent, LoadingComponent, PhonePageComponent, TranslateModule],
  template: `
    <phone-page [heading]="job()?.name">
      @if (job(); as job) {
        <p class="note">{{ job.description }}</p>
        @if (job.maxCheck) {
          <p role="status">{{ 'CHECKLIST_COUNT' | translate }} {{ count() }} / {{ job.maxCheck }}</p>
        }
        @for (entry of job.check; track $index) {
          <label class="check" [hidden]="!entry.question">
            <input
              #box
              type="checkbox"
              [checked]="ticks()[$index]"
              (change)="checkItem($index, box.checked) || (box.checked = false)"
            />
            {{ entry.question }}
          </label>
        }
        @if (!job.completed) {
          <button type="button" class="button main" [attr.aria-busy]="sending() || null" (click)="handIn()">
            {{ 'QUEST_CHECK' | translate }}
          </button>
        }
      } @else if (job() === undefined) {
        <kit-loading [fault]="failed()" (retry)="load()" />
      } @else {
        <kit-empty
          icon="list"
          [heading]="'PHONE_QUESTS_EMPTY' | translate"
          [text]="'PHONE_QUESTS_EMPTY_TEXT' | translate"
        />
      }
    </phone-page>
  `,
  styleUrl: '../lists.css',
  styles: `
    .check {
      align-items: center;
      min-height: 3.25rem;
      padding: var(--gap-2) var(--gap-3);
      border-radius: var(--radius);
      background: var(--surface-2);
    }

    .check input {
      margin: 0;
    }
  `,
})
export class CheckListComponent implements DoCheck {
  /** Undefined until it has come, null where there is none. */
  protected readonly job = signal<JobDocument | null | undefined>(null);
  protected readonly ticks = signal<readonly boolean[]>([]);
  private readonly phone = inject(Phone);
  private readonly page = inject(Page);
  protected readonly failed = signal(false);
  protected readonly sending = signal(false);
  /**
   * The quest's group, which is also the key its record is read by.
   */
  private quest = '';
  /**
   * The place in the quest's `jobs`, counted from 0: an `id` of 2 means the third job.
   */
  private at = 0;

  /**
   * Looks at every check and not just once, so a job handed over while the screen is already shown
   * is taken up too.
   */
  ngDoCheck(): void {
    const { state } = this.phone;
    const { group, id } = this.phone.handed('checklist') ?? {};
    if (!group) return;
    // Cleared before loading, or the next check would find the same job and load it again.
    state.param = undefined;
    [this.quest, this.at] = [group, Number(id)];
    // Undefined brings up the loading state, where null would say that there is nothing.
    this.job.set(undefined);
    void this.load();
  }

  protected count(): number {
    return this.ticks().filter(Boolean).length;
  }

  /** False when as many as allowed are ticked. */
  protected checkItem(at: number, tick: boolean): boolean {
    // `with` makes a copy, so a refused tick leaves the current ones as they were.
    const ticks = this.ticks().with(at, tick);
    // No maximum, or 0, means no limit, and unticking is not held back. With a maximum of 3 and
    // three ticked, one more makes 4: a warning is shown, false comes back, and the template
    // clears the box.
    const most = this.job()!.maxCheck;
    if (tick && most && ticks.filter(Boolean).length > most) {
      this.page.toasts.show(this.page.text('CHECKLIST_FULL'), 'warning');
      return false;
    }
    // The screen doesn't wait for the backend. If storing fails, the user is told and the ticks
    // stay as set.
    this.ticks.set(ticks);
    saveTicks(this.quest, this.at, ticks).catch((error: unknown) => {
      console.error('The ticks were not stored.', error);
      this.page.toasts.show(refusalText(error, this.page, 'CHECKLIST_FAULT'), 'warning');
    });
    return true;
  }

  /** Whether the right ones are ticked is told as everywhere. */
  protected async handIn(): Promise<void> {
    // The button is only marked busy, not disabled, so a second press is stopped here.
    if (this.sending()) return;
    this.sending.set(true);
    try {
      const news = await saveTicks(this.quest, this.at, this.ticks(), true);
      void tellNews(this.phone.host, news);
      // Brings in whether the job is now completed, which takes the button away. `load` catches
      // its own failures, so they are not reported below as a failed handing in.
      await this.load();
    } catch (error) {
      console.error('The ticks were not handed in.', error);
      this.page.toasts.show(refusalText(error, this.page, 'CHECKLIST_FAULT'), 'warning');
    } finally {
      this.sending.set(false);
    }
  }

  protected async load(): Promise<void> {
    const { host, uid } = this.phone;
    this.failed.set(false);
    try {
      const stored = await host.backend.records.read(documents.userQuests(uid).at(this.quest));
      const job = stored?.jobs[this.at];
      // A missing quest and a missing job both become null, which shows the empty state.
      this.job.set(job ?? null);
      this.ticks.set((job?.check ?? []).map(({ check }) => Boolean(check)));
    } catch {
      // The retry shows only while the job is undefined; after handing in, a failed reload leaves
      // the list standing.
      this.failed.set(true);
    }
  }
}
