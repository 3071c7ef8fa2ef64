/*
 * Decides for each kind of job whether a user's act completes it. The engine picks the logic by
 * the job's kind, calls `note` to take the act down and `test` to judge it, and passes both a job
 * from its own copy of the quest. Both write into that job, so progress made in one call is there
 * for the next. Some tests rely on what `note` wrote before, as with things viewed or put in
 * place. What the user should hear goes out through `tell`; setting `completed` on the job itself
 * is left to the engine.
 */
import type { Point3 } from '../geometry';
import { copyOf } from '../merge';
import type { SpaceId } from '../same-space';
import { sameSpace } from '../same-space';
import type { Happening } from './news';
import { markedItems, type JobDocument, type JobKind, type Marked, type QuestDocument } from './records';

/** What is known of a user's act. Whoever fills it in believes no page. */
export interface Report {
  /**
   * The logic reads no clock: every time it writes into a job is this one.
   */
  now: number;
  /** The thing that was used, and the name of the trigger that it fired. */
  entity?: string;
  trigger?: string;
  /** Where a thing has been put. */
  place?: Point3;
  /** Who was spoken to. */
  npc?: string;
  /** An answer that was chosen in a talk. */
  answer?: { answer: string; question: string; success: boolean };
  /** Where the user is. */
  room?: string;
  space?: SpaceId;
  /** What the user wears, and what lies in the job's container. */
  worn?: readonly Thing[];
  inside?: readonly Thing[];
  /** An entry of a checklist. */
  check?: number;
  /** What the thing that was used says to a right and to a wrong turn. */
  onComplete?: string;
  onFail?: string;
}

/**
 * A thing is matched by `objectId` when one certain piece is meant, and by `recipeId` when any of
 * its sort will do. Without a `quantity` it counts as one piece.
 */
export interface Thing {
  objectId?: string;
  recipeId?: string;
  quantity?: number;
}

/**
 * `note` is left out where an act leaves nothing to take down. `test` is no mere question: it may
 * mark parts as done and set dates, so calling it twice can differ from calling it once.
 */
interface Logic {
  /** Takes down progress in the job of the user's copy. */
  note?(job: JobDocument, report: Report, tell: Tell): void;
  /** Says whether the job is done by now. */
  test(job: JobDocument, report: Report, tell: Tell, quest: QuestDocument): boolean;
}

type Tell = (happening: Happening) => void;

/**
 * Points may be stored as strings or be absent: '10' gives 10, while undefined, '' and words give
 * 0.
 */
const number = (value: unknown): number => Number(value) || 0;

/** A thing has to lie so near, on each axis, to where it belongs. */
const CLOSE = 2;

