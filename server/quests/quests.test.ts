/*
 * Plays quests from end to end on a document store: talks go through choose, acts through takeStep
 * and entering a room through arrive, and the tests then look at the news, the coins, the bag and
 * the stored copies. Before each test a new user is made and the shared quest `line` is written
 * again, with two jobs and a reward. The small helpers act for that current user; tests that need
 * a guest, another user or another character bring their own variant of them.
 */
import { beforeEach, expect, test } from 'vitest';
import type { NpcDialog } from '../../src/model/npc';
import { DEFAULT_WORLD } from '../../src/model/platform';
import type { Fields } from '../contracts';
import { balanceOf, type Deal } from '../wealth';
import { arrive, startHere } from './arrival';
import { characterOf } from './character';
import { choose } from './choice';
import { inJournal, takeStep } from './steps';
import { takeOver } from './take-over';
import { documentsAlone } from './testing/documents-alone';

/**
 * All tests share this platform, so what one user did is kept apart from the next test only by the
 * user's id.
 */
const platform = documentsAlone('quests');
const { documents } = platform;

/**
 * The helpers choose a question by its index, not by its id: `say(1)` picks `questions.1`, which
 * has id 2. Question 0 gives the quest, 1 ends it, 2 is the gift, 3 the wage and 4 the reward of
 * an older quest.
 */
const npc = {
  id: 'mira',
  event: DEFAULT_WORLD,
  company: 'home',
  welcome: 'Oi',
  questions: [
    { id: 1, question: 'Start', writ: { writ: 'line', job: 0 } },
    { id: 2, question: 'Done', answer: 'Well!', writTest: { group: 'line', job: 1, fail: 'Not yet.' } },
    { id: 3, question: 'Gift', action: 'giveItem', param: { onetime: true, id: 'x', name: 'Cup' } },
    { id: 4, question: 'Wage', action: { id: 7, param: { item: 'cup', quantity: 2, periodicity: 60 } } },
    {
      id: 5,
      question: 'Eggs',
      rewardAction: true,
      writTest: { group: 'old', job: 0 },
      action: { id: 5, param: { item: 'cup', quantity: 1 } },
    },
  ],
} satisfies NpcDialog;

/** Everybody begins anew in each test. */
let uid = '';
/**
 * Counts up over the whole file, so the users are ana1, ana2 and so on; the guest further down
 * takes its number from here as well.
 */
let people = 0;
beforeEach(async () => {
  uid = `ana${++people}`;
  const jobs = [
    { id: 0, kind: 'selectItem', name: 'Touch', actionPt: 1 },
    { id: 1, kind: 'talkTo', name: 'Tell', actionPt: 1, param: { nids: { mira: '' } } },
  ];
  // Each job brings one point, so the finished quest has two. The version of `greedy` differs in
  // its reward alone, and no purse is written that could pay for it.
  const quest = { group: 'line', name: 'Line', jobs, reward: { coins: 5, items: [{ recipe: 'cup' }] } };
  // `home` is the company of the default world. No stock or purse is written for it, yet it can
  // pay the rewards below, unlike the companies `greedy`, `poor` and `shop`.
  const records: Record<string, object> = {
    [`events/${DEFAULT_WORLD}`]: { company: 'home' },
    [`eventRecipes/${DEFAULT_WORLD}/recipes/cup`]: { id: 'cup', name: 'Cup' },
    'writs/line': quest,
    'company-writs/greedy/writs/line': { ...quest, reward: { coins: 1e6 } },
    'rooms/r': { id: 'r' },
    'roomObjects/r/itens/bell': {
      objectId: 'bell',
      triggers: { onClick: [{ kind: 'writAction', param: { kind: 'test', writ: 'line', job: 0 } }] },
    },
    'roomObjects/r/itens/stone': { objectId: 'stone' },
    [`users/${uid}`]: { uid, full_name: 'Ana' },
  };
  // Writing the same paths again also undoes what an earlier test may have changed in them.
  for (const [path, record] of Object.entries(records)) await documents.set(path, record as Fields);
});

/**
 * A `now` that is passed in reaches choose alone; the journal itself still runs on the real clock.
 */
const say = (node: number, now?: number) =>
  inJournal(platform, uid, '', (journal, real) => choose(journal, npc, `questions.${node}`, now ?? real));
