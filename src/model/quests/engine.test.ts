/*
 * Plays users' acts against small quests and checks which jobs get done, which points count and
 * what news comes back. Most of it is a table with a row for each way of doing a job: its kind,
 * its fields, the acts in order, and whether the job is done after each act. Progress lives in the
 * quest that a call returns, so every act has to go to the result of the one before. The separate
 * tests cover empty places, points, answers that count once, and words that are said again.
 */
import { expect, test } from 'vitest';
import { giveQuest, noteProgress, testJob } from './engine';
import type { Report } from './jobs';
import type { JobDocument, JobKind, QuestDocument } from './records';

/**
 * The job under test is number 0 and `fields` may override anything in it. Number 1 stays open, so
 * finishing the first doesn't finish the quest. One `actionPt` is a string and the other a number,
 * since both have to add up.
 */
const quest = (kind: JobKind, fields: Partial<JobDocument>, more: Partial<QuestDocument> = {}) =>
  giveQuest(
    {
      group: 'q',
      name: 'Q',
      jobs: [
        { id: 0, kind, name: 'job', actionPt: '10', ...fields },
        { id: 1, kind: 'selectItem', name: 'other', actionPt: 5 },
      ],
      ...more,
    },
    1,
  );

test('a place at which no job stands holds nobody up', () => {
  // The first entry has no kind, so no logic applies to it and it can't be completed. The quest
  // must still end with the second.
  const jobs = [{ id: 0 } as JobDocument, { id: 1, kind: 'gotoRoom', name: 'Ir', nid: 'r' } as JobDocument];
  const copy = giveQuest({ group: 'q', name: 'Q', jobs }, 1);
  expect(testJob(copy, 1, { now: 2, room: 'r' }).quest).toMatchObject({
    completed: true,
    jobs: [{ id: 0 }, {}],
  });
});

const items = (...ids: string[]) => ({ itens: ids.map((objectId) => ({ objectId })) });
/**
 * The first two entries are the ones that ought to be ticked. Thus `ticks(true, true, false)` is
 * right throughout, while a third tick is wrong and also exceeds a `maxCheck` of 2.
 */
const ticks = (...ticked: boolean[]) =>
  ticked.map((check, at) => ({ question: String(at), answer: at < 2, check }));

/**
 * With `note` the act goes through `noteProgress`, which takes it down before testing; without it
 * `testJob` only tests. Views in `checkItem` and places in `position` need the former, as their
 * tests read what was noted.
 */
type Act = Partial<Report> & { note?: true };
/** What is done for a job, and after which of the acts it counts as done. */
const cases: [JobKind, Partial<JobDocument>, Act[], (boolean | string)[]][] = [
  ['gotoRoom', { nid: 'r' }, [{ room: 'x' }, { room: 'r', space: 3 }], [false, true]],
  ['gotoRoom', { param: { room: 'r', space: '2' } }, [{ room: 'r' }, { room: 'r', space: 2 }], [false, true]],
  [
    'selectItem',
    {},
    [
      { entity: 'a', trigger: 'onClose' },
      { entity: 'a', trigger: 'onClick' },
    ],
    [false, true],
  ],
  [
    'checkItem',
    { viewPt: 2, testViewPoint: 4, actionPt: 0, param: { itensViewed: ['a', 'b'] } },
    [
      { entity: 'b', note: true },
      { entity: 'c', note: true },
      { entity: 'a', note: true },
    ],
    [false, false, true],
  ],
  ['checkItem', { param: { itens: { a: '', b: '' } } }, [{ entity: 'a' }, { entity: 'b' }], [false, true]],
  [
    'order',
    { param: items('a', 'b', 'c'), testActionPoint: 3 },
    [{ entity: 'a' }, { entity: 'c' }, { entity: 'b' }, { entity: 'c' }],
    [false, false, false, true],
  ],
  ['order', { param: { itens: [null, { objectId: 'a' }, {}] } }, [{ entity: 'a' }], [true]],
  [
    'position',
    { param: items('a'), positionItens: [{ objectId: 'a', x1: 5, y1: 5, z1: 0 }] },
    [
      { entity: 'a', place: { x: 7, y: 5, z: 0 }, note: true },
      { entity: 'a', place: { x: 6.5, y: 5.5, z: 0 }, note: true },
    ],
    [false, true],
  ],
  ['talkTo', { param: { nids: { n: '', m: 'complete' } } }, [{ npc: 'x' }, { npc: 'n' }], [false, true]],
  ['talkTo', { nid: 'n' }, [{ npc: 'x' }, { npc: 'n' }], [false, true]],
  [
    'container',
    { recipes: [{ recipeId: 'w' }, { recipeId: 'w' }] },
    [{ inside: [{ recipeId: 'w' }] }, { inside: [{ recipeId: 'w', quantity: 2 }] }],
    [false, true],
  ],
  [
    'equip',
    { param: items('a', 'b') },
    [{ worn: [{ objectId: 'a' }] }, { worn: [{ objectId: 'a' }, { objectId: 'b' }] }],
    [false, true],
  ],
  ['quis', {}, [{ answer: { answer: 'x', question: 'y', success: false } }], [true]],
  ['check', { check: ticks(true, true, false), maxCheck: 2 }, [{}], [true]],
  ['check', { check: ticks(true, true, true), maxCheck: 2 }, [{}], [false]],
];

