import {
  afterTurn,
  byArrival,
  defaultOptions,
  optionsIn,
  SOMEBODY_LEFT,
  turnOf,
} from '../../../src/model/roulette';
import type { RoulettePlayer, RouletteResult } from '../../../src/model/roulette';
import { everyone, idIn, onlyChanges, type Families, type Write } from './family';
import { isOwn, isPlatformAdmin, isPresent } from './roles';

/** Nobody comes earlier than those who are there: that would take their turn from them. */
const CLOCKS_DIFFER = 60_000;
const LONGEST_NAME = 60;

/** The party's wheel has no referee: these rules see to it that everybody turns when it is their turn. */
export const roulette: Families = {
  'roleta/{wheel}': { largest: 50_000, read: everyone, write: isPlatformAdmin },
  'roleta/{wheel}/jogadores/{uid}': {
    largest: 5_000,
    read: everyone,
    // Who plays may send anybody away: somebody may have gone without a word, and all wait for them.
    write: (request) => (request.after ? joins(request) : plays(request)),
  },
  'roleta/{wheel}/resultado/{id}': {
    largest: 5_000,
    read: everyone,
    write: (request) => {
      const { after, changed, at } = request;
      if (!after || at.id !== 'result') return false;
      if (after.jogadorDaVez === SOMEBODY_LEFT) return onlyChanges(changed, 'jogadorDaVez') && plays(request);
      return spins(request) || beginsAnew(request);
    },
  },
};

const playersOf = ({ wheel }: Write['at']) => `roleta/${wheel}/jogadores`;

/** Whoever leaves says so in the same step. */
const plays = ({ caller, at, now }: Write): boolean =>
  caller !== undefined && now(`${playersOf(at)}/${caller.uid}`) !== undefined;

function joins(request: Write): boolean {
  const { at, before, after, changed } = request;
  const { name, data } = after!;
  return (
    isOwn(request) &&
    !before &&
    onlyChanges(changed, 'uid', 'name', 'data') &&
    idIn(after, 'uid') === at.uid &&
    typeof name === 'string' &&
    name.length <= LONGEST_NAME &&
    Math.abs(Number(data) - Date.now()) < CLOCKS_DIFFER
  );
}

/** Somebody has left, and the first in the row turns next. Whoever sees it first may write it. */
const beginsAnew = (request: Write): boolean =>
  isPresent(request) &&
  onlyChanges(request.changed, 'jogadorDaVez') &&
  request.before?.jogadorDaVez === SOMEBODY_LEFT &&
  request.after!.jogadorDaVez === 0;

/** The wheel turns for whose turn it is, and the turn passes to the next. */
function spins({ caller, at, before, after, changed, lookUp, find }: Write): boolean {
  const players = (find(playersOf(at)) as unknown as RoulettePlayer[]).sort(byArrival);
  const place = turnOf(before as RouletteResult | undefined);
  const { length } = optionsIn(lookUp(`roleta/${at.wheel}`)) ?? defaultOptions('pt');
  const result = after!.result as number;
  return (
    caller !== undefined &&
    players[place]?.uid === caller.uid &&
    onlyChanges(changed, 'id', 'result', 'jogadorDaVez', 'turn', 'began') &&
    // Until then it turns for everybody.
    Math.abs(Number(after!.began ?? Date.now()) - Date.now()) < CLOCKS_DIFFER &&
    after!.jogadorDaVez === afterTurn(place, players.length) &&
    Number.isInteger(result) &&
    result >= 0 &&
    result < length &&
    after!.id === at.wheel &&
    after!.turn === Number(before?.turn ?? 0) + 1
  );
}