/**
 * The claim names the room, the thing and the trigger, because a selectItem job counts only if the
 * stored thing has a hook for this quest and job. In these records only `bell` has one, for job 0.
 */
const touch = (item: string, job = 0) =>
  inJournal(platform, uid, '', (journal, now) =>
    takeStep(journal, { step: 'test', quest: 'line', job, room: 'r', item, trigger: 'onClick' }, now),
  );
/**
 * Only `get` is handed on, which is enough to read a balance and leaves no way to change one.
 */
const coins = () =>
  documents.step((step) => balanceOf({ get: (path) => step.get(path) } as Deal, { kind: 'user', id: uid }));
const bag = async () => [...(await documents.list(`user-container/${uid}/itens`)).values()];

test('a quest is given, done and rewarded once, however often one asks', async () => {
  // Nobody has taken the quest on yet, so there is no copy in which job 1 could be tested.
  expect((await say(1)).news).toEqual([{ what: 'notGiven' }]);
  await say(0);
  // Things that know nothing of the quest, and jobs that belong to a talk, can't be claimed.
  expect(await touch('stone')).toMatchObject({ passed: false });
  // Job 1 is a talkTo job, which takeStep refuses whatever thing is named.
  expect(await touch('bell', 1)).toMatchObject({ passed: false });
  expect(await touch('bell')).toMatchObject({ passed: true, quest: { myPoints: 1 } });
  // Giving it again, as the next day, keeps what was done.
  expect((await say(0)).quest).toMatchObject({ myPoints: 1 });
  // Three talks at once compete for one reward. Each looks at `rewarded` before it pays, so coins
  // in more than one answer would mean that a step had worked from an outdated copy.
  const ends = await Promise.all([say(1), say(1), say(1)]);
  expect(ends.flatMap(({ news }) => news).filter(({ what }) => what === 'coins')).toHaveLength(1);
  expect([await coins(), (await bag()).length]).toEqual([5, 1]);
  // The ranking is written together with the copy, with the name from the user's record: one point
  // for the bell and one for the talk make 2.
  expect(await documents.get(`company-writ/line/users/${uid}`)).toMatchObject({
    points: 2,
    full_name: 'Ana',
  });

  // Beginning anew replaces the copy but carries `rewarded` over from the old one. Both jobs are
  // done a second time below, and the balance stays at 5.
  const again = { step: 'give', quest: 'line', job: 0, restart: true } as const;
  await inJournal(platform, uid, '', (journal, now) => takeStep(journal, again, now));
  await touch('bell');
  await say(1);
  expect(await coins()).toBe(5);
});

test('a character gives nothing to those whom it turns away, whatever they ask for', async () => {
  // Here the test stands on the character itself, before any question, and not on the gift that is
  // asked for.
  const gated = { ...npc, writTest: { group: 'line', job: 0, onFail: 'Later.' } };
  const ask = () =>
    inJournal(platform, uid, '', (journal, now) => choose(journal, gated, 'questions.2', now));
  expect(await ask()).toMatchObject({ line: 'Later.', news: [] });
  expect(await bag()).toHaveLength(0);
  // Taking the quest on is enough for this gate: job 0 has been given here, but not done.
  await say(0);
  await ask();
  expect(await bag()).toHaveLength(1);
});

test('a guest who signs up goes on where they were, and gets on arrival what was waiting for an account', async () => {
  const guest = `-${people}`;
  const as = (who: string, node: number) =>
    inJournal(platform, who, '', (journal, now) => choose(journal, npc, `questions.${node}`, now));
  await as(guest, 0);
  await inJournal(platform, guest, '', (journal, now) =>
    takeStep(
      journal,
      { step: 'test', quest: 'line', job: 0, room: 'r', item: 'bell', trigger: 'onClick' },
      now,
    ),
  );
  // The quest is finished, but settle leaves `rewarded` unset when it answers with needsAccount,
  // so the reward can still be fetched later.
  expect((await as(guest, 1)).news).toContainEqual({ what: 'needsAccount' });
  await takeOver(platform, guest, uid);
  expect(await documents.get(`user-writs/${guest}/writs/line`)).toBeUndefined();
  const [end] = await arrive(platform, uid, { room: 'r' });
  // The order comes from payUp, which starts with `finished`; settle then adds what the giver
  // hands out.
  expect(end?.news.map(({ what }) => what)).toEqual(['finished', 'coins', 'items']);
  expect(await arrive(platform, uid, { room: 'r' })).toEqual([]);
  expect([await coins(), (await bag()).length]).toEqual([5, 1]);

  // What they have themselves counts, not what a guest did.
  await as(guest, 0);
  // The guest's new copy has all its jobs open. It must not replace the finished one, or the same
  // reward could be earned again.
  await takeOver(platform, guest, uid);
  expect(await documents.get(`user-writs/${uid}/writs/line`)).toMatchObject({ completed: true });
});

