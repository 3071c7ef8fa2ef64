/*
 * Feeds a Party the results that pages share, and checks what reaches the stage and whom outcome
 * names. The clock stands still at NOW, so how late a turn is depends only on its began. The first
 * call matters: undefined stands for a wheel not yet turned, while a result stands for a game
 * already under way.
 */
import { beforeEach, expect, test } from 'vitest';
import type { RouletteResult } from '../../model/roulette';
import { Party } from './party';

const NOW = 1_000_000;
const players = ['ana', 'beto', 'caio'].map((uid, place) => ({ uid, name: uid, data: place }));

let seen: string[];
let party: Party;
beforeEach(() => {
  seen = [];
  party = new Party(
    {
      turn: (option, late) => seen.push(`turn ${option} ${late}`),
      rest: (option) => seen.push(`rest ${option}`),
      somebodyLeft: () => seen.push('left'),
      changed: () => undefined,
    },
    () => NOW,
  );
  // Handed over backwards, so the order of turns has to come from the sorting.
  party.playersAre([...players].reverse());
});

/**
 * The second number is the place of whoever turns next, not of who has just turned.
 */
const result = (turn: number, jogadorDaVez: number, ago: number, option = 4): RouletteResult => ({
  id: 'x',
  result: option,
  jogadorDaVez,
  turn,
  began: NOW - ago,
});
const names = () => {
  const { spinner, next } = party.outcome()!;
  return [spinner.uid, next.uid];
};

test('the first turn of a new wheel is seen by all, and the same option again as well', () => {
  party.resultIs(undefined);
  party.resultIs(result(1, 1, 30));
  expect(names()).toEqual(['ana', 'beto']);
  party.resultIs(result(2, 2, 40));
  expect(names()).toEqual(['beto', 'caio']);
  expect(seen).toEqual(['turn 4 30', 'turn 4 40']);
});

test.each([
  ['after a turn finds the wheel as it stands', 60_000, ['rest 4']],
  ['during one sees the rest of it', 2000, ['turn 4 2000']],
])('who comes %s', (_, ago, what) => {
  party.resultIs(result(7, 0, ago));
  expect(seen).toEqual(what);
  // A wheel at rest leaves the spinner at place 0, ana. A turn still going takes the place before
  // the next player's, and before 0 that is the last one, caio.
  expect(names()).toEqual([ago > 5000 ? 'ana' : 'caio', 'ana']);
});

test('who lost the line for some turns sees how the last one ended, and who turned', () => {
  party.resultIs(undefined);
  party.resultIs(result(1, 1, 10));
  party.resultIs(result(3, 0, 30_000, 9));
  // Turned even though it is 30 seconds old, because this page had already been following the
  // game.
  expect(seen.at(-1)).toBe('turn 9 30000');
  expect(names()).toEqual(['caio', 'ana']);
});

test('when somebody leaves the first turns next, and a wheel that turns goes on', () => {
  party.resultIs(undefined);
  party.resultIs(result(1, 1, 10));
  party.resultIs(result(1, -1, 500));
  expect(party.next?.uid).toBe('ana');
  // Turn 1 is known already, so nothing turns, but after it turn 2 counts as the next in line.
  party.resultIs(result(1, 0, 600));
  party.resultIs(result(2, 1, 20, 5));
  expect(seen).toEqual(['turn 4 10', 'left', 'turn 5 20']);
});

test('a turn that the backend refused comes back as it was, and nothing turns', () => {
  party.resultIs(undefined);
  party.resultIs(result(1, 1, 10));
  party.resultIs(result(1, 1, 900));
  expect(seen).toHaveLength(1);
});

test('whoever turned is named, also when somebody before them leaves meanwhile', () => {
  party.resultIs(result(6, 1, 60_000));
  party.resultIs(result(7, 2, 10));
  party.playersAre(players.slice(1));
  party.resultIs(result(7, -1, 20));
  // Beto moved from place 1 to 0, and the leaving also gives the next turn to place 0, so both
  // names are his.
  expect(names()).toEqual(['beto', 'beto']);
  party.playersAre(players.slice(2));
  expect(party.outcome()).toBeUndefined();
});
