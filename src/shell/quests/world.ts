/*
 * Turns two kinds of message from the world into quest steps for the server. `itemWrit` comes with
 * the thing that was used, if there is one, and `writ` names the quest in one of three fields.
 * Both handlers read quest and job with `readStep`, do nothing when no quest is named, and fall
 * back to job 0.
 */
import type { FromWorldMessage } from '../../bridge/messages';
import { handle, once } from '../host/core/dispatcher';
import type { Host } from '../host/core/host';
import { questStep, readStep } from '../host/quests/steps';

const STEPS = ['give', 'associate', 'test'] as const;

// Presses count as the same one when thing, kind, quest and job all agree.
handle(
  'itemWrit',
  once(takeThingsStep, ({ param: { entity, kind, writ, job } }) => [entity?.id, kind, writ, job].join()),
);

/** What a thing in the room does for the quest, the server reads in the thing itself. */
async function takeThingsStep({ param }: FromWorldMessage<'itemWrit'>, host: Host): Promise<void> {
  const step = STEPS.find((known) => known === param['kind']);
  const named = readStep(param);
  if (!step || !named) return;
  const item = param.entity?.id;
  // Item and room go together or not at all.
  await questStep(host, {
    step,
    quest: named.quest,
    job: named.job ?? 0,
    trigger: param.triggerKind,
    ...(item && host.state.room && { item, room: host.state.room.id }),
  });
}

handle('writ', async ({ param }, host) => {
  const { type, writ, writAssociation, writTest } = param;
  const step = type === 'writ' ? 'give' : type === 'association' ? 'associate' : 'test';
  // The type decides which field is read, even if others are filled as well.
  const what = { give: writ, associate: writAssociation, test: writTest }[step];
  const named = readStep(what);
  if (!named) return;
  // One entry of a checklist may be meant.
  const { jobIdx, idx } = (what ?? {}) as { jobIdx?: number; idx?: number };
  // An index of 0 is a real entry, hence `??` and the comparison with undefined below.
  const check = jobIdx ?? idx;
  await questStep(host, {
    step,
    quest: named.quest,
    job: named.job ?? 0,
    ...(check !== undefined && { check }),
  });
});