test('a company promises no more than it has', async () => {
  // With `company` in the step, the template of `greedy` is taken before the common one of the
  // same name.
  const give = { step: 'give', quest: 'line', job: 0, company: 'greedy' } as const;
  await inJournal(platform, uid, '', (journal, now) => takeStep(journal, give, now));
  await touch('bell');
  const end = await say(1);
  expect(end.news).toContainEqual({ what: 'empty' });
  // Finishing and being paid are separate: the copy is completed although not one coin came.
  expect([end.quest?.completed, await coins()]).toEqual([true, 0]);
});

test('a company that lacks a part of a reward owes all of it, and gives it when it has it', async () => {
  // Two cups are promised and only one is in stock at first, so the first one must stay there
  // until both can be given.
  const reward = { items: [{ recipe: 'cup' }, { recipe: 'cup' }] };
  const quest = { ...(await documents.get('writs/line')), reward };
  await documents.set('company-writs/poor/writs/line', quest as Fields);
  const give = { step: 'give', quest: 'line', job: 0, company: 'poor' } as const;
  await inJournal(platform, uid, '', (journal, now) => takeStep(journal, give, now));
  await touch('bell');
  const cup = { name: 'Cup', recipeId: 'cup', masterpiece: true };
  await documents.set('company-container/poor/itens/1', { ...cup, objectId: '1' });
  expect((await say(1)).news).toContainEqual({ what: 'empty' });
  // Entering a room tries to pay again, and still hands out nothing while one cup is lacking.
  expect([await arrive(platform, uid, { room: 'r' }), await bag()]).toEqual([[], []]);
  await documents.set('company-container/poor/itens/2', { ...cup, objectId: '2' });
  // The first arrival brings both cups; the second finds the quest rewarded and adds none.
  for (const _ of [1, 2]) await arrive(platform, uid, { room: 'r' });
  expect(await bag()).toHaveLength(2);
});

test('a quest that a company wrote under the name of another’s brings nothing from those who gave that one', async () => {
  // There are no jobs to do, so the company is the only thing that decides between the two
  // attempts. The character belongs to `home`.
  const forged = { group: 'old', name: 'Old', jobs: [], company: 'greedy' };
  await documents.set(`user-writs/${uid}/writs/old`, forged);
  await say(4);
  expect(await bag()).toEqual([]);
  await documents.set(`user-writs/${uid}/writs/old`, { ...forged, company: 'home' });
  await say(4);
  expect(await bag()).toHaveLength(1);
});

test('gifts come once, wages once in their time', async () => {
  expect((await say(2)).news).toMatchObject([{ what: 'items' }]);
  expect((await say(2)).news).toEqual([{ what: 'hadIt' }]);
  // The wage has a periodicity of 60 minutes, which is 3,600,000 milliseconds on the clock that
  // choose is given.
  const hour = 60 * 60_000;
  expect((await say(3, 1000)).news).toMatchObject([{ what: 'items', items: [{ quantity: 2 }] }]);
  // Exactly one hour after the first wage is still too early, and the rest is told as 1 minute.
  // One millisecond later, at 1001 + hour, the wage is due.
  expect((await say(3, 1000 + hour)).news).toEqual([{ what: 'wait', minutes: 1 }]);
  expect((await say(3, 1001 + hour)).news).toMatchObject([{ what: 'items' }]);
});

