import type { Caption, Fields, Values, ValuesOf } from './fields/field';
import type { ActionTrigger, ItemTrigger } from './types';

/** Names of pictures; the shell has one for each. */
export type ActionIcon =
  | 'link'
  | 'seat'
  | 'video'
  | 'avatar'
  | 'audio'
  | 'image'
  | 'npc'
  | 'embed'
  | 'container'
  | 'door'
  | 'quest'
  | 'path'
  | 'add'
  | 'remove'
  | 'text'
  | 'talk'
  | 'animation'
  | 'particles'
  | 'light'
  | 'water'
  | 'panorama'
  | 'floor'
  | 'cloth'
  | 'hand'
  | 'equip'
  | 'card'
  | 'tooltip'
  | 'shine'
  | 'back'
  | 'physics';

/** Fields that stand together in the form, folded up until somebody asks for them. */
export interface Section {
  caption: Caption;
  fields: readonly string[];
}

/** All that the system knows of an action kind. Its type, readers, writer, menus and form come from here. */
export interface ActionRecord<F extends Fields = Fields> {
  caption: Caption;
  /** Names that menus had for it: whoever looks for one of them finds it still. */
  names?: readonly string[];
  /** What it does, in one line. */
  line: Caption;
  icon: ActionIcon;
  /** Its place in a trigger's menu, counted from 1. */
  menus: { readonly [trigger in ItemTrigger]?: number };
  /** Its place in what things in rooms of tiles do besides, counted from 1. */
  tiles?: number;
  /** What it does for those who come near needs depth: rooms of tiles don't offer it there. */
  nearInDepth?: true;
  /** The name it is stored under inside other actions, and its place in the menu there. */
  second?: { kind: string; menu: number };
  /** Done by a hand: the trigger editor offers which one. */
  hands?: true;
  /** What it reports, and so what others can follow on it. */
  outcomes?: readonly ActionTrigger[];
  fields: F;
  sections?: readonly Section[];
  /** The field in which the action names the thing that it belongs to. */
  itself?: string;
  /** What one field's value means for others. Applied whenever the kind is read. */
  settle?(values: ValuesOf<F>): ValuesOf<F>;
  /** Applied when a form has changed them. */
  rewrite?(values: ValuesOf<F>, before: ValuesOf<F>): ValuesOf<F>;
  /** Passes on settings that no field knows when it runs. */
  open?: true;
  /** What the edited item becomes when the action is saved under a trigger. */
  itemKind?(trigger: string): string | undefined;
  /** Ready-made settings to start from. */
  presets?: readonly { id: string; caption: Caption; param(): Values }[];
  preview?: 'particles' | 'text' | 'water';
}

/** Checks a record and keeps the types of its fields. */
export const record = <const F extends Fields>(kind: ActionRecord<F>): ActionRecord<F> => kind;
