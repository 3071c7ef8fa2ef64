import type { Language } from '../../user';

/** A text for people. */
export type Caption = Readonly<Record<Language, string>>;

export const say = (pt: string, es: string, en: string): Caption => ({ pt, es, en });

/** Fields by name, as they are stored or as somebody has typed them. */
export type Values = Readonly<Record<string, unknown>>;

/** Where a form finds what can be chosen: each is a list that the shell reads when it is first shown. */
export type OfferKind =
  | 'audios'
  | 'images'
  | 'videos'
  | 'icons'
  | 'animation'
  | 'imageFiles'
  | 'avatars'
  | 'panoramas'
  | 'items'
  | 'movables'
  | 'rooms'
  | 'spaces'
  | 'innerRooms'
  | 'meetings'
  | 'vendors'
  | 'work'
  | 'npcs'
  | 'quests'
  | 'jobs'
  | 'boards'
  | 'boardLists'
  | 'collections'
  | 'particlePictures';

/** One of a few values. Choosing it writes `sets`, or else the value into its own field; undefined clears a field. */
export interface Choice {
  value: string;
  caption: Caption;
  sets?: Values;
}

/** Where a thing or a person is in the world at this moment. Rotations in radians. */
export interface Pose {
  position: { x: number; y: number; z: number };
  rotation: { x: number; y: number; z: number };
  scale: { x: number; y: number; z: number };
  room: string;
  space: string | number;
  /** Where people look, in radians; unknown in rooms seen from above. */
  facing?: number;
}

/** Where the user was last in another room. */
export type Stood = (room: string) => Pose | undefined;

/** Takes numbers from the world. No answer when the user or the thing that it needs has no place there. */
export interface Capture {
  caption: Caption;
  /** Said when there is nothing to take. */
  missing?: Caption;
  fill(here: { user?: Pose; item?: Pose; stood?: Stood }, values: Values): Values | undefined;
}

/** How a form draws a field. */
export type Control =
  | { as: 'text'; lines?: boolean }
  | { as: 'address'; preview?: boolean }
  | { as: 'number'; min: number; max: number; step: number | 'any'; slider: boolean }
  | { as: 'range'; min: number; max: number; step: number | 'any' }
  | { as: 'flag' }
  /** `parts` are stored as a record of red, green and blue, each from 0 to 1. */
  | { as: 'colour'; parts?: boolean }
  /** `free` ones can be left without a choice. */
  | { as: 'choice'; choices: readonly Choice[]; free?: boolean }
  /** `clears` names the fields that go when nothing is chosen any more; without it something must stay chosen. */
  | { as: 'pick'; from: OfferKind; many: boolean; clears?: readonly string[] }
  | { as: 'group'; fields: Fields; capture?: Capture }
  /** Numbers of other fields, side by side. Angles are shown in degrees and stored in radians. */
  | { as: 'point'; names: readonly string[]; angle: boolean; capture?: Capture }
  | { as: 'curve' }
  | { as: 'keyFrames' }
  /** Not drawn: written by the choice of another field, or by older editors. */
  | { as: 'nothing' };

export interface Field<T = unknown> {
  control: Control;
  caption?: Caption;
  hint?: Caption;
  /** Names under which older entries hold the value. */
  older?: readonly string[];
  /** Drawn only then. Its value is kept all the same. */
  when?(values: Values): boolean;
  /** Belongs to the kind only under these triggers: under others it is neither drawn nor written. */
  under?(trigger: string): boolean;
  /** Stands for the values of other fields and has none itself. */
  drawnOnly?: true;
  /** Set outside of the form, also while that is open. */
  beside?: true;
  /** The value within its bounds, whatever was stored or typed. Undefined leaves the field out. */
  read(value: unknown): T;
  /** Why what was typed can't be run. `values` are those beside it. */
  fault?(value: unknown, values: Values): Caption | undefined;
}

export type Fields = Readonly<Record<string, Field>>;

type ValueOf<F> = F extends Field<infer T> ? T : never;
type Always<F> = { -readonly [K in keyof F as undefined extends ValueOf<F[K]> ? never : K]: ValueOf<F[K]> };
type AtTimes<F> = {
  -readonly [
    K in keyof F as [ValueOf<F[K]>] extends [undefined] ? never : undefined extends ValueOf<F[K]> ? K : never
  ]?: Exclude<ValueOf<F[K]>, undefined>;
};
type Flat<T> = { [K in keyof T]: T[K] };
/** What the fields hold once they are read. */
export type ValuesOf<F extends Fields> = Flat<Always<F> & AtTimes<F>>;

export function isRecord(value: unknown): value is Record<string, unknown> {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}

/** The field's value as it is stored, under its present name or an older one. */
export function storedValue(values: Values, name: string, { older = [] }: Field): unknown {
  const key = [name, ...older].find((each) => Object.hasOwn(values, each) && isSet(values[each]));
  return key === undefined ? undefined : values[key];
}

const isSet = (value: unknown) => value !== undefined && value !== null && value !== '';

export function readFields<F extends Fields>(fields: F, values: Values): ValuesOf<F> {
  const read = Object.entries(fields)
    .map(([name, field]) => [name, field.read(storedOrEmpty(values, name, field))] as const)
    .filter(([, value]) => value !== undefined);
  return Object.fromEntries(read) as ValuesOf<F>;
}

/** An emptied text stays empty, where the record has no older value for it. */
function storedOrEmpty(values: Values, name: string, field: Field): unknown {
  return storedValue(values, name, field) ?? (Object.hasOwn(values, name) ? values[name] : undefined);
}