test('a world without a company gives nothing, and who got nothing from a stock gets it when there is some', async () => {
  const ask = (company: string | undefined, node: number) =>
    inJournal(platform, uid, '', (journal, now) =>
      choose(journal, { ...npc, id: 'vera', event: 'den', company } as NpcDialog, `questions.${node}`, now),
    );
  const cup = { id: 'cup', name: 'Cup' };
  await documents.set('eventRecipes/den/recipes/cup', cup);
  // Without a company there is nobody to give, for the single gift as for the wage.
  for (const node of [2, 3]) expect((await ask(undefined, node)).news).toEqual([{ what: 'missing' }]);
  expect((await ask('shop', 3)).news).toEqual([{ what: 'empty' }]);
  // Two pieces are just what one wage takes.
  const stock = { objectId: 'cup', name: 'Cup', recipeId: 'cup', quantity: 2 };
  await documents.set('company-container/shop/itens/cup', stock);
  // The refusal before did not start the hour: the wage comes as soon as there is stock, and only
  // then does the next one have to wait.
  expect((await ask('shop', 3)).news).toMatchObject([{ what: 'items' }]);
  expect((await ask('shop', 3)).news).toMatchObject([{ what: 'wait' }]);
});

test('what an older quest asks for is handed over with the reward, and kept by whoever gets none', async () => {
  const place = `user-writs/${uid}/writs/old`;
  // Two eggs are asked for and the bag holds one at first, so the character answers `unfinished`
  // and the egg stays.
  await documents.set(place, { group: 'old', name: 'Old', jobs: [], itemReq: { id: 'egg', quantity: 2 } });
  const egg = { objectId: 'egg', name: 'Egg', recipeId: 'egg', quantity: 1 };
  await documents.set(`user-container/${uid}/itens/egg`, egg);
  expect((await say(4)).news).toEqual([{ what: 'unfinished' }]);
  await documents.set(`user-container/${uid}/itens/egg`, { ...egg, quantity: 3 });
  // Of three eggs the first talk takes two and gives the cup. The second talk takes nothing, which
  // leaves one egg and one cup.
  for (const _ of [1, 2]) await say(4);
  expect((await bag()).map(({ name, quantity }) => `${quantity} ${name}`).sort()).toEqual(['1 Cup', '1 Egg']);
});

test.each([
  ['nobody has learnt it', undefined, false],
  ['there is too little of it', 29, false],
  ['there is just enough', 30, true],
])(
  'a skill that an older quest asks for counts as it is stored, and stays: %s',
  async (_, value, rewarded) => {
    // An `itemReq` with the id -1 asks for nothing, so the skill alone decides.
    await documents.set(`user-writs/${uid}/writs/old`, {
      group: 'old',
      name: 'Old',
      jobs: [],
      itemReq: { id: -1, quantity: 0 },
      skillReq: { id: 'wood', quantity: 30 },
    });
    const skills = `userSkills/${DEFAULT_WORLD}/users/${uid}`;
    // Another skill with 99 must not stand in for the one that is asked for. Without a value,
    // `wood` is left out of the record altogether.
    const learnt = { garden: { id: 'garden', value: 99 }, ...(value && { wood: { id: 'wood', value } }) };
    await documents.set(skills, learnt);
    const { news } = await say(4);
    expect(news.map(({ what }) => what)).toEqual([rewarded ? 'items' : 'unfinished']);
    // A skill is compared and not used up, so the record is the same afterwards, also where the
    // reward was given.
    expect(await documents.get(skills)).toEqual(learnt);
  },
);

test('two on one quest, who speak with the same character at once, don’t disturb each other', async () => {
  const other = `${uid}-too`;
  await documents.set(`users/${other}`, { uid: other, full_name: 'Rui' });
  const as = (who: string, node: number) =>
    inJournal(platform, who, '', (journal, now) => choose(journal, npc, `questions.${node}`, now));
  await Promise.all([say(0), as(other, 0)]);
  // The bell has to come before the talk for the first user, while the other talks and fetches the
  // gift at the same time without having touched it.
  const [mine, theirs] = await Promise.all([touch('bell').then(() => say(1)), as(other, 1), as(other, 2)]);
  expect(mine.quest).toMatchObject({ completed: true, myPoints: 2 });
  // The talk alone brought the other user one point of two; job 0 is still open.
  expect(theirs.quest).toMatchObject({ completed: false, myPoints: 1 });
  expect([await coins(), (await documents.list(`user-container/${other}/itens`)).size]).toEqual([5, 1]);
});

