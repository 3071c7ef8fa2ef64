import { readdirSync, readFileSync } from 'node:fs';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { copyOf, sameValue } from '../model/merge';
import { asStored, changesAsStored, ofToday, renewed } from '.';
import { FAMILIES } from './of-today';

type Fields = Record<string, unknown>;

/*
 * Whatever a record looked like when it was written, saving it stores what was changed in it and nothing else. The records
 * are made up of the fields that their family reads, in all the ways in which somebody may have written them.
 */

/** How many of each family, and where they begin. */
const RECORDS = 200;
const SEED = 59;

let told: ReturnType<typeof vi.spyOn>;
beforeAll(() => void (told = vi.spyOn(console, 'warn').mockImplementation(() => undefined)));
afterAll(() => told.mockRestore());

/** What is read of a value: its fields, the entries of a list, or the value itself. */
type Shape = 'value' | [Shape] | RecordShape;
interface RecordShape {
  [name: string]: Shape;
}

/** Every word with which the forms of records are written: the names of their fields are among them. */
const FORMS = 'src/model/past';
const WORDS = new Set(
  readdirSync(FORMS)
    .map((file) => readFileSync(`${FORMS}/${file}`, 'utf8'))
    .join()
    .match(/\b[a-z]\w*/gi),
);
/** Nobody can read it, and where nobody tries to it comes back. */
const riddle = () => undefined;
/** Without these there is nothing to read. */
const NEEDED = { kind: 'text', uid: 'ana' };
const riddles = { ...Object.fromEntries([...WORDS].map((word) => [word, riddle])), ...NEEDED };

/** Deeper down, records hold records of their own kind. */
const DEEPEST = 5;

function shapeOf(read: (value: unknown) => unknown, depth: number): Shape {
  if (depth === DEEPEST) return 'value';
  if (Array.isArray(read([riddles])))
    return [shapeOf((entry) => (read([entry]) as unknown[] | undefined)?.[0], depth + 1)];
  return typeof read(riddles) === 'object' ? recordShape(read as Reader, depth) : 'value';
}

type Reader = (record: Fields) => Fields | undefined;

function recordShape(read: Reader, depth = 0): RecordShape {
  const known = read(riddles)!;
  const names = [...WORDS].filter((name) => !(name in NEEDED) && known[name] !== riddle);
  // Some records are lists by any names.
  const chosen = names.length > WORDS.size / 2 ? ['x7', '8'] : names;
  const shapes = chosen.map((name) => [name, shapeOf((value) => read({ [name]: value })?.[name], depth + 1)]);
  return { kind: 'value', uid: 'value', ...(Object.fromEntries(shapes) as RecordShape) };
}

/** The same numbers each time, from 0 to 1. */
function numbersFrom(seed: number): () => number {
  let state = seed;
  return () => {
    state = (state + 0x6d2b79f5) | 0;
    let next = Math.imul(state ^ (state >>> 15), 1 | state);
    next = (next + Math.imul(next ^ (next >>> 7), 61 | next)) ^ next;
    return ((next ^ (next >>> 14)) >>> 0) / 2 ** 32;
  };
}

const VALUES = ['a', 'b c', '7', 7, 3, 0.5, '12', 0, '', null, true, { odd: 1 }, 'text', 'video', 'npc'];

class Author {
  constructor(private readonly random: () => number) {}

  pick = <T>(list: readonly T[]): T => list[Math.floor(this.random() * list.length)]!;
  often = (share: number) => this.random() < share;

  record(shape: RecordShape): Fields {
    const fields = Object.entries(shape);
    const chosen = fields.filter(() => this.often(Math.max(0.3, 3 / fields.length)));
    return {
      ...Object.fromEntries(chosen.map(([name, shape]) => [name, this.value(shape)])),
      unknown: this.pick(VALUES),
    };
  }

  private value(shape: Shape): unknown {
    if (shape === 'value' || this.often(0.1)) return copyOf(this.pick(VALUES));
    if (!Array.isArray(shape)) return this.record(shape);
    const list = Array.from({ length: Math.floor(this.random() * 4) }, () => this.value(shape[0]));
    return this.often(0.2) && list.length ? { ...list } : list;
  }

