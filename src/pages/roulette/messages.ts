/*
 * Builds the messages of the roulette page: how to play, what the options ask for, and how a turn
 * ended. Each is put together from elements and handed to tell, without waiting for it to be
 * closed.
 */
import { Info } from 'lucide';
import { defaultOptions, type RouletteOption } from '../../model/roulette';
import { icon, make, type Shapes } from '../play/elements';
import { language } from '../play/language';
import { tell } from '../play/notices';
import { texts } from './texts';

export function spinnerTutorial(): void {
  const steps = [texts.tutorial1, texts.tutorial2, texts.tutorial3];
  const text = steps.map((step, i) => make('span', '', make('b', '', `${i + 1}`), ` - ${step}`));
  const picture = make('span', 'sign', icon(Info as Shapes));
  void tell({ title: texts.tutorial, picture, text });
}

/** What each option asks for. The picture shows the usual wheel, in Portuguese; others are written out. */
export function spinnerTabela(items: readonly RouletteOption[], picture: string): void {
  // Compared as JSON, so the order of options and of their keys counts too: the usual options in
  // another order are written out.
  const isUsual = JSON.stringify(items) === JSON.stringify(defaultOptions('pt'));
  void tell({ title: texts.table, picture: isUsual && language === 'pt' ? drawn(picture) : written(items) });
}

/**
 * The alternative text lists the same usual options as the picture, for whoever can't see it.
 */
function drawn(src: string): HTMLElement {
  const alt = defaultOptions('pt').map(({ text, result }) => `${text}: ${result.trim()}`);
  return Object.assign(make('img', 'results'), { src, width: 400, height: 200, alt: alt.join('; ') });
}

function written(items: readonly RouletteOption[]): HTMLElement {
  const lines = items.map(({ color, text, result }) => {
    const mark = make('b', '', text);
    mark.style.setProperty('--colour', color);
    return make('li', '', mark, result);
  });
  return make('ul', 'results', ...lines);
}

/** The end of a turn. */
export function tellResult(spinner: string, { result, color }: RouletteOption, next: string): void {
  // Adds a full stop unless the text already ends in a mark: "Sing" becomes "Sing.", while "Sing!"
  // stays. Trimming comes first, or a space at the end would get the stop.
  const dare = make('strong', 'dare', result.trim().replace(/[^.!?]$/, '$&.'));
  dare.style.setProperty('--colour', color);
  const bravo = make('span', '', texts.bravo, make('b', '', spinner), '!');
  void tell({ title: texts.result, text: [bravo, dare, `${texts.next}${next}.`] });
}
