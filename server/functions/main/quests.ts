import { documents } from '../../../src/catalogue';
import { saidIn } from '../../../src/model/npc-dialog';
import type { QuestDocument } from '../../../src/model/quests/records';
import { testJob } from '../../../src/model/quests/engine';
import { arrive } from '../../quests/arrival';
import { characterOf } from '../../quests/character';
import { choose } from '../../quests/choice';
import { none } from '../../quests/journal';
import { obstaclesOf } from '../../quests/obstacles';
import { inJournal, takeStep } from '../../quests/steps';
import { defineFunction } from '../registry';

defineFunction('npcChoice', async ({ npc: id, node, company, language = 'pt' }, { platform, signedIn }) => {
  const { uid } = signedIn('guests too');
  const npc = await characterOf(platform.documents, id, company);
  return inJournal(platform, uid, npc.name ?? id, async (journal, now) => {
    const news = await choose(journal, npc, node, now);
    return news.line ? { ...news, line: saidIn(npc.wording, language, news.line) } : news;
  });
});

defineFunction('questStep', (question, { platform, signedIn }) =>
  inJournal(platform, signedIn('guests too').uid, question.quest, (journal, now) =>
    takeStep(journal, question, now),
  ),
);

defineFunction('questArrival', (place, { platform, signedIn }) =>
  arrive(platform, signedIn('guests too').uid, place),
);

defineFunction('questTicks', ({ quest, job, ticks, done }, { platform, signedIn }) =>
  inJournal(platform, signedIn('guests too').uid, quest, async (journal, now) => {
    const copy = structuredClone(await journal.copyOf(quest));
    const entries = copy?.jobs[job]?.check;
    if (!copy || !entries) return none({ what: 'notGiven' });
    for (const [at, entry] of entries.entries()) entry.check = ticks[at] ?? false;
    return journal.settle(done ? testJob(copy, job, { now }) : { ...none(), quest: copy });
  }),
);

defineFunction('questObstacles', async ({ quest }, { platform, read, signedIn }) => {
  const copy = await read(documents.userQuests(signedIn('guests too').uid).at(quest));
  return copy ? obstaclesOf(platform.documents, copy as QuestDocument) : [];
});
