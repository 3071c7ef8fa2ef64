/*
 * Brings talks with characters and work on quests into the caller's journal, for guests as well as
 * accounts. What changes a quest runs as a callback inside `inJournal`, which is also told whether
 * the caller is in the world. After a choice or a step, `startHere` gets the news if they are.
 * `npcSettled` and `questObstacles` just read the caller's quest copies, and `keepGuestQuests`
 * carries a guest's progress over to an account.
 */
import { documents, isId } from '../../../src/catalogue';
import { idText } from '../../../src/model/ids';
import { copyOf } from '../../../src/model/merge';
import { questsIn, saidIn, settledIn } from '../../../src/model/npc-dialog';
import type { QuestDocument } from '../../../src/model/quests/records';
import { testJob } from '../../../src/model/quests/engine';
import { arrive, startHere } from '../../quests/arrival';
import { characterOf } from '../../quests/character';
import { choose, GIFT, isAmong } from '../../quests/choice';
import { none, type Journal } from '../../quests/journal';
import { obstaclesOf } from '../../quests/obstacles';
import { takeOver } from '../../quests/take-over';
import { inJournal, takeStep } from '../../quests/steps';
import { isThere } from '../../attendance';
import { settle } from '../../wealth';
import { keepTalks } from '../guest-talks';
import { defineFunction, type Call } from '../registry';
import { handKeysOver } from './things/keys';

/**
 * Whether the caller is in the world: in the room that the page names, where they may just be coming in, or else in the last
 * one they went to.
 */
async function isHere({ platform, read, signedIn }: Call, room?: string): Promise<boolean> {
  const { uid } = signedIn('guests too');
  if (room) return isThere(platform, uid, room);
  // The 0 is passed for the remembered room alone; a room that the page names gets the default of
  // `isThere`.
  return isThere(platform, uid, idText((await read(documents.users().at(uid)))?.room), 0);
}

defineFunction('npcChoice', async ({ npc: id, node, company, language = 'pt', room, request }, call) => {
  const { platform, signedIn } = call;
  const { uid } = signedIn('guests too');
  const npc = await characterOf(platform.documents, id, company);
  const talk = async (journal: Journal, now: number) => {
    const news = await choose(journal, npc, node, now);
    // The line is put into the caller's language on its way out; news without a line passes
    // through as it is.
    return news.line ? { ...news, line: saidIn(npc.wording, language, news.line) } : news;
  };
  const here = await isHere(call, room);
  const news = await inJournal(platform, uid, npc.name ?? id, talk, { isHere: here, request });
  return here ? startHere(platform, uid, news, room) : news;
});

defineFunction('npcSettled', async ({ npc: id, company }, { platform, read, signedIn }) => {
  const { uid } = signedIn('guests too');
  const npc = await characterOf(platform.documents, id, company);
  const quests = new Map<string, QuestDocument>();
  // Groups that fail `isId` are dropped before a document path is made from them.
  for (const group of questsIn(npc).filter(isId)) {
    const copy = await read(documents.userQuests(uid).at(group));
    if (copy) quests.set(group, copy as QuestDocument);
  }
  // Gifts are looked up apart from the quests, in the character's record of rewards for this
  // caller.
  return settledIn(npc, quests, isAmong(await read(documents.npcRewards(npc.id).at(uid)), GIFT));
});

defineFunction('questStep', async (question, call) => {
  // Settled once, before the journal opens. Only a step that names a room can be turned away with
  // `away`; one without a room goes on to `takeStep` even if the caller isn't here.
  const here = await isHere(call, question.room);
  // What a thing says of a quest, it says to those who stand before it.
  const take = async (journal: Journal, now: number) =>
    question.room && !here ? none({ what: 'away' }) : takeStep(journal, question, now);
  const { uid } = call.signedIn('guests too');
  const { quest, request } = question;
  const news = await inJournal(call.platform, uid, quest, take, { isHere: here, request });
  return here ? startHere(call.platform, uid, news, question.room) : news;
});

defineFunction('questArrival', async (place, { platform, signedIn }) => {
  const { uid } = signedIn('guests too');
  // Somebody who isn't in the room gets an empty list and no error.
  return (await isThere(platform, uid, place.room)) ? arrive(platform, uid, place) : [];
});

defineFunction('keepGuestQuests', async ({ guest: token, talkedTo = [] }, { platform, signedIn }) => {
  const { uid } = signedIn();
  // The guest's token is read as if it had come in a request's header, so the old uid comes from
  // the token and not from the caller's word.
  const before = await platform.accounts.callerOf({ headers: { authorization: `Bearer ${token}` } });
  // A token that names nobody, or an account, ends the call quietly: only a guest's things are
  // taken over.
  if (!before?.guest) return;
  // Quests, keys and talks move one after another, not in one deal; if one fails, those after it
  // don't run.
  await takeOver(platform, before.uid, uid);
  await settle(platform.documents, { by: uid, reason: 'gift' }, (deal) =>
    handKeysOver(deal, before.uid, uid),
  );
  await keepTalks(platform, { guest: before.uid, uid, talkedTo });
});

defineFunction('questTicks', async ({ quest, job, ticks, done, request }, call) => {
  const tick = async (journal: Journal, now: number) => {
    const copy = copyOf(await journal.copyOf(quest));
    const entries = copy?.jobs[job]?.check;
    if (!copy || !entries) return none({ what: 'notGiven' });
    // Compared as booleans, so a missing tick counts as false. With the first entry checked, the
    // second not, and ticks of `[false]`, the first is cleared and the second isn't touched.
    for (const [at, entry] of entries.entries())
      if (Boolean(entry.check) !== Boolean(ticks[at])) entry.check = ticks[at];
    // Ticks are kept either way; the job is put to the test only when the caller says `done`.
    return journal.settle(done ? testJob(copy, job, { now }) : { ...none(), quest: copy });
  };
  const { uid } = call.signedIn('guests too');
  // No room is named here, so presence goes by the last one the caller went to.
  return inJournal(call.platform, uid, quest, tick, { isHere: await isHere(call), request });
});

defineFunction('questObstacles', async ({ quest }, { platform, read, signedIn }) => {
  const copy = await read(documents.userQuests(signedIn('guests too').uid).at(quest));
  return copy ? obstaclesOf(platform.documents, copy as QuestDocument) : [];
});
