/*
 * Compares, five times a second, what the hint should say with what it said last, and touches the
 * page only on a change.
 */
import { Dom } from './dom';
import { Game } from './game';
import type { Player } from './player';
import { texts } from './texts';

const LOOKS = 200;

/** Says what a car that stands still is waiting for. */
export function followHint(player: Player): void {
  let before = '';
  window.setInterval(() => {
    const { go, goOn } = texts();
    const isNew = player.position === 0 && player.speed === 0;
    const hint = isNew ? go : Game.paused ? goOn : '';
    if (hint === before) return;
    before = hint;
    // An empty hint just loses its class and keeps its last words.
    if (hint) Dom.set('hint', hint);
    Dom.toggleClassName('hint', 'seen', Boolean(hint));
  }, LOOKS);
}
