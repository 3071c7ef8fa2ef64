/**
 * Every dialog and hidden button by its documented id, with the fields of the shared state that it takes. Features
 * add their own, next to what they register:
 *
 * ```ts
 * declare module '../kit/openers/screens' {
 *   interface Screens {
 *     npcReload: Takes<'npc'>;
 *   }
 * }
 * ```
 */
export interface Screens {
  /** The editors of the actions that things carry, one for each kind. */
  [editor: `action-${string}-reload`]: Nothing;
}

/**
 * What dialogs answer, by their ids, for whoever calls `openers.ask`. Features add theirs as they do to `Screens`. One
 * that is closed without an answer gives undefined.
 */
// eslint-disable-next-line @typescript-eslint/no-empty-object-type
export interface Answers {}

export type AskedId = keyof Answers & ScreenId;

/** Takes nothing: `open('chatReload')`. */
export type Nothing = Record<never, never>;

export type ScreenId = keyof Screens;

/** What follows the id in a call: the fields, unless there are none that must be given. */
export type HandOver<Id extends ScreenId> = Nothing extends Screens[Id]
  ? [fields?: Screens[Id]]
  : [fields: Screens[Id]];
