/*
 * Turns the server's answer about a quest into toasts, dialogs, screens and messages to the world
 * page. `tellNews` puts the quest into the page's language and passes the happenings to `tell` one
 * after another, holding back the celebration and the offer of an account until the end. Jobs that
 * are given or done then run their own triggers. The only thing remembered between calls is a flag
 * in the device's storage that an account has been offered.
 */
import { deviceStorage } from '../../../backend/storage';
import { isGuest } from '../../../model/ids';
import { inLanguage, saidIn } from '../../../model/npc-dialog';
import type { GivenItem, Happening, QuestNews } from '../../../model/quests/news';
import type { JobTrigger, QuestDocument } from '../../../model/quests/records';
import { safeUrl } from '../../../model/safe-url';
import { languageOf } from '../../../model/user';
import { ACCOUNT_OFFERED, offerAccount } from '../../services/offer-account';
import type { Page } from '../../services/page';
import { zintels } from '../../texts/zintels';
import type { Host } from '../core/host';
import { showPage } from '../handlers/screens';
import './quests.texts';

/** A page on which quests are told. Where a world is open, it shows its part. */
export type TellHost = Pick<Page, 'backend' | 'dialogs' | 'open' | 'state' | 'text' | 'toasts'> &
  Partial<Pick<Host, 'wallets' | 'world'>>;

/** The language that the page speaks. */
export const pageLanguage = () => languageOf(document.documentElement.lang);

/** Puts values into a text: `{name}`. */
export const fill = (text: string, values: Record<string, string | number>): string =>
  text.replace(/\{(\w+)\}/g, (_, name: string) => String(values[name] ?? ''));

/** When a gift is there again, in minutes or hours. */
export const waitFor = (minutes: number, text: Host['text']): string =>
  fill(text('NPC_WAIT_TEXT'), {
    time: minutes < 90 ? `${minutes}\u00a0min` : `${Math.ceil(minutes / 60)}\u00a0h`,
  });

/**
 * Tells the user what came of a choice or a deed. A quest that is finished is celebrated after the rest, and not `before`
 * what the user is still reading; what accounts are good for comes last.
 */
export async function tellNews(
  host: TellHost,
  { quest, news }: QuestNews,
  before?: Promise<unknown>,
): Promise<void> {
  const mine = quest && inLanguage(quest, pageLanguage());
  // Worked out before the loop, because gifts are toasted only while the quest goes on. With coins
  // and `finished` in one answer, the coins are named in the celebration instead.
  const finished = news.some(({ what }) => what === 'finished');
  const needsAccount = news.some(({ what }) => what === 'needsAccount');
  // Each happening is awaited, so one dialog is closed before the next opens, and an error ends
  // the telling.
  for (const happening of news)
    if (happening.what !== 'needsAccount') await tell(host, happening, mine, finished);
  if (finished && mine) {
    await before;
    await celebrate(host, mine, news);
  }
  // One offer at most: a reward that is waiting takes precedence over the general hint.
  if (needsAccount) await offerReward(host);
  else if (news.some(({ what }) => what === 'done' || what === 'finished')) await keepSuccess(host);
}

/** Whoever has done something for the first time has something to keep: now a guest hears of accounts, once. */
async function keepSuccess(host: TellHost): Promise<void> {
  if (!isGuest(host.state.instagramUser?.uid) || deviceStorage.getItem(ACCOUNT_OFFERED)) return;
  // Set before the dialog is awaited, so that news arriving while it is open does not offer an
  // account again.
  deviceStorage.setItem(ACCOUNT_OFFERED, 'true');
  await offerAccount(host, 'QUEST_KEEP', 'QUEST_KEEP_TITLE');
}

/** A guest has no wallet that could take it. */
async function offerReward(host: TellHost): Promise<void> {
  // The flag is set but not asked: this offer can come back with each such reward, while
  // `keepSuccess` stays silent from now on.
  deviceStorage.setItem(ACCOUNT_OFFERED, 'true');
  await offerAccount(host, 'QUEST_ACCOUNT', 'QUEST_ACCOUNT_TITLE');
}