test('a journey ends where the room is entered', async () => {
  const jobs = [{ id: 0, kind: 'gotoRoom', name: 'Go', nid: 'r' }];
  await documents.set('writs/walk', { group: 'walk', name: 'Walk', jobs });
  // The room itself gives the quest to whoever enters it.
  await documents.set('rooms/start', { id: 'start', writ: { id: 'walk', job: 0 } });
  expect(await arrive(platform, uid, { room: 'start' })).toMatchObject([{ news: [{ what: 'given' }] }]);
  expect(await arrive(platform, uid, { room: 'r' })).toMatchObject([{ quest: { completed: true } }]);
  // The journey is done and has no reward to pay, so entering once more brings no news.
  expect(await arrive(platform, uid, { room: 'r' })).toEqual([]);
  // Or where it is given, by whoever stands there.
  const again = { step: 'give', quest: 'walk', job: 0, restart: true } as const;
  const given = await inJournal(platform, uid, '', (journal, now) => takeStep(journal, again, now));
  // startHere tests the quest just given against the room in which the user stands: `start` is not
  // where the job leads, `r` is.
  expect(await startHere(platform, uid, given, 'start')).toMatchObject({ quest: { completed: false } });
  expect(await startHere(platform, uid, given, 'r')).toMatchObject({ quest: { completed: true } });
});

test('what a race asks for stays with its track, begun anew too', async () => {
  const jobs = [{ id: 0, kind: 'check', name: 'Tyres', check: [{ answer: false }] }];
  await documents.set('writs/crew', { group: 'crew', name: 'Crew', jobs });
  await documents.set('rooms/track', { id: 'track', view: 'RACE', writ: { id: 'crew', job: 0 } });
  expect(await arrive(platform, uid, { room: 'track' })).toMatchObject([{ quest: { race: 'track' } }]);
  const again = { step: 'give', quest: 'crew', job: 0, restart: true } as const;
  // The step says nothing of a race; give takes the track from the copy that it replaces.
  const given = await inJournal(platform, uid, '', (journal, now) => takeStep(journal, again, now));
  expect(given.quest?.race).toBe('track');
});

test('a company’s own words come first; one that only lists a character leaves it everybody’s', async () => {
  const said = { id: 'odete', welcome: 'Oi', questions: [] };
  await documents.set('npcs/odete', said);
  // This record has neither a welcome nor questions, so the common character speaks for `lists`.
  await documents.set('company-npcs/lists/npcs/odete', { id: 'odete', templateAvatar: 'a' });
  await documents.set('company-npcs/speaks/npcs/odete', { ...said, welcome: 'Aloha' });
  const welcomes = ['lists', 'speaks', undefined].map((company) => characterOf(documents, 'odete', company));
  expect((await Promise.all(welcomes)).map(({ welcome }) => welcome)).toEqual(['Oi', 'Aloha', 'Oi']);
});

test('a character takes the wood from whoever brings all of it, and one’s own chair comes of it', async () => {
  const plank = { objectId: 'plank', name: 'Plank', recipeId: 'plank', quantity: 2 };
  // The same recipe three times is one demand for three pieces, which takeAll adds up before it
  // looks into the bag.
  const recipes = Array.from({ length: 3 }, () => ({ recipeId: 'plank' }));
  await documents.set('writs/chair', {
    group: 'chair',
    name: 'Chair',
    jobs: [{ id: 0, kind: 'container', name: 'Wood', recipes }],
    reward: { items: [{ recipe: 'cup' }] },
  });
  const julian = {
    ...npc,
    questions: [
      { id: 1, question: 'Learn', writ: { writ: 'chair', job: 0 } },
      { id: 2, question: 'Here', writTest: { group: 'chair', job: 0, hands: true } },
    ],
  };
  const tell = (node: number) =>
    inJournal(platform, uid, '', (journal, now) => choose(journal, julian, `questions.${node}`, now));
  await tell(0);
  await documents.set(`user-container/${uid}/itens/plank`, plank);
  // Two planks of three are too few, and nothing is taken on account.
  expect(await tell(1)).toMatchObject({ passed: false });
  await documents.set(`user-container/${uid}/itens/plank`, { ...plank, quantity: 4 });
  expect(await tell(1)).toMatchObject({ passed: true, quest: { completed: true } });
  // What is done takes no more wood.
  await tell(1);
  // Four planks less three leave one; the talk after the job was done changed neither the wood nor
  // the cup.
  expect((await bag()).map(({ name, quantity }) => `${quantity} ${name}`).sort()).toEqual([
    '1 Cup',
    '1 Plank',
  ]);
});
