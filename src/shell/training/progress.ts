/*
 * Keeps the steps seen and the time of finishing for each company and course, on the device and,
 * for a user who isn't a guest, in the account. Reading compares both copies and returns the one
 * that is further. Seeing a step writes to the device first and then sends the merged progress to
 * the account, so a failed upload loses nothing here.
 */
import { inject, Injectable } from '@angular/core';
import { deviceStorage } from '../../backend/storage';
import { isGuest } from '../../model/ids';
import type { LandingSection } from '../../model/landing';
import { timeNow } from '../../model/time-now';
import type { CourseProgress, UserRecord } from '../../model/user';
import { AccountService } from '../services/account.service';
import { AppDataService } from '../services/app-data.service';

type Courses = NonNullable<UserRecord['courses']>;

const KEPT = 'courses';

/** How far somebody is in their courses: kept on this device, and with an account on all of their devices. */
@Injectable({ providedIn: 'root' })
export class Progress {
  private readonly state = inject(AppDataService);
  private readonly accounts = inject(AccountService);
  private here = readHere();

  /**
   * When neither copy knows the course, the defaults of further turn the two gaps into zero steps.
   */
  of(company: string | undefined, { id }: Pick<LandingSection, 'id'>): CourseProgress {
    const [here, there] = [this.here, this.state.instagramUser?.courses].map(
      (all) => all?.[company ?? '']?.[id],
    );
    return further(here, there);
  }

  /** The step at this place has been seen. */
  async see(company: string, course: LandingSection, place: number): Promise<void> {
    const before = this.of(company, course);
    // Places count from 0: in a course of 4 steps, place 3 is the last.
    const isLast = place + 1 === course.sections?.length;
    // A step seen before changes nothing, unless it's the last of an unfinished course. That
    // happens when a course shrinks: with 5 steps seen and 4 left, place 3 still finishes it.
    if (place < before.steps && (before.done || !isLast)) return;
    const now: CourseProgress = { steps: Math.max(before.steps, place + 1) };
    // The first finishing time is kept, so watching again doesn't move the date on the
    // certificate.
    const done = before.done ?? (isLast && timeNow());
    if (done) now.done = done;
    this.here = joined(this.here, { [company]: { [course.id]: now } });
    deviceStorage.setItem(KEPT, JSON.stringify(this.here));
    await this.share().catch((fault: unknown) => console.error('The progress stays on this device:', fault));
  }

  /** What was seen before somebody logged in goes along. */
  private async share(): Promise<void> {
    const user = await this.accounts.restore();
    // Merged into the account's own courses, because sending this device's alone would drop what
    // other devices have added.
    if (user && !isGuest(user.uid))
      await this.accounts.change({ courses: joined(user.courses ?? {}, this.here) });
  }
}

function further(a: CourseProgress = { steps: 0 }, b: CourseProgress = { steps: 0 }): CourseProgress {
  // Finished beats more steps: a copy finished at 4 steps wins over an unfinished one at 6.
  if (Boolean(a.done) !== Boolean(b.done)) return a.done ? a : b;
  return b.steps > a.steps ? b : a;
}

function joined(some: Courses, others: Courses): Courses {
  const all = { ...some };
  for (const [company, courses] of Object.entries(others)) {
    // The spread above copies the outer level alone; without this second copy, the writes below
    // would change the caller's object.
    all[company] = { ...all[company] };
    for (const [id, progress] of Object.entries(courses))
      all[company][id] = further(all[company][id], progress);
  }
  return all;
}

function readHere(): Courses {
  try {
    // The stored text "null" parses without an error, so it needs a fallback of its own.
    return (JSON.parse(deviceStorage.getItem(KEPT) ?? '{}') as Courses | null) ?? {};
  } catch {
    return {};
  }
}
