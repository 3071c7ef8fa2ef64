import type { Point3 } from '../../geometry';
import type { SpaceId } from '../../same-space';
import { filmFrom, linkFrom } from '../../typed-address';
import { numberFault } from '../../typed-number';
import {
  isRecord,
  readFields,
  say,
  type Capture,
  type Caption,
  type Choice,
  type Control,
  type Field,
  type Fields,
  type OfferKind,
  type Values,
  type ValuesOf,
} from './field';
import { colour as colourOf, inRange, objectIds, text as textOf } from './read';

type Extras = Partial<Pick<Field, 'hint' | 'older' | 'when' | 'under'>>;

const WRITE = say('Escreva alguma coisa.', 'Escribe algo.', 'Write something.');
const CHOOSE = say('Escolha um.', 'Elige uno.', 'Choose one.');

/** A few words that are left out when nobody typed any. */
export const maybeWords = (caption: Caption, extras: Extras = {}): Field<string | undefined> => ({
  ...extras,
  caption,
  control: { as: 'text' },
  read: (value) => asId(value) || undefined,
});

interface TextOptions extends Extras {
  missing?: string;
  lines?: boolean;
  required?: boolean;
}

export function text(
  caption: Caption,
  { missing = '', lines, required, ...extras }: TextOptions = {},
): Field<string> {
  return {
    ...(required && { fault: (value) => (String(value ?? '').trim() ? undefined : WRITE) }),
    ...extras,
    caption,
    control: { as: 'text', lines },
    read: (value) => (typeof value === 'number' ? String(value) : textOf(value, missing)),
  };
}

/** A web address. What can't be opened is refused in the form, and stored as it stands where it comes from elsewhere. */
export function address(
  caption: Caption,
  { preview, ...extras }: Extras & { preview?: boolean } = {},
): Field<string> {
  const from = preview ? filmFrom : linkFrom;
  return {
    ...extras,
    caption,
    control: { as: 'address', preview },
    read: (value) => from(textOf(value)) ?? textOf(value).trim(),
    fault: (value) => (from(textOf(value)) ? undefined : NO_ADDRESS),
  };
}

const NO_ADDRESS = say(
  'Esse endereço não abre. Confira e tente de novo.',
  'Esa dirección no abre. Revísala e inténtalo de nuevo.',
  'That address doesn’t open. Check it and try again.',
);

interface Bounds {
  min?: number;
  max?: number;
  step?: number;
  /** Rounded to the next whole number. */
  whole?: boolean;
}
interface NumberOptions extends Extras, Bounds {
  missing?: number;
  /** Stands in for a stored 0, which can't be meant. */
  zero?: number;
  slider?: boolean;
}

export function number(caption: Caption | undefined, options: NumberOptions = {}): Field<number> {
  const { missing = 0, zero, slider = false, min, max, step, whole, ...extras } = options;
  const bounds = { min, max, step, whole };
  return {
    ...extras,
    caption,
    control: { as: 'number', slider, ...limits(bounds) },
    read: (value) => (zero !== undefined && inRange(value, 1) === 0 ? zero : bounded(value, missing, bounds)),
    fault: (value) => (zero !== undefined && inRange(value, 1) === 0 ? undefined : outside(value, bounds)),
  };
}

/** Left out when nothing is typed: the world then decides. `above` 0 leaves out 0 too. */
export function maybeNumber(
  caption: Caption | undefined,
  { above, min, max, step, whole, ...extras }: Extras & Bounds & { above?: 0 } = {},
): Field<number | undefined> {
  const bounds = { min, max, step, whole };
  return {
    ...extras,
    caption,
    control: { as: 'number', slider: false, ...limits(bounds) },
    read(value) {
      const read = bounded(value, NaN, bounds);
      return Number.isNaN(read) || (above === 0 && read <= 0) ? undefined : read;
    },
    fault: (value) => outside(value, bounds),
  };
}

export interface Range {
  min: number;
  max: number;
}

/** Two numbers, between which each particle draws its own. */
export function range(caption: Caption, missing: readonly [number, number], bounds: Bounds): Field<Range> {
  return {
    caption,
    control: { as: 'range', ...limits(bounds) },
    read(value) {
      const ends = isRecord(value) ? value : {};
      return { min: bounded(ends.min, missing[0], bounds), max: bounded(ends.max, missing[1], bounds) };
    },
    fault: (value) =>
      isRecord(value) ? (outside(value.min, bounds) ?? outside(value.max, bounds)) : undefined,
  };
}

const limits = ({ min = -Infinity, max = Infinity, step, whole }: Bounds) => ({
  min,
  max,
  step: step ?? (whole ? 1 : ('any' as const)),
});

function bounded(value: unknown, missing: number, { min, max, whole }: Bounds): number {
  const read = inRange(value, missing, min, max);
  return whole ? Math.round(read) : read;
}

const outside = (value: unknown, { min, max }: Bounds): Caption | undefined =>
  value === undefined || value === null || value === ''
    ? undefined
    : numberFault(inRange(value, NaN), min, max);

export function flag(
  caption: Caption,
  { missing = false, ...extras }: Extras & { missing?: boolean } = {},
): Field<boolean> {
  return {
    ...extras,
    caption,
    control: { as: 'flag' },
    read: (value) => (value === undefined || value === null ? missing : Boolean(value)),
  };
}