async function tell(
  host: TellHost,
  happening: Exclude<Happening, { what: 'needsAccount' }>,
  quest: QuestDocument | undefined,
  finished: boolean,
): Promise<void> {
  const { dialogs, text, toasts } = host;
  switch (happening.what) {
    case 'given': {
      const job = quest?.jobs[happening.job];
      // With one job completed and the second now given, the toast says next step and names the
      // job. With none completed it says new quest and names the quest.
      const heading = quest?.jobs.some(({ completed }) => completed) ? 'QUEST_NEXT' : 'QUEST_NEW';
      toasts.show(`${text(heading)}: ${heading === 'QUEST_NEW' ? quest?.name : job?.name}`, 'quest');
      return runTriggers(host, quest, happening.job, 'onGive');
    }
    case 'done': {
      const job = quest?.jobs[happening.job];
      toasts.show(`${text('QUEST_DONE')}: ${job?.name ?? ''}`, 'check');
      // Awaited before the triggers, so the user has read this before a teleport moves them.
      if (job?.onSuccess) await dialogs.ask({ title: job.name, text: job.onSuccess });
      return runTriggers(host, quest, happening.job, 'onDone');
    }
    case 'part': {
      const { job, done, of } = happening;
      toasts.show(`${quest?.jobs[job]?.name ?? ''}: ${done}/${of}`, 'quest');
      return;
    }
    case 'coins':
    case 'items':
      // Not awaited: a slow or failing wallet holds up neither the toast nor the rest of the news.
      if (happening.what === 'coins')
        host.wallets?.refresh().catch((error: unknown) => console.warn('The balance is not known.', error));
      if (!finished) toasts.show(`${text('QUEST_GOT')}: ${giftIn(happening)}`, 'gift');
      return;
    case 'comment':
      return comment(host, happening, quest);
    case 'ticks': {
      const job = quest?.jobs[happening.job];
      const count = job?.maxCheck ?? 0;
      const fault = typeof job?.onFail === 'string' ? job.onFail : fill(text('QUEST_TICKS_TEXT'), { count });
      await dialogs.ask({ title: text('QUEST_TICKS'), text: fault });
      if (host.open.knows('questLog')) await host.open.open('questLog');
      return;
    }
    case 'wrong':
      await dialogs.ask({ title: quest?.jobs[happening.job]?.name, text: text('QUEST_WRONG') });
      return;
    case 'page': {
      const uid = host.state.instagramUser?.uid ?? '';
      // Only the first `{uid}` is replaced. Encoding also turns `$` into `%24`, which `replace`
      // would otherwise read as a pattern of its own. Without a usable address the quest log
      // opens, where the page has one.
      const url = safeUrl(happening.url?.replace('{uid}', encodeURIComponent(uid)));
      if (url) await showPage(host, url, quest?.jobs[happening.job]?.name);
      else if (host.open.knows('questLog')) await host.open.open('questLog');
      return;
    }
    case 'wait': {
      // Below 90 minutes the wait is told in minutes, from there in hours rounded up: 89 stays 89
      // min, 90 becomes 2 h.
      await dialogs.ask({ title: text('NPC_WAIT'), text: waitFor(happening.minutes, text) });
      return;
    }
    case 'finished':
      return;
    case 'unfinished':
      await dialogs.ask({
        title: text('QUEST_UNFINISHED'),
        text: fill(text('QUEST_UNFINISHED_TEXT'), { name: quest?.name ?? '' }),
      });
      return;
    // What is left are the kinds listed in `REFUSALS`. Under strict typing, a new kind with
    // neither a case nor an entry there does not compile.
    default: {
      const [title, words] = REFUSALS[happening.what];
      await dialogs.ask({ ...(title && { title: text(title) }), text: text(words) });
    }
  }
}

