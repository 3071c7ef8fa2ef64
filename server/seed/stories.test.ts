/*
 * Plays the demo world's quests through with a made-up visitor and checks that its sentences exist
 * in three languages. `Wanderer` enters rooms, talks, makes things and answers lists by way of the
 * real quest functions, on documents kept by `documentsAlone`. Its steps go through one journal
 * call each, with a clock that moves on by an hour, and it throws away the first of everything it
 * is given. The long test repeats such rounds until no quest is open, then starts them all again.
 */
import { expect, test } from 'vitest';
import { documents as places, ofToday } from '../../src/catalogue';
import type { ItemDocument } from '../../src/model/item';
import type { NpcDialog } from '../../src/model/npc';
import { Conversation, manners, settledIn, type Choice } from '../../src/model/npc-dialog';
import { DEFAULT_WORLD } from '../../src/model/platform';
import { testJob } from '../../src/model/quests/engine';
import type { QuestNews } from '../../src/model/quests/news';
import type { QuestDocument } from '../../src/model/quests/records';
import { readableTexts, type Wording } from '../../src/model/texts/wording';
import type { Fields } from '../contracts';
import { arrive } from '../quests/arrival';
import { choose, GIFT, isAmong } from '../quests/choice';
import { Giver } from '../quests/giver';
import type { Journal } from '../quests/journal';
import { inJournal, takeStep } from '../quests/steps';
import { documentsAlone } from '../quests/testing/documents-alone';
import { createSeed } from '.';

const seed = createSeed(Date.UTC(2024, 2, 6, 12));
/**
 * Filters and converts in one pass: a path that does not match adds nothing, a matching one adds
 * its record after `ofToday`.
 */
const under = <T>(pattern: RegExp) =>
  [...seed.documents].flatMap(([path, record]) =>
    pattern.test(path) ? [[path, ofToday(path, record) as T] as const] : [],
  );

test('what characters, quests and rooms say in whole sentences, they say in three languages', () => {
  const untold = under<{ wording?: Wording[] }>(
    /^(npcs|writs|rooms|eventRecipes\/\w+\/recipes)\/[^/]+$/,
  ).flatMap(([path, record]) => {
    // A wording counts only when all three languages are filled in. If one is missing, none of its
    // texts is known, and the sentence shows up in the result.
    const known = new Set(record.wording?.flatMap(({ pt, es, en }) => (pt && es && en ? [pt, es, en] : [])));
    // A whole sentence here is a text with a space somewhere before its closing mark: "Preciso de
    // ajuda." is checked, "Café" and "Olá!" are not. The `s` flag lets it run over line breaks.
    const said = readableTexts(record).filter((text) => /\s.*[.?!…]$/s.test(text) && !known.has(text));
    return said.map((text) => [path, text]);
  });
  expect(untold).toEqual([]);
});

const platform = documentsAlone('stories');
const { documents } = platform;

const HOUR = 60 * 60_000;
/**
 * Upper limit of turns in one conversation, which ends talks that lead round in circles.
 */
const CHOICES = 40;

/** Goes everywhere, says and clicks whatever there is, and loses the first of all that is given to them. */
class Wanderer {
  /**
   * Names already thrown away once. A second gift of the same name is kept, otherwise no quest
   * that needs it could be finished.
   */
  private readonly lost = new Set<string>();
  private hours = 0;

  constructor(private readonly uid: string) {}

  async quests(): Promise<Map<string, QuestDocument>> {
    return (await documents.list(places.userQuests(this.uid).path)) as Map<string, unknown> as Map<
      string,
      QuestDocument
    >;
  }

  /**
   * Arrives first, then works through the click actions one after another, since each may change
   * what the next one finds. Other kinds of action are ignored.
   */
  async visit(room: string): Promise<void> {
    await arrive(platform, this.uid, { room });
    for (const [, item] of under<ItemDocument>(new RegExp(`^roomObjects/${room}/itens/`)))
      for (const { kind, param } of item.triggers?.onClick ?? []) {
        if (kind === 'npcTalk') await this.talkWith(String(param['npcId']));
        if (kind === 'recipe')
          await this.step(async ({ deal }) => {
            await (await Giver.of(deal, { event: DEFAULT_WORLD })).made(this.uid, String(param['recipe']));
          });
        if (kind === 'writAction') {
          const [quest, job] = [String(param['writ']), Number(param['job'])];
          const step = { step: 'test', quest, job, room, item: item.objectId!, trigger: 'onClick' } as const;
          await this.step((journal, now) => takeStep(journal, step, now));
        }
      }
  }