export function colour(caption: Caption, missing: string, extras: Extras = {}): Field<string> {
  return {
    ...extras,
    caption,
    control: { as: 'colour' },
    read: (value) => colourOf(value, missing),
    fault: (value) =>
      value === '' || value === undefined || colourOf(value, '')
        ? undefined
        : say(
            'Escreva uma cor como #ffb61e.',
            'Escribe un color como #ffb61e.',
            'Write a colour such as #ffb61e.',
          ),
  };
}

interface ChoiceOptions<Missing> extends Extras {
  missing: Missing;
  required?: boolean;
}

/** One of a few texts. */
export function choice<const T extends string, const Missing extends string | undefined>(
  caption: Caption | undefined,
  choices: Readonly<Record<T, Caption>>,
  { missing, required, ...extras }: ChoiceOptions<Missing>,
): Field<T | Missing> {
  const values = Object.keys(choices) as T[];
  return {
    ...extras,
    caption,
    control: {
      as: 'choice',
      choices: values.map((value) => ({ value, caption: choices[value] })),
      free: missing === undefined && !required,
    },
    read: (value) => values.find((each) => each === value) ?? missing,
    fault: (value) => (required && !values.some((each) => each === value) ? CHOOSE : undefined),
  };
}

/** Not a value of its own: each choice sets other fields. */
export function mode(caption: Caption, choices: readonly Choice[], extras: Extras = {}): Field<undefined> {
  return { ...extras, caption, control: { as: 'choice', choices }, drawnOnly: true, read: () => undefined };
}

interface PointOptions extends Extras, Pick<Field, 'fault'> {
  angle?: boolean;
  capture?: Capture;
}

/** Numbers that belong together, such as a place, drawn side by side. Each has a field of its own without a caption. */
export function point(
  caption: Caption,
  names: readonly string[],
  { angle = false, capture, ...extras }: PointOptions = {},
): Field<undefined> {
  const control = { as: 'point', names, angle, capture } as const;
  return { ...extras, caption, control, drawnOnly: true, read: () => undefined };
}

/** One of the numbers of a point. */
export const coordinate = number(undefined);
/** A factor: nothing can be scaled to nothing. */
export const factor = number(undefined, { missing: 1, zero: 1 });

interface PickOptions extends Extras {
  required?: boolean;
  clears?: readonly string[];
}

/** One of what the room, its owner or a service has to offer. Numbers and their texts name the same. */
export function pick(caption: Caption, from: OfferKind, options: PickOptions = {}): Field<string> {
  return { ...picked(caption, from, options), read: (value) => asId(value) };
}

export function maybePick(
  caption: Caption,
  from: OfferKind,
  options: PickOptions = {},
): Field<string | undefined> {
  return { ...picked(caption, from, options), read: (value) => asId(value) || undefined };
}

/** A space keeps the type that its room gave it. */
export function pickSpace(caption: Caption, options: PickOptions = {}): Field<SpaceId> {
  return {
    ...picked(caption, 'spaces', options),
    read: (value) => (typeof value === 'number' ? value : textOf(value)),
  };
}

/** Any number of them, in the order in which they are offered. */
export function pickMany(
  caption: Caption,
  from: OfferKind,
  { required, ...extras }: Extras & { required?: boolean } = {},
): Field<string[]> {
  const read = (value: unknown) => (typeof value === 'string' && value ? [value] : objectIds(value));
  return {
    ...extras,
    caption,
    control: { as: 'pick', from, many: true },
    read,
    fault: (value) => (required && !read(value).length ? CHOOSE : undefined),
  };
}

function picked(caption: Caption, from: OfferKind, { required, clears, ...extras }: PickOptions) {
  return {
    ...extras,
    caption,
    control: { as: 'pick', from, many: false, clears } as Control,
    fault: (value: unknown) => (required && asId(value) === '' ? CHOOSE : undefined),
  };
}

const asId = (value: unknown) => (typeof value === 'number' ? String(value) : textOf(value));

/** Fields that are stored in a record of their own. What the record holds besides stays in it. */
export function group<const F extends Fields>(
  caption: Caption | undefined,
  fields: F,
  { capture, ...extras }: Extras & { capture?: Capture } = {},
): Field<ValuesOf<F>> {
  return {
    ...extras,
    caption,
    control: { as: 'group', fields, capture },
    read(value) {
      const stored: Values = isRecord(value) ? value : {};
      return { ...unknownOf(stored, fields), ...readFields(fields, stored) };
    },
  };
}

/** A shift that is left out where it shifts nothing. */
export function maybeShift(caption: Caption, bounds: Bounds): Field<Point3 | undefined> {
  const each = number(undefined, bounds);
  const fields = { place: point(caption, ['x', 'y', 'z']), x: each, y: each, z: each };
  const shift = group(undefined, fields);
  return {
    ...shift,
    read(value) {
      const { x, y, z } = shift.read(value);
      return x || y || z ? { x, y, z } : undefined;
    },
  };
}

/** What no field knows. A stored map can't reach the prototype of ours. */
export function unknownOf(stored: Values, fields: Fields): Values {
  return Object.fromEntries(
    Object.entries(stored).filter(([name]) => name !== '__proto__' && !Object.hasOwn(fields, name)),
  );
}

/** Written by the choice of another field, or by older editors. */
export function silent<T>(read: (value: unknown) => T, extras: Extras = {}): Field<T> {
  return { ...extras, control: { as: 'nothing' }, read };
}

export const silentText = silent((value) => asId(value));
export const maybeText = silent((value) => asId(value) || undefined);
export const maybeFlag = silent((value) => (value ? true : undefined) as true | undefined);

/** The room whose lists the others choose from. */
export const sourceRoom: Field<string> = silentText;
