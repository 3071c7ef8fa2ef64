/*
 * Shows the user's quests in a dialog, with what blocks their steps and the means to tick, hand in
 * or start over. Opening it registers a reader with the shared quest book, whose live list feeds
 * both lists here, and asks the backend about obstacles for the quests on show; closing it gives
 * the registration back. Ticks and restarts go through the current world's host, so without one
 * they change nothing.
 */
import { Component, inject, signal } from '@angular/core';
import { call } from '../../backend/call';
import type { Answer } from '../../catalogue';
import { filled } from '../../model/entries';
import type { JobDocument, QuestDocument } from '../../model/quests/records';
import { CurrentWorld } from '../host/core/current-world';
import { beginAgain } from '../host/quests/steps';
import { fill, tellNews } from '../host/quests/tell';
import { saveTicks } from '../host/quests/ticks';
import { IconComponent } from '../kit/icon/icon.component';
import { longList } from '../kit/lists/long-list';
import { MoreBelowComponent } from '../kit/lists/more-below.component';
import { ModalComponent } from '../kit/modal/modal.component';
import { EmptyComponent } from '../kit/states/empty.component';
import { refusalText } from '../services/refusals.texts';
import { TranslateModule } from '../texts/translate.module';
import { TranslationService } from '../texts/translation.service';
import { jobTitle, nextJob, QuestBook } from './quest-book';
import './quests.texts';

type Obstacle = Answer<'questObstacles'>[number];

const GONE = {
  room: 'QUEST_GONE_ROOM',
  character: 'QUEST_GONE_CHARACTER',
  thing: 'QUEST_GONE_THING',
  chance: 'QUEST_GONE_CHANCE',
} as const;

/** Each brings all its steps along. */
const OPEN = 8;

/** All quests of the user: what is done, what comes next, and what stands in the way. */
@Component({
  selector: 'quest-log',
  imports: [EmptyComponent, IconComponent, ModalComponent, MoreBelowComponent, TranslateModule],
  templateUrl: './quest-log.component.html',
  styleUrl: './quest-log.component.css',
})
export class QuestLogComponent {
  protected readonly book = inject(QuestBook);
  protected readonly list = longList(this.book.open, undefined, OPEN);
  protected readonly done = longList(this.book.done);
  protected readonly filled = filled;
  protected readonly nextJob = nextJob;
  protected readonly jobTitle = jobTitle;
  /** Ticks that are still being stored keep nobody from handing them in. */
  protected readonly checking = signal(false);
  /**
   * Keyed by the quest's `group`. An empty list means the backend was asked and found nothing in
   * the way; no entry means it hasn't answered yet.
   */
  private readonly obstacles = signal<ReadonlyMap<string, Obstacle[]>>(new Map());
  private readonly current = inject(CurrentWorld);
  private readonly texts = inject(TranslationService);
  private end = () => {};

  protected async opened(): Promise<void> {
    // `restart` comes here while the dialog is still open. Without ending the earlier reading, the
    // book would count two readers for this dialog, and closing it once would leave the book
    // listening.
    this.end();
    this.end = this.book.read();
    // Old answers go, so that the quests on show are asked about again: a restart may have removed
    // an obstacle.
    this.obstacles.set(new Map());
    await this.lookAhead();
  }

  protected more(): void {
    this.list.twiceAsMany();
    void this.lookAhead();
  }

  /** What stands in the way of the quests that are shown. */
  private async lookAhead(): Promise<void> {
    // With three quests shown and two of them in the map, one call goes out. If one call of a
    // batch fails, nothing of that batch is stored, and the next run asks for it again.
    const unknown = this.list.shown().filter(({ group }) => !this.obstacles().has(group));
    const found = await Promise.all(
      unknown.map(async ({ group }) => [group, await call('questObstacles', { quest: group })] as const),
    );
    // Merges into the map as it is after the wait, so runs that overlap keep each other's answers.
    // The signal notices the change because the Map is a new one.
    this.obstacles.update((known) => new Map([...known, ...found]));
  }

  protected closed(): void {
    this.end();
    this.end = () => {};
  }

  protected points({ myPoints = 0, totalPoints = 0 }: QuestDocument): string {
    // Some are done for their reward alone.
    if (!totalPoints) return '';
    return fill(this.texts.instant('QUEST_POINTS'), { mine: myPoints, all: totalPoints });
  }

  /** Why the job can't be done any more. */
  protected fault({ group }: QuestDocument, { id }: JobDocument): string | undefined {
    const gone = this.obstacles()
      .get(group)
      ?.find(({ job }) => job === id)?.gone;
    return gone && this.texts.instant(GONE[gone]);
  }

  /**
   * Sends the state of the whole checklist, not just of the box that was pressed. Boxes are read
   * in document order, so the position tells the entry: the second of three ticked gives [false,
   * true, false]. `done` hands the job in.
   */
  protected async tick(
    { group }: QuestDocument,
    job: JobDocument,
    form: HTMLFormElement,
    done = false,
  ): Promise<void> {
    const { host } = this.current;
    // A second hand-in is dropped while the first is under way; plain ticks still pass.
    if (!host || (done && this.checking())) return;
    const boxes = [...form.querySelectorAll<HTMLInputElement>('input[type=checkbox]')];
    const ticks = boxes.map(({ checked }) => checked);
    if (done) this.checking.set(true);
    try {
      await tellNews(host, await saveTicks(group, job.id, ticks, done));
    } catch (fault) {
      console.error('The quest could not be changed.', fault);
      host.toasts.show(refusalText(fault, host), 'warning');
    } finally {
      if (done) this.checking.set(false);
    }
  }

  protected async restart({ group }: QuestDocument): Promise<void> {
    const { host } = this.current;
    if (host) await beginAgain(host, group);
    await this.opened();
  }
}