// Two rows sit right on a limit. In `position` the thing belongs at x 5: at 7 it is 2 away, which
// is too far, and at 6.5 it is near enough. In `checkItem` with `viewPt` 2 and `testViewPoint` 4,
// seeing `b` brings 2, `c` isn't asked for and adds nothing, and `a` makes it 4.
test.each(cases)('a job of the kind %s is done by %j', (kind, fields, acts, expected) => {
  let mine = quest(kind, fields);
  const done = acts.map(({ note, ...act }) => {
    const report = { now: 2, ...act };
    // `note` was taken out of the act above, so the report holds only what the engine knows. The
    // result replaces `mine`; with the old quest each act would start from nothing.
    mine = (note ? noteProgress(mine, 0, report, true) : testJob(mine, 0, report)).quest!;
    return mine.jobs[0]!.completed === true;
  });
  expect(done).toEqual(expected);
});

test('points count what is done, and the last job ends the quest once', () => {
  const given = quest('gotoRoom', { nid: 'r' });
  const first = testJob(given, 0, { now: 2, room: 'r' });
  // The string '10' counts as 10, and the total is 10 + 5 whether or not the jobs are done.
  expect(first).toMatchObject({ passed: true, quest: { myPoints: 10, totalPoints: 15, completed: false } });
  const click = { now: 3, entity: 'a', trigger: 'onClick' };
  const last = testJob(first.quest!, 1, click);
  expect(last.news).toEqual([{ what: 'done', job: 1 }, { what: 'finished' }]);
  // A repeated click still passes the test of its job, but neither the job nor the quest may be
  // announced twice.
  expect(testJob(last.quest!, 1, click).news).toEqual([]);
  // The engine works on a copy, so the quest that was handed in must stay untouched.
  expect(given.jobs[0]!.completed).toBeUndefined();
});

test('where only the first answer counts, a later one changes nothing', () => {
  const answer = (success: boolean) => ({ now: 2, answer: { answer: '', question: '', success } });
  const wrong = testJob(quest('quis', {}, { oneTime: true }), 0, answer(false));
  // The wrong answer has set the job's `dateEnd`, and that alone makes the right one come too
  // late.
  const again = testJob(wrong.quest!, 0, answer(true));
  expect(again).toMatchObject({ passed: false, news: [{ what: 'answered' }] });
  expect(again.quest!.jobs[0]!.completed).toBeFalsy();
});

test('a thing that was found says its words again when it is clicked, and at nothing else', () => {
  const look = { now: 2, entity: 'a', onComplete: 'Still warm.' };
  // `look` has no trigger: the first find counts whatever fired it. From then on the thing is
  // marked, and only `onClick` brings the words back.
  const found = testJob(quest('checkItem', { param: { itens: { a: '' } } }), 0, look).quest!;
  const words = (trigger: string) => testJob(found, 0, { ...look, trigger }).news;
  expect(words('onClick')).toMatchObject([{ what: 'comment', text: 'Still warm.' }]);
  expect(words('onClose')).toEqual([]);
});
