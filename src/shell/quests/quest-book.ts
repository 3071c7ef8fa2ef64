import { computed, inject, Injectable, signal } from '@angular/core';
import { documents } from '../../catalogue';
import { filled } from '../../model/entries';
import { inLanguage } from '../../model/npc-dialog';
import { isQuest, type JobDocument, type QuestDocument } from '../../model/quests/records';
import { liveList } from '../services/live-list';
import { Page } from '../services/page';

/** The user's quests as the backend has them, in the user's language; the newest first. */
@Injectable({ providedIn: 'root' })
export class QuestBook {
  private readonly page = inject(Page);
  private readonly readers = signal(0);
  private readonly isRead = computed(() => this.readers() > 0);
  private readonly stored = liveList(() => {
    const { uid } = this.page.state.instagramUser ?? {};
    return this.isRead() && uid ? documents.userQuests(uid) : undefined;
  });
  readonly all = computed(() => {
    const language = this.page.language();
    return (this.stored.records() ?? [])
      .filter(isQuest)
      .map((quest) => inLanguage(quest, language))
      .sort((a, b) => (b.dateStart ?? 0) - (a.dateStart ?? 0));
  });
  readonly open = computed(() => this.all().filter(({ completed }) => !completed));
  readonly done = computed(() => this.all().filter(({ completed }) => completed));

  /** Listens until the returned function is called. */
  read(): () => void {
    this.readers.update((count) => count + 1);
    return () => this.readers.update((count) => count - 1);
  }
}

/** What is to be done next. */
export const nextJob = ({ jobs }: QuestDocument): JobDocument | undefined =>
  filled(jobs).find(({ completed }) => !completed);

/** The name of a job, and how much of it is done where it has several parts. */
export function jobTitle({ completed, name, param }: JobDocument): string {
  const parts = Object.values((param?.['itens'] ?? {}) as Record<string, unknown>);
  const done = parts.filter(
    (part) => part === 'completed' || (part as { completed?: boolean } | null)?.completed,
  );
  return !completed && done.length && done.length < parts.length
    ? `${name}: ${done.length}/${parts.length}`
    : name;
}

/** How many steps the story has, and which one is next: jobs with the same number are one. */
export function stepsIn(quest: QuestDocument): { now: number; all: number } {
  const jobs = filled(quest.jobs);
  const steps = [...new Set(jobs.map(({ step, id }) => step ?? `job ${id}`))];
  const next = jobs.find(({ completed }) => !completed);
  return { now: next ? steps.indexOf(next.step ?? `job ${next.id}`) + 1 : steps.length, all: steps.length };
}
