import { actionKind, type ItemAction, type TriggerName } from '../../model/actions';
import type { Client } from '../client/client';
import type { End } from '../client/part';
import type { Triggerable } from './registry';
import { storedList } from './stored-list';
import { doTimeTrigger } from './trigger';

const MEDIA = new Set<string | undefined>(['audioShow', 'videoShow']);

/**
 * Milliseconds into a film or sound at which an action is due: that of its own list, or the film around the user. 0 for
 * those that don't wait.
 */
export function momentOf(
  action: ItemAction,
  list: readonly ItemAction[],
  { film }: Pick<Triggerable, 'film'> = {},
): number {
  const moment = Number(action.param?.startParam) || 0;
  return moment > 0 && (film || list.some(({ kind }) => MEDIA.has(actionKind(kind)))) ? moment : 0;
}

/**
 * The actions of a list that wait for moments of the film or sound that it has begun have them when it gets there. What
 * comes `from` then on has not been missed.
 */
export function keepTime(
  media: HTMLMediaElement,
  { client, target, trigger }: { client: Client; target: Triggerable; trigger: TriggerName },
  from = media.currentTime * 1000,
): End {
  const list = storedList(target.triggers, trigger);
  const moments = new Set(list.map((action) => momentOf(action, list, target)).filter(Boolean));
  // Whoever comes into the middle of a film has missed what was before.
  let before = from || -1;
  const tick = () => {
    // On slow machines a film is ahead of the things that come with it: they have their moment as soon as they stand.
    if (!client.things.areShown) return;
    const now = media.currentTime * 1000;
    // Wound back, or begun again.
    if (now < before) before = -1;
    for (const moment of moments)
      if (moment > before && moment <= now) doTimeTrigger(client, target, trigger, moment / 1000, true);
    before = now;
  };
  media.addEventListener('timeupdate', tick);
  return () => media.removeEventListener('timeupdate', tick);
}

/** The same for films that the page around the world plays: they begin at once, as far as one knows. */
export function guessTime({ client, target, trigger }: Parameters<typeof keepTime>[1]): void {
  const list = storedList(target.triggers, trigger);
  const { room } = client;
  for (const moment of new Set(list.map((action) => momentOf(action, list)).filter(Boolean)))
    window.setTimeout(
      () => client.room === room && doTimeTrigger(client, target, trigger, moment / 1000, true),
      moment,
    );
}
