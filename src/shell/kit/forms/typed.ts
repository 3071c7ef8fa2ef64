import { signal } from '@angular/core';
import { deviceStorage } from '../../../backend/storage';
import { sameValue } from '../../../model/merge';
import { unsent } from './unsent';

const KEPT = 'typed/';

/**
 * What somebody types into a form that a button saves. Until then it stays apart from the record: what others store
 * shows in the fields that nobody has touched. It also stays on this device, so that whoever leaves the form, in whatever
 * way, finds it there again; saving, dropping and logging out end that.
 */
export class Typed<Form extends object> {
  /** What was typed at `at`. */
  private fields: Partial<Form> = {};
  private at?: string;
  private readonly turn = signal(0);
  /** Saved a moment ago. The record that says so is still on its way, and says meanwhile what it did `before`. */
  private sent: { place: string; field: keyof Form; before: unknown; now: Form[keyof Form] }[] = [];

  /**
   * `place` names the form and its record, such as `room/12`: another place begins with what was typed there. A form may
   * outlive its record: it is asked each time, as what names it needn't be a signal.
   * `record` gives what the form shows of what is stored.
   */
  constructor(
    private readonly place: () => string,
    private readonly record: () => Form,
  ) {}

  /** What the form shows. */
  form(): Form {
    return { ...this.stored(), ...this.typed() };
  }

  /** What was typed and isn't saved yet. */
  changes(): Partial<Form> {
    const stored = this.stored();
    return only(this.typed(), (field, value) => !sameValue(value, stored[field]));
  }

  type(fields: Partial<Form>): void {
    const stored = this.stored();
    // Whoever types what stands there anyway has changed nothing.
    this.keep(only({ ...this.typed(), ...fields }, (field, value) => !sameValue(value, stored[field])));
  }

  /** Back to what is stored, in these fields or in all of them. */
  drop(fields = Object.keys(this.typed()) as (keyof Form)[]): void {
    this.keep(only(this.typed(), (field) => !fields.includes(field)));
  }

  private typed(): Partial<Form> {
    this.turn();
    const place = this.place();
    if (place !== this.at) [this.at, this.fields] = [place, read<Form>(place)];
    return this.fields;
  }

  private hold(fields: Partial<Form>): void {
    this.fields = fields;
    this.turn.update((turn) => turn + 1);
  }

  private keep(fields: Partial<Form>): void {
    this.hold(fields);
    write(this.place(), fields);
  }

  private stored(): Form {
    const record = this.record();
    const place = this.place();
    this.sent = this.sent.filter((one) => one.place === place && sameValue(record[one.field], one.before));
    return { ...record, ...Object.fromEntries(this.sent.map(({ field, now }) => [field, now])) };
  }

  /** Has these stored. What somebody types meanwhile stays typed. False when nothing was stored. */
  async save(
    store: (changes: Partial<Form>) => Promise<boolean>,
    changes: Partial<Form> = this.changes(),
  ): Promise<boolean> {
    const place = this.place();
    const before = this.record();
    if (!(await store(changes))) return false;
    const isNew = <Field extends keyof Form>(field: Field, value: Form[Field] | undefined) =>
      !(field in changes) || !sameValue(value, changes[field]);
    if (place === this.place()) {
      const saved = Object.entries(changes) as [keyof Form, Form[keyof Form]][];
      this.sent = [
        ...this.sent.filter(({ field }) => !(field in changes)),
        ...saved.map(([field, now]) => ({ place, field, before: before[field], now })),
      ];
      this.hold(only(this.typed(), isNew));
    }
    write(place, only(read<Form>(place), isNew));
    return true;
  }

  /** Has its texts sent, which leaves the form empty, but for what somebody types behind them meanwhile. */
  async send(send: () => Promise<boolean>): Promise<boolean> {
    const place = this.place();
    const sent = this.typed();
    if (!(await send())) return false;
    const rest = (typed: Partial<Form>) => {
      const texts = Object.entries(typed) as [keyof Form, string][];
      const left = texts.map(([field, text]) => [field, unsent(text, String(sent[field] ?? ''))] as const);
      return Object.fromEntries(left.filter(([, text]) => text)) as Partial<Form>;
    };
    if (place === this.place()) this.hold(rest(this.typed()));
    write(place, rest(read<Form>(place)));
    return true;
  }
}

/** Somebody else uses this device from now on. */
export function forgetTyped(): void {
  for (const key of deviceStorage.keys()) if (key.startsWith(KEPT)) deviceStorage.removeItem(key);
}

function only<Form extends object>(
  fields: Partial<Form>,
  isWanted: (field: keyof Form, value: Form[keyof Form] | undefined) => boolean,
): Partial<Form> {
  const entries = Object.entries(fields) as [keyof Form, Form[keyof Form] | undefined][];
  return Object.fromEntries(entries.filter(([field, value]) => isWanted(field, value))) as Partial<Form>;
}

function read<Form>(place: string): Partial<Form> {
  try {
    return emptied(JSON.parse(deviceStorage.getItem(KEPT + place) ?? '{}')) as Partial<Form>;
  } catch {
    return {};
  }
}

/** A field that was emptied was typed, too. Texts know no undefined: it is kept as null. */
function emptied(value: unknown): unknown {
  if (Array.isArray(value)) return value.map(emptied);
  if (typeof value !== 'object') return value;
  return value === null
    ? undefined
    : Object.fromEntries(Object.entries(value).map(([field, inner]) => [field, emptied(inner)]));
}

function write(place: string, fields: object): void {
  const text = JSON.stringify(fields, (_, value: unknown) => {
    // A number that is none stands in its field alone.
    if (Number.isNaN(value)) return undefined;
    return value === undefined ? null : value;
  });
  if (text === '{}') deviceStorage.removeItem(KEPT + place);
  else deviceStorage.setItem(KEPT + place, text);
}
