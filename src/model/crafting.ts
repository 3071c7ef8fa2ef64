import { clickAction, type ActionParam } from './actions';
import type { ItemDocument } from './item';
import type { RecipeBean } from './recipe';

/** Whoever has never practised begins here. */
export const BEGINNER = 1;

/** Attempts at work that one may find in a room, at each thing in a day, where the recipe names no number. */
export const HARVESTS = 3;
export const DAY = 86_400_000;

/** What one makes from one's own things, wherever one is. */
const BY_HAND = ['craft', 'equipment'];
/** What comes by itself to those who stay, or who talk. */
const PASTIMES = ['talkAward', 'timeLapse'];
/** What comes out of nothing, at a thing in a room. */
const FOUND = ['harvest', 'coin', ...PASTIMES];
export const isMadeByHand = (kind = ''): boolean => BY_HAND.includes(kind);
export const isWork = (kind = ''): boolean => isMadeByHand(kind) || FOUND.includes(kind);

/** What a thing says of what it gives by itself. */
export const pastimeOf = (thing: ItemDocument): ActionParam | undefined =>
  [thing.param, clickAction(thing)?.param].find((param) => PASTIMES.includes(param?.['kind'] as string));

/** What a thing in a room says of the recipes that can be worked at it. */
export const workAt = (thing: ItemDocument = {}): ActionParam[] =>
  [clickAction(thing)?.param, pastimeOf(thing)].filter(
    (param) => param?.['recipe'] !== undefined,
  ) as ActionParam[];

type Odds = Pick<RecipeBean, 'minSkill' | 'maxSkill'>;

/** How likely an attempt is to succeed, from 0 to 1. */
export function chanceOf({ minSkill, maxSkill }: Odds, skill: number): number {
  if (skill < minSkill) return 0;
  if (skill > maxSkill) return 1;
  return Math.min(1, (maxSkill + 50 - skill) / 100);
}

/** How many things a successful attempt makes. */
export const yieldOf = ({ baseQuantity }: Pick<RecipeBean, 'baseQuantity'>, skill: number): number =>
  Math.ceil((baseQuantity * skill) / 100);

/** Percent in which an attempt teaches something: more after one that could have failed and didn't. */
export function lessonOf(odds: Odds, skill: number, succeeded: boolean): number {
  if (skill >= 100) return 0;
  return succeeded && skill <= odds.maxSkill ? 50 : 20;
}

/** Tokens of a skill that a lesson is worth. */
export const LESSON = 0.1;

/** What an attempt at a recipe takes and uses up, as whoever makes the attempt has agreed to it. */
export const takenBy = ({ requisite }: Pick<RecipeBean, 'requisite'>) =>
  requisite.map(({ id, quantity, use }) => ({
    id: String(id),
    quantity: Number(quantity) || 0,
    use: Boolean(use),
  }));

/** A thing that a recipe takes is money where its token is its own id. */
export const isMoney = ({ id, tokenId }: { id: string; tokenId: string }) => tokenId !== '' && tokenId === id;
