import type { FromWorldKinds } from './from-world';
import type { ToWorldKinds } from './to-world';

/** A bridge message: its kind, with the kind's fields beside it. */
export type MessageOf<Kinds, Kind extends keyof Kinds = keyof Kinds> = {
  [K in Kind]: { kind: K } & Kinds[K];
}[Kind];

export type FromWorldKind = keyof FromWorldKinds;
export type FromWorldMessage<Kind extends FromWorldKind = FromWorldKind> = MessageOf<FromWorldKinds, Kind>;

export type ToWorldKind = keyof ToWorldKinds;
export type ToWorldMessage<Kind extends ToWorldKind = ToWorldKind> = MessageOf<ToWorldKinds, Kind>;

type FieldNames<Fields> = Fields extends unknown ? keyof Fields : never;

/** The arguments of a send: a kind without fields takes none. */
export type FieldsOf<Fields> =
  Record<never, never> extends Fields
    ? [FieldNames<Fields>] extends [never]
      ? [fields?: undefined]
      : [fields?: Fields]
    : [fields: Fields];

/** Messages cross windows: anything that is no record with a kind is somebody else's. */
export function isMessage(data: unknown): data is { kind: string } {
  return typeof data === 'object' && data !== null && typeof (data as { kind?: unknown }).kind === 'string';
}