export const jobLogic: Record<JobKind, Logic> = {
  gotoRoom: {
    // An undefined room has to be ruled out first, or it would equal the `nid` of a job that has
    // none. A space is asked for only if `param` names one; absent or empty, any space of the room
    // will do.
    test: ({ nid, param }, { room, space }) => {
      const asked = param?.['space'] as SpaceId | undefined;
      const here = room !== undefined && (room === nid || room === param?.['room']);
      return here && (asked === undefined || asked === '' || sameSpace(asked, space));
    },
  },

  selectItem: { test: (_job, { trigger, entity }) => trigger === 'onClick' && entity !== undefined },

  checkItem: {
    note(job, { entity, trigger = '' }) {
      if (!entity) return;
      const seen = (job.userParam ??= {}) as Looked;
      // Only these two triggers count as acting on a thing. Any other, or none, counts as viewing
      // it.
      if (trigger === 'onSuccess' || trigger === 'onFail')
        (seen.itensActed ??= []).push({ item: entity, action: trigger });
      else (seen.itensViewed ??= []).push(entity);
    },
    test(job, { entity, trigger, onComplete }, tell) {
      const wanted = job.param as (Looked & { itens?: Record<string, string> }) | undefined;
      const marks = wanted?.itens;
      // A job with a filled map of `itens` is done when every mark is 'completed'. Without one, or
      // with a list in its place, the views and acts that `note` collected decide.
      if (marks && !Array.isArray(marks) && Object.keys(marks).length) {
        // Whoever clicks it again hears it again.
        if (
          entity &&
          Object.hasOwn(marks, entity) &&
          (marks[entity] !== 'completed' || trigger === 'onClick')
        ) {
          // `marks` belongs to the job's own `param`, so the mark is kept with the user's copy.
          // With `a` and `b` asked for, finding `a` tells part 1 of 2.
          marks[entity] = 'completed';
          if (onComplete) tell({ what: 'comment', text: onComplete, right: true, points: 0 });
        }
        return tellPart(job, Object.values(marks), (mark) => mark === 'completed', tell);
      }
      return hasLooked(job, wanted ?? {});
    },
  },

  order: {
    note(job, { entity, now }) {
      if (!entity) return;
      const items = job.orderItens ?? [];
      const at = items.findLastIndex(({ objectId }) => objectId === entity);
      // A click is right on the first item, or when the item before it has been viewed. For a
      // thing that isn't listed `at` is -1, no item precedes it, and the click is logged as
      // unsuccessful.
      const success = at === 0 || items[at - 1]?.viewed === true;
      if (at >= 0) items[at]!.viewed = true;
      append(job, 'clicks', { time: now, objectId: entity, success });
    },
    test(job, { entity, onComplete, onFail }, tell) {
      const items = markedItems(job);
      const next = items.find(({ completed }) => !completed);
      // A wrong thing costs nothing but the step: items completed so far stay so, and the same one
      // is still awaited. After `a` in the order a, b, c, a click on `c` fails and `b` is next.
      if (next && next.objectId !== entity) {
        if (onFail) tell({ what: 'comment', text: onFail, right: false, points: 0 });
        return false;
      }
      if (next) next.completed = true;
      const done = items.filter(({ completed }) => completed).length;
      // `testActionPoint` may ask for fewer items than are listed; 0 or absent means all of them.
      // An empty list would satisfy 0 of 0, which the length check on return prevents.
      const all = done >= (number(job.testActionPoint) || items.length);
      if (!all) tellPart(job, items, ({ completed }) => completed === true, tell);
      if (all && onComplete) tell({ what: 'comment', text: onComplete, right: true, points: 0 });
      return all && items.length > 0;
    },
  },

  position: {
    note(job, { entity, place, now }) {
      const target = job.positionItens?.findLast(({ objectId }) => objectId === entity);
      if (!target || !place) return;
      const near = (a: number, b: number) => Math.abs(a - b) < CLOSE;
      // Every move is judged afresh, so a thing that is taken away again loses its `success`. The
      // limit itself is too far: 2 off on one axis fails, 1.5 passes.
      target.success = near(target.x1, place.x) && near(target.y1, place.y) && near(target.z1, place.z);
      append(job, 'move', { objectId: entity, success: target.success, time: now });
    },
    test(job, { entity, trigger }) {
      const lies = job.positionItens?.some(({ objectId, success }) => success && objectId === entity);
      const items = markedItems(job);
      const isDone = items.length > 0 && items.every(({ completed }) => completed);
      // There are three ways on: the thing's own trigger reports success, `note` found it in its
      // place, or all items were completed earlier. Otherwise it returns before anything is
      // written.
      if (trigger !== 'onSuccess' && !lies && !isDone) return false;
      for (const item of items) if (item.objectId === entity) item.completed = true;
      // Each item brings the job's full points: two completed at `actionPt` 10 make 20.
      job['myPoint'] = items.filter(({ completed }) => completed).length * number(job.actionPt);
      job['success'] = items.length > 0 && items.every(({ completed }) => completed);
      return job['success'] === true;
    },
  },

  talkTo: {
    note(job, { now }) {
      job['talkTo'] = { nid: job.nid, time: now, sucess: true };
    },
    test(job, { npc }) {
      const met = (job.param?.['nids'] ?? {}) as Record<string, string>;
      // Only characters the job lists are marked; adding others would change what is asked for.
      // With `n` open and `m` already 'complete', talking to `n` is enough.
      if (npc && Object.hasOwn(met, npc)) met[npc] = 'complete';
      const all = Object.values(met);
      // A job may name its one character by itself.
      return all.length ? all.every((state) => state === 'complete') : npc !== undefined && npc === job.nid;
    },
  },

  quis: {
    note(job, { answer, now }) {
      if (answer) append(job, 'dialog', { ...answer, answerTime: now });
    },
    test(job, { answer, now }, tell, { oneTime }) {
      // Without `oneTime` any answer completes the job, a wrong one included.
      if (!oneTime) return answer !== undefined;
      // `dateEnd` marks the one chance as used. Later answers move the date and tell 'answered',
      // but the result stays what the first one made it.
      if (job.dateEnd) {
        job.dateEnd = now;
        tell({ what: 'answered' });
        return job.completed === true;
      }
      job.dateEnd = now;
      return answer?.success === true;
    },
  },

  check: {
    note(job, { check }, tell) {
      const entry = check === undefined ? undefined : job.check?.[check];
      if (entry) {
        entry.viewed = true;
        // `Boolean` makes an absent tick or answer equal to false, so an entry left blank is right
        // if it shouldn't be ticked.
        const right = Boolean(entry.check) === Boolean(entry.answer);
        const text = right ? entry.onSuccess : entry.onFail;
        if (entry.onSuccess && text) tell({ what: 'comment', text, right, points: number(entry.viewPt) });
      }
      if (job.callCell) tell({ what: 'page', job: job.id, ...(job.url && { url: job.url }) });
    },
    test(job, { check, now }, tell, { oneTime }) {
      const entries = job.check ?? [];
      // This comes first so that a settled list is only logged and no longer judged. Without
      // `oneTime` a wrong list isn't settled and may be handed in again. The log gets a copy,
      // since later ticks would otherwise change it too.
      if (job.dateEnd && (job.completed || oneTime)) {
        append(job, 'checkLog', { date: now, check: copyOf(entries) });
        return job.completed === true;
      }
      const isRight = (entry: (typeof entries)[number]) => Boolean(entry.check) === Boolean(entry.answer);
      // With an index only that entry is tried out and commented on, which never completes the
      // job. Without one the whole list is handed in.
      if (check !== undefined) {
        const entry = entries[check];
        if (!entry) return false;
        entry.tested = now;
        comment(entry, isRight(entry), tell);
        return false;
      }
      const ticks = entries.filter((entry) => entry.check).length;
      // A wrong number of ticks is sent back before `dateEnd` is set, so it doesn't use up the
      // only try. With `maxCheck` 2, three ticks end here.
      if (job.maxCheck !== undefined && ticks !== job.maxCheck) {
        tell({ what: 'ticks', job: job.id });
        return false;
      }
      job.dateEnd = now;
      // `every` is true of an empty list, so a job without entries needs the length check to stay
      // undone.
      const right = entries.length > 0 && entries.every(isRight);
      if (!right) tell({ what: 'wrong', job: job.id });
      return right;
    },
  },

  container: {
    note(job, { inside, now }) {
      const itens = (inside ?? []).map(({ objectId, recipeId }) => ({ objectId, recipeId }));
      job['container'] = { itens, time: now };
    },
    test({ recipes = [] }, { inside = [] }) {
      const wanted = new Map<string, number>();
      // A recipe listed twice asks for two pieces. One `w` without a quantity is then too few, a
      // single thing with quantity 2 is enough, and more does no harm.
      for (const { recipeId } of recipes) wanted.set(recipeId, (wanted.get(recipeId) ?? 0) + 1);
      const lies = (recipe: string) =>
        inside.reduce((sum, thing) => sum + (thing.recipeId === recipe ? (thing.quantity ?? 1) : 0), 0);
      return wanted.size > 0 && [...wanted].every(([recipe, pieces]) => lies(recipe) >= pieces);
    },
  },

  equip: {
    test(job, { worn = [] }) {
      const items = markedItems(job);
      const wears = ({ objectId, recipeId }: Marked) =>
        worn.some((thing) => (objectId ? thing.objectId === objectId : thing.recipeId === recipeId));
      // Worked out anew at each test, so it turns false when something is taken off, whereas a job
      // once completed stays completed. An empty list is never a success.
      job['success'] = items.length > 0 && items.every(wears);
      return job['success'] === true;
    },
  },
};

