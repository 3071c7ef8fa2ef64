/*
 * Shows the media of an action and reports to its run how that ended. On a flat client the notice
 * carries the question itself, and the reports follow its answer. Elsewhere a `MediaPanel` opens,
 * and `goOn` then picks a carousel, a `ResultPanel` or a plain `onClose`.
 */
import type { ItemDocument } from '../../model/item';
import { buttonFor } from '../../model/actions';
import { languageOf } from '../../model/user';
import { guessTime, keepTime } from '../actions/media-time';
import type { ActionRun } from '../actions/registry';
import { Carousel } from './carousel';
import { MediaPanel, type Media } from './media-panel';
import { ResultPanel } from './result-panel';

/**
 * Shows what an action has to show: beside the page's own dialog where one looks from above, else before the world.
 * Afterwards come the other things of its list, or the question whether it worked out.
 */
export function showMedia(run: ActionRun, media: Omit<Media, 'afterwards' | 'began'>): void {
  const { client, target } = run;
  const { name: title = '' } = target;
  if (client.flat) {
    void tellOnTiles(run, { title, ...media });
    if (media.video) guessTime(run);
    return;
  }
  // While another panel is open, the action shows nothing and reports nothing from here.
  if (client.panels.open) return;
  const text = media.text || title;
  new MediaPanel(client, {
    ...media,
    text,
    began: (film) => keepTime(film, run),
    afterwards: () => goOn(run, text),
  });
}

/** The page's dialog asks at once. */
async function tellOnTiles(run: ActionRun, notice: { title: string }): Promise<void> {
  const [right, wrong] = answersOf(run);
  // Without triggers for success or failure this is false, and spreading it adds no buttons to the
  // notice.
  const asks = asksHowItWent(run) && { button: right.text, second: wrong.text };
  const answer = await run.client.notices.tell({ ...notice, ...asks });
  // An answer other than 'confirm' counts as failure; an empty one reports only `onClose`.
  if (asks && answer) run.report(answer === 'confirm' ? 'onSuccess' : 'onFail');
  run.report('onClose');
}

function goOn(run: ActionRun, text: string): void {
  const { client, action } = run;
  const { itens } = (action.param ?? {}) as { itens?: ItemDocument[] };
  // Empty entries are dropped first, so a list of nothing but those falls through to the question.
  const shown = Array.isArray(itens) ? itens.filter(Boolean) : [];
  if (shown.length) return void new Carousel(client, shown);
  if (!asksHowItWent(run)) return run.report('onClose');
  new ResultPanel(client, {
    text,
    answers: answersOf(run),
    onSuccess: () => run.report('onSuccess'),
    onFail: () => run.report('onFail'),
    onClose: () => run.report('onClose'),
  });
}

const asksHowItWent = ({ action: { triggers } }: ActionRun): boolean =>
  Boolean(triggers?.onSuccess?.length || triggers?.onFail?.length);

/**
 * Success comes first: both callers take the answers by position.
 */
function answersOf({ client, action: { param = {} } }: ActionRun) {
  const language = languageOf(client.page.lg);
  return [buttonFor('onSuccess', param, language), buttonFor('onFail', param, language)] as const;
}