  /** One thing is another one now: a value, an entry of a list more or less, or a field that is gone. */
  edit(value: unknown): unknown {
    if (Array.isArray(value)) {
      const at = Math.floor(this.random() * value.length);
      if (!value.length) return value;
      const edited = this.edit(value[at]);
      return this.pick([value.with(at, edited), value.toSpliced(at, 1), value.toSpliced(at, 0, edited)]);
    }
    if (typeof value !== 'object' || value === null) return typeof value === 'number' ? value + 1 : 'edited';
    const record = { ...value } as Fields;
    const name = this.pick(Object.keys(record));
    if (name === undefined) return record;
    if (this.often(0.2)) delete record[name];
    else record[name] = this.edit(record[name]);
    return record;
  }
}

/** In older records these stand for each other. */
const TOGETHER = [
  ['triggers', 'action', 'param', 'closeAction', 'closeParam', 'link', 'version'],
  ['background', 'backgroundPhoto', 'background3d', 'defaultSpace'],
];

const places = FAMILIES.map(([, first]) => `${first!.path.replaceAll('*', '1')}/7`);

test.each(places)('%s: what is read after saving is what was saved, and nothing else is stored', (path) => {
  const shape = recordShape((record) => ofToday(path, record));
  const author = new Author(numbersFrom(SEED));
  let edits = 0;
  for (let i = 0; i < RECORDS; i++) {
    const stored = author.record(shape);
    const read = ofToday<Fields>(path, stored);
    const why = JSON.stringify(stored);
    expect(asStored(path, stored, copyOf(read)), why).toEqual(stored);
    expect(changesAsStored(path, stored, {}), why).toEqual({});
    const today = renewed(path, stored);
    expect(ofToday(path, today), why).toEqual(read);
    for (const [name, value] of Object.entries(stored))
      if (!TOGETHER.flat().includes(name)) expect(today[name], `${name}: ${why}`).toEqual(value);

    const saved = author.edit(copyOf(read)) as Fields;
    // Editors hold records of today: a field that each of them has can't be taken away.
    if (!sameValue(ofToday(path, saved), saved)) continue;
    edits++;
    const next = asStored(path, stored, saved) as Fields;
    const how = `${why} → ${JSON.stringify(saved)} → ${JSON.stringify(next)}`;
    expect(sameValue(ofToday(path, next), saved), `${JSON.stringify(ofToday(path, next))} ← ${how}`).toBe(
      true,
    );
    const isEdited = (name: string) => !sameValue(read[name], saved[name]);
    for (const name of new Set([...Object.keys(stored), ...Object.keys(next)])) {
      const isTouched = TOGETHER.some((names) => names.includes(name) && names.some(isEdited));
      // What was read of other fields is written where it would be another one now.
      const { [name]: was, ...others } = stored;
      const isMade = sameValue(ofToday<Fields>(path, others)[name], read[name]);
      if (!isEdited(name) && !isTouched && !isMade) expect(next[name], `${name}: ${how}`).toEqual(was);
    }
  }
  expect(edits).toBeGreaterThan(RECORDS / 4);
});

type Edit = (record: Fields) => Fields;

const removed =
  (list: string): Edit =>
  (record) => ({
    ...record,
    [list]: (record[list] as Fields[]).slice(1),
  });
const useless: Edit = (thing) => ({ ...thing, triggers: {} });
const decorated =
  (edit: Edit): Edit =>
  (room) => ({
    ...room,
    roomObjects: (room['roomObjects'] as Fields[]).map(edit),
  });

test.each<[what: string, path: string, stored: Fields, edit: Edit]>([
  ['link', 'roomObjects/1/itens/7', { action: 'openLink', param: { link: 'gone' }, version: 3 }, useless],
  ['recipe', 'user-container/ana/itens/7', { action: 'recipe', param: { recipe: 'gone' } }, useless],
  ['film', 'container/1/itens/7', { closeAction: 'video', closeParam: { video: 'gone' } }, useless],
  ['link of a decoration', 'rooms/7', { roomObjects: [{ objectId: 1, link: 'gone' }] }, decorated(useless)],
  [
    'picture',
    'rooms/7',
    { background: [{ photo: { img: 'gone' } }, { photo: { img: 'left' } }] },
    removed('backgroundPhoto'),
  ],
  ['only picture', 'rooms/7', { background: [{ photo: { img: 'gone' } }] }, removed('backgroundPhoto')],
  ['scene', 'rooms/7', { background: [{ model: 'gone' }, { model: 'left' }] }, removed('background3d')],
])('an older %s that is taken off is stored nowhere any more', (_, path, stored, edit) => {
  expect(JSON.stringify(asStored(path, stored, edit(ofToday(path, stored))))).not.toContain('gone');
});