  /** The right answers to every list. */
  async tick(): Promise<void> {
    for (const { group, jobs } of (await this.quests()).values())
      for (const { id, kind, completed } of jobs)
        if (kind === 'check' && !completed)
          await this.step(async (journal, now) => {
            // Fetches the journal's copy inside the step instead of using the list read at the
            // start, because earlier steps may have changed the quest. Every answer is set to the
            // right one before the job is tested.
            const copy = (await journal.copyOf(group))!;
            for (const entry of copy.jobs[id]!.check!) entry.check = entry.answer;
            return journal.settle(testJob(copy, id, { now }));
          });
  }

  async beginAgain(quest: string): Promise<void> {
    await this.step((journal, now) => takeStep(journal, { step: 'give', quest, job: 0, restart: true }, now));
  }

  private async talkWith(id: string): Promise<void> {
    const npc = (await documents.get(places.npcs().at(id).path)) as unknown as NpcDialog;
    // A function and not a value: quests and gifts change during the talk, so both are read afresh
    // whenever the conversation asks.
    const settled = async () =>
      settledIn(npc, await this.quests(), isAmong(await documents.get(this.given(id)), GIFT));
    const conversation = new Conversation(npc, manners.dialog, {
      settled,
      go: () => undefined,
      // Each choice with effects is a step of its own. Without a line to say in return it answers
      // `true`.
      effects: async (node) =>
        (await this.step((journal, now) => choose(journal, npc, node, now))).line ?? true,
    });
    await conversation.lookBack();
    const times = new Map<string, number>();
    const said = ({ at }: Choice) => times.get(at) ?? 0;
    for (let turn = 0; turn < CHOICES && npc.questions.length; turn++) {
      const { line, choices } = conversation.talk;
      // Takes the choice made least often so far. The sort is stable, so equals keep their order:
      // with counts 1, 0, 0 the second is taken, and over the turns every branch on offer gets its
      // go.
      const [next] = [...choices].sort((a, b) => said(a) - said(b));
      // Fails with the character's id when there is no line to read or nothing to choose;
      // `expect.anything()` does not accept `undefined`, so `next!` holds below.
      expect([id, line, next]).toEqual([id, expect.stringMatching(/./), expect.anything()]);
      times.set(next!.at, said(next!) + 1);
      await conversation.choose(next!);
    }
  }

  private given(npc: string): string {
    return places.npcRewards(npc).at(this.uid).path;
  }

  /** An hour later than the one before. */
  private async step<T>(work: (journal: Journal, now: number) => Promise<T>): Promise<T> {
    // The hours add up over the wanderer's whole life: the first step happens one hour from now,
    // the second two. Waiting times in quests can thus pass without the test waiting.
    const done = await inJournal(platform, this.uid, '', (journal, now) =>
      work(journal, now + HOUR * ++this.hours),
    );
    // The result may be something other than quest news, or nothing, hence the cast and the empty
    // list. Losing happens after the journal is done, when the items can be found in the bag.
    for (const happening of (done as QuestNews | undefined)?.news ?? [])
      if (happening.what === 'items')
        for (const { name } of happening.items) if (!this.lost.has(name)) await this.lose(name);
    return done;
  }

  private async lose(name: string): Promise<void> {
    // Marks the name before removing, then takes out every thing in the bag that bears it, not
    // just one.
    this.lost.add(name);
    const bag = places.bag(this.uid).path;
    for (const [id, thing] of await documents.list(bag))
      if (thing['name'] === name) await documents.remove(`${bag}/${id}`);
  }
}

test('every quest can be finished, and again, by who loses what they are given; everybody has something to say afterwards', async () => {
  // The platform starts out with the seed's records as stored, and the visitor is added as a user
  // afterwards.
  await Promise.all([...seed.documents].map(([path, record]) => documents.set(path, record)));
  const uid = 'wanderer';
  await documents.set(places.users().at(uid).path, { uid, full_name: 'Ana' } as Fields);
  const ana = new Wanderer(uid);
  const rooms = under<{ id: string }>(/^rooms\//).map(([, { id }]) => id);
  // Lists the quests not completed yet. One the visitor never received is missing from `mine` and
  // so counts as open.
  const open = async () => {
    const mine = await ana.quests();
    return under<QuestDocument>(/^writs\//).flatMap(([, { group }]) =>
      mine.get(group)?.completed ? [] : group,
    );
  };
  const wander = async () => {
    for (const room of rooms) await ana.visit(room);
    await ana.tick();
  };
  for (const _ of ['once', 'again']) {
    // Does nothing the first time, when the visitor has no quests; the second time it restarts
    // each one.
    for (const quest of (await ana.quests()).keys()) await ana.beginAgain(quest);
    // Walks at least one round and at most four, stopping early once nothing is open. Several may
    // be needed, because a room visited late can give what an earlier one asks for.
    for (let rounds = 0; rounds < 4 && (!rounds || (await open()).length); rounds++) await wander();
    expect(await open()).toEqual([]);
  }
  // One more round with everything finished: the check inside `talkWith` then proves that
  // characters still have a line and a choice.
  await wander();
});
