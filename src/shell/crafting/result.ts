/*
 * Puts the outcome of crafting or harvesting into words, as a toast for a gift and as a dialog for
 * work. tellResult takes the first case that fits, in the order rests, missing, needs, made,
 * failure, so a result with several of them tells just one. lesson adds what was learnt and gives
 * an empty string when there is nothing, which tellGift and tellResult filter out before joining
 * the lines.
 */
import type { Crafted } from '../../catalogue';
import { DAY } from '../../model/crafting';
import { saidIn } from '../../model/npc-dialog';
import type { RecipeBean } from '../../model/recipe';
import { timeNow } from '../../model/time-now';
import type { Host } from '../host/core/host';
import type { Page } from '../services/page';
import { pageLanguage } from '../host/quests/tell';
import './crafting.texts';

type Teller = Pick<Page, 'dialogs' | 'text'>;

/** What a lesson is called. */
export const lesson = ({ learnt }: Crafted, { text }: Pick<Page, 'text'>): string =>
  learnt ? `${text('CRAFT_LEARNT')} ${learnt.name} ${level(learnt.before)} → ${level(learnt.now)}` : '';

/**
 * Keeps one decimal, so small gains show: 3 is written as 3.0 and 3.14 as 3.1, with the language's
 * own separator.
 */
const level = (value: number): string =>
  value.toLocaleString(pageLanguage(), { minimumFractionDigits: 1, maximumFractionDigits: 1 });

/** Says what came by itself, without standing in the way of what the user is doing. */
export function tellGift({ name }: Pick<RecipeBean, 'name'>, result: Crafted, host: Host): void {
  const lines = [`${result.made} × ${name}.`, host.text('CRAFT_IN_BAG'), lesson(result, host)];
  host.toasts.show(lines.filter(Boolean).join(' '), 'gift');
}

/** Says what came of work at a thing in the room. */
export async function tellResult(
  { name, thumbnail, wording }: Pick<RecipeBean, 'name' | 'thumbnail' | 'wording'>,
  result: Crafted,
  host: Teller,
): Promise<void> {
  const { dialogs, text } = host;
  // needs is compared with undefined further down, so a level of 0 is still told.
  const { made, missing, needs, rests } = result;
  const say = (title: string, words: string, picture?: string) =>
    dialogs.ask({ title, text: words, ...(picture && { picture: { src: picture } }), confirm: text('OK') });
  if (rests) {
    const until = new Date(rests.until);
    // Compares calendar days, not hours: at 23:00 a rest until 01:00 is tomorrow.
    const isIn = (days: number) => new Date(timeNow() + days * DAY).toDateString() === until.toDateString();
    const when = isIn(0) ? 'HARVEST_DONE_TEXT' : isIn(1) ? 'HARVEST_TOMORROW' : 'HARVEST_LATER';
    // False spreads to nothing, so today and tomorrow show the time alone.
    const day = when === 'HARVEST_LATER' && ({ day: 'numeric', month: 'long' } as const);
    const time = until.toLocaleString(pageLanguage(), { ...day, hour: 'numeric', minute: '2-digit' });
    await say(text('HARVEST_DONE'), `${text(when)} ${time}.`);
  } else if (missing) {
    // Held against wanted, as in 'Wood (2/5)'.
    const lines = missing.map(
      (one) => `${saidIn(wording, pageLanguage(), one.name)} (${one.held}/${one.quantity})`,
    );
    await say(text('CRAFT_LACKS'), [`${text('CRAFT_TAKES')}:`, ...lines].join('\n'), thumbnail);
  } else if (needs !== undefined) await say(name, `${text('CRAFT_NEEDS')} ${needs}.`, thumbnail);
  else if (made) {
    const lines = [`${made} × ${name}`, text('CRAFT_IN_BAG'), lesson(result, host)];
    await say(text('CRAFT_MADE'), lines.filter(Boolean).join('\n'), thumbnail);
  } else {
    const lines = [text('CRAFT_FAILED_TEXT'), lesson(result, host)];
    await say(text('CRAFT_FAILED'), lines.filter(Boolean).join('\n'), thumbnail);
  }
}
