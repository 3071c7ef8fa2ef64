import { ArrowLeft } from 'lucide';
import { guardPresses } from '../../look/presses/guard';
import { textsIn } from '../../model/texts/texts-in';
import { icon, make, type Shapes } from './elements';
import { language } from './language';

const texts = textsIn(language, {
  back: { pt: 'Ir para o mundo', es: 'Ir al mundo', en: 'Go to the world' },
});

/** Stands in a dialog of the world: closing that leads back. */
const isInside = window.parent !== window;

/** A game's name, its tools, and the way back into the world. */
export function fillHead(head: HTMLElement, title: string, ...tools: HTMLElement[]): void {
  guardPresses();
  document.title = title;
  const back = make('a', 'button icon', icon(ArrowLeft as Shapes));
  Object.assign(back, { href: '/game', title: texts.back });
  back.setAttribute('aria-label', texts.back);
  head.append(back, make('h1', '', title), make('div', 'tools', ...tools));
  if (!isInside) return;
  // The dialog has said what it is. The keys belong to the game at once.
  document.documentElement.classList.add('inside');
  window.focus();
}
