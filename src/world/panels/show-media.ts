import type { ItemDocument } from '../../model/item';
import { guessTime, keepTime } from '../actions/media-time';
import { doTrigger } from '../actions/trigger';
import type { ActionRun } from '../actions/registry';
import { Carousel } from './carousel';
import { MediaPanel, type Media } from './media-panel';
import { ResultPanel } from './result-panel';

/**
 * Shows what an action has to show: beside the page's own dialog where one looks from above, else before the world.
 * Afterwards come the other things of its list, or the question whether it worked out.
 */
export function showMedia(run: ActionRun, media: Omit<Media, 'afterwards' | 'began'>): void {
  const { client, target, action } = run;
  const { name: title = '' } = target;
  if (client.flat) {
    void client.notices.tell({ title, ...media });
    if (media.video) guessTime(run);
    return;
  }
  if (client.panels.open) return;
  new MediaPanel(client, {
    ...media,
    text: media.text || title,
    began: (film) => keepTime(film, run),
    afterwards: () => goOn(run),
  });

  function goOn(run: ActionRun): void {
    const { itens } = (action.param ?? {}) as { itens?: ItemDocument[] };
    if (Array.isArray(itens) && itens.length) {
      new Carousel(client, itens);
      return;
    }
    const { triggers } = run.action;
    if (!triggers?.onSuccess?.length && !triggers?.onFail?.length) return;
    const fire = (trigger: 'onSuccess' | 'onFail' | 'onClose') => () =>
      triggers[trigger]?.length && doTrigger(client, { ...target, triggers }, trigger);
    const onSuccess = fire('onSuccess');
    new ResultPanel(client, {
      text: media.text || title,
      onSuccess,
      onFail: fire('onFail'),
      onClose: fire('onClose'),
    });
  }
}