/**
 * Title and words for each refusal, by the happening's `what`; without a title the dialog gets
 * none. `as const` keeps the keys as literals instead of widening them to strings.
 */
export const REFUSALS = {
  hadIt: ['NPC_HAD_IT', 'NPC_HAD_IT_TEXT'],
  answered: ['QUEST_ANSWERED', 'QUEST_ANSWERED_TEXT'],
  notGiven: [undefined, 'QUEST_NOT_GIVEN'],
  missing: [undefined, 'QUEST_MISSING'],
  empty: [undefined, 'QUEST_EMPTY'],
  away: [undefined, 'QUEST_AWAY'],
} as const;

function itemIn({ name, quantity, wording }: GivenItem): string {
  const said = saidIn(wording, pageLanguage(), name);
  return quantity > 1 ? `${quantity} × ${said}` : said;
}

function giftIn(gift: Extract<Happening, { what: 'coins' | 'items' }>): string {
  if (gift.what === 'items') return gift.items.map(itemIn).join(', ');
  return zintels(gift.amount, pageLanguage());
}

async function celebrate(host: TellHost, quest: QuestDocument, news: readonly Happening[]): Promise<void> {
  const { dialogs, text } = host;
  const gifts = news.filter((one) => one.what === 'coins' || one.what === 'items');
  // The first item among all gifts lends its picture. If it has no thumbnail there is none, even
  // when a later item has one.
  const [picture] = gifts.flatMap((gift) => (gift.what === 'items' ? gift.items : []));
  const lines = [
    fill(text('QUEST_FINISHED_TEXT'), { name: quest.name }),
    ...(gifts.length ? [`${text('QUEST_GOT')}: ${gifts.map(giftIn).join(', ')}.`] : []),
  ];
  await dialogs.ask({
    title: text('QUEST_FINISHED'),
    text: lines.join('\n'),
    ...(picture?.thumbnail && { picture: { src: picture.thumbnail } }),
  });
}

async function comment(
  { dialogs, state, world }: TellHost,
  { text, right, points, video, url }: Extract<Happening, { what: 'comment' }>,
  quest: QuestDocument | undefined,
): Promise<void> {
  const film = safeUrl(video);
  const link = safeUrl(url);
  await dialogs.ask({
    title: quest?.name,
    text: saidIn(quest?.wording, pageLanguage(), text),
    ...(film && { film }),
    ...(link && { footer: { text: link, link } }),
    locked: true,
  });
  const uid = state.instagramUser?.uid ?? '';
  // Sent only after the dialog has closed, so the world page hears of the result once the user has
  // read the comment.
  world?.send('writResult', { params: { uid, success: right, points } });
}

/** Tells the world page, and does what the job itself has to show or where it takes the user. */
async function runTriggers(
  host: TellHost,
  quest: QuestDocument | undefined,
  at: number,
  when: 'onGive' | 'onDone',
): Promise<void> {
  const job = quest?.jobs[at];
  // A job without triggers is not reported to the world page either.
  if (!job?.triggers) return;
  host.world?.send('jobTriggers', { params: { job, ...(when === 'onGive' && { kind: 'giver' as const }) } });
  for (const trigger of job.triggers[when] ?? []) await runTrigger(host, job.name, trigger);
}

/** Flat rooms have no place for a panel: there a dialog says it. */
export async function runTrigger(
  { dialogs, state, world }: TellHost,
  title: string,
  { kind, text = '', image, video, x = 0, y = 0, z = 0 }: JobTrigger,
): Promise<void> {
  const uid = state.instagramUser?.uid ?? '';
  // Coordinates that the trigger leaves out count as 0.
  if (kind === 'teleport')
    world?.send('updateUserStatus', { params: { uid, state: 'stop', location: { x, y, z } } });
  else if (kind === 'text' && state.room?.background2d?.length)
    await dialogs.ask({ title, text, confirm: 'OK', locked: true });
  else if (kind === 'text') world?.send('openPanel', { space: 0, param: { text, image, video, space: 0 } });
}