/**
 * The shape of both sides of the comparison: `param` holds what is wanted, `userParam` what `note`
 * has seen.
 */
interface Looked {
  itensViewed?: string[];
  itensActed?: { item: string; action: string }[];
  [other: string]: unknown;
}

/** A job about looking at things and acting on them counts points for both, and asks for so many of each. */
function hasLooked(job: JobDocument, wanted: Looked): boolean {
  const seen = (job.userParam ?? {}) as Looked;
  // Counts the matching pairs of a wanted and a noted entry; their order plays no part, and an
  // absent list counts as empty.
  const times = <T>(all: T[] = [], mine: T[] = [], same: (a: T, b: T) => boolean) =>
    all.reduce((sum, one) => sum + mine.filter((other) => same(one, other)).length, 0);
  const views = times(wanted.itensViewed, seen.itensViewed, (a, b) => a === b);
  const acts = times(
    wanted.itensActed,
    seen.itensActed,
    (a, b) => a.item === b.item && a.action === b.action,
  );
  const [viewPt, actionPt] = [number(job.viewPt), number(job.actionPt)];
  job['myViewPoint'] = views * viewPt;
  job['myActionPoint'] = acts * actionPt;
  job['myPoint'] = views * viewPt + acts * actionPt;
  // Points of 0 switch off their half of the condition. With `viewPt` 2 and `testViewPoint` 4, two
  // matching views are needed, and acts don't matter while `actionPt` is 0.
  return (
    (viewPt === 0 || views * viewPt >= number(job.testViewPoint)) &&
    (actionPt === 0 || acts * actionPt >= number(job.testActionPoint))
  );
}

function comment(
  entry: NonNullable<JobDocument['check']>[number],
  right: boolean,
  tell: (happening: Happening) => void,
): void {
  const text = right ? entry.onComplete : entry.onFail;
  const { onCompleteVideo: video, onCompleteUrl: url } = entry;
  // An entry without a text for this outcome stays silent, even if it has a video or an address;
  // those go along only with a right one.
  if (text) tell({ what: 'comment', text, right, points: 3, ...(right && { video, url }) });
}

/** Whether all of it is done; else the user hears how much is. */
function tellPart<T>(
  job: JobDocument,
  parts: readonly T[],
  isDone: (part: T) => boolean,
  tell: Tell,
): boolean {
  const done = parts.filter(isDone).length;
  if (done < parts.length) tell({ what: 'part', job: job.id, done, of: parts.length });
  // No parts at all count as done, so callers have to deal with an empty list themselves.
  return done === parts.length;
}

function append(job: JobDocument, list: string, entry: object): void {
  const present = job[list];
  // Builds a new list instead of pushing, and starts afresh if the field is absent or holds
  // something other than a list.
  job[list] = [...(Array.isArray(present) ? present : []), entry];
}
