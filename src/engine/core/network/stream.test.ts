/*
 * Plays a source and its pages against each other in memory, with no socket and no clock. A test
 * changes walkers, takes bytes from the source with `changes(time)` or `all()`, gives them to a
 * page's `hear`, and moves the page's picture on with `view.update(time)`. What the page then
 * shows is read from `seen`. The server's times and the page's times are plain numbers on one
 * scale, and pages show things 80 ms late, so `update(t + 80)` shows the moment `t`.
 */
import { expect, test } from 'vitest';
import { ByteReader } from './bytes';
import { Kind } from './messages';
import { StreamSource } from './stream-source';
import { StreamView, type Follower } from './stream-view';
import type { Announced, Pace, Streamed } from './streamed';

/**
 * Shared by walkers and pages because values are matched by place; the transform has to come
 * first.
 */
const SECTIONS = ['transform', 'direction', 'action'];

class Walker implements Streamed {
  classId = 'Walker';
  parentId = 'map';
  streamSections = SECTIONS;
  translation = { x: 0, y: 0, z: 0 };
  rotation = { x: 0, y: 0, z: 0 };
  scale = { x: 1, y: 1, z: 1 };
  pace?: Pace;
  texts: Record<string, string> = { direction: 'stop', action: '' };
  constructor(readonly id: string) {}
  streamCreateData = () => [this.id, `name of ${this.id}`];
  /**
   * `texts` has no entry for the transform, whose value is the pose, so only the other sections
   * may be asked for here.
   */
  streamSectionData = (section: string) => this.texts[section]!;
}

/** A page that writes down what it is shown. */
function page(sections = SECTIONS) {
  const seen = new Map<
    string,
    { announced: Announced; x: number; y: number; texts: Record<string, string> }
  >();
  const view = new StreamView({
    renderLatency: 80,
    create: (announced): Follower => {
      // The place is NaN until the first `place`, so a figure that was never placed can't pass for
      // one at 0.
      const entry = { announced, x: NaN, y: NaN, texts: {} as Record<string, string> };
      seen.set(announced.id, entry);
      return {
        streamSections: sections,
        place: ({ translation }) => Object.assign(entry, { x: translation.x, y: translation.y }),
        streamSectionData: (section, data) => (entry.texts[section] = data),
        // Tests notice that an entity has vanished by its missing entry.
        destroy: () => seen.delete(announced.id),
      };
    },
  });
  const hear = (message: Uint8Array | undefined) => {
    const reader = new ByteReader(message!);
    // Taking the kind byte here leaves the reader at the body, where both read methods begin.
    if ((reader.byte() as Kind) === Kind.StreamAll) view.readAll(reader);
    else view.readChanges(reader);
    // Bytes left over would mean that source and page disagree about the layout of a message.
    expect(reader.left).toBe(0);
  };
  return { seen, view, hear };
}

test('only what changed travels, and a page that joins late sees the same', () => {
  const source = new StreamSource(0.5);
  const [early, late] = [page(), page()];
  const walkers = ['a', 'b', 'c'].map((id) => new Walker(id));
  early.hear(source.all());
  walkers.forEach((walker) => source.add(walker));
  early.hear(source.changes(1000));
  // With nothing new there is no message at all, not an empty one.
  expect(source.changes(1050)).toBeUndefined();

  walkers[0]!.translation.x = 20;
  const step = source.changes(1100)!;
  // The names in the three walkers' create data come to 27 characters, so a message that repeated
  // them would not fit.
  expect(step.length).toBeLessThan(20);
  early.hear(step);
  walkers[1]!.texts = { direction: 'NE', action: 'heart' };
  walkers[2]!.rotation.z = 1;
  early.hear(source.changes(1150));
  source.remove(walkers[2]!);
  const newcomer = new Walker('d');
  source.add(newcomer);

  // The whole picture is taken before the loss of `c` and the arrival of `d` have gone out as
  // changes. Both pages then hear the same last message, which has to suit a page whatever it
  // already knew of the two.
  late.hear(source.all());
  const last = source.changes(1200);
  early.hear(last);
  late.hear(last);
  for (const { view } of [early, late]) view.update(2000);
  expect([...early.seen.keys()]).toEqual(['a', 'b', 'd']);
  for (const [id, { x, texts }] of early.seen) expect(late.seen.get(id)).toMatchObject({ x, texts });
  expect(early.seen.get('a')).toMatchObject({ x: 20, y: 0, texts: { direction: 'stop' } });
  expect(early.seen.get('b')!.texts).toEqual({ direction: 'NE', action: 'heart' });
});

test('a page that fell behind catches up from the whole picture with the same entities', () => {
  const source = new StreamSource(1);
  const behind = page();
  const [stays, goes] = [new Walker('stays'), new Walker('goes')];
  source.add(stays);
  source.add(goes);
  behind.hear(source.changes(0));
  const same = behind.seen.get('stays');
  source.remove(goes);
  stays.translation.x = 300;
  // This message is thrown away: the page misses both the removal and the move, and only the whole
  // picture can tell it.
  source.changes(50);
  behind.hear(source.all());
  behind.view.update(1000);
  expect([...behind.seen.values()]).toEqual([same]);
  // `same` was taken before the gap. It can show 300 only if the follower made at first is still
  // the one being placed, and not a new one in its stead.
  expect(same).toMatchObject({ x: 300 });
});

test('entities are shown 80 ms behind, start when they started, and vanish where they vanished', () => {
  const source = new StreamSource(1);
  const { hear, view, seen } = page();
  const walker = new Walker('w');
  source.add(walker);
  hear(source.changes(0));
  // Nothing has changed, but the source now knows that the walker still stood at 950. The move
  // told at 1000 therefore starts there: 975 is halfway and shows 50, while 500 still shows 0.
  // Without this call the way would stretch back to time 0.
  source.changes(950);
  walker.translation.x = 100;
  hear(source.changes(1000));
  const at = (time: number) => {
    view.update(time + 80);
    return seen.get('w')?.x;
  };
  expect([at(500), at(950), at(975), at(1000), at(1100)]).toEqual([0, 0, 50, 100, 100]);
  source.remove(walker);
  hear(source.changes(1200));
  // The removal was heard long before, yet the figure stays until the moment shown reaches 1200.
  expect([at(1199), at(1200)]).toEqual([100, undefined]);
});

test('legs start with the way and rest at its end', () => {
  const source = new StreamSource(1);
  const { hear, view, seen } = page();
  const walker = new Walker('w');
  source.add(walker);
  hear(source.changes(0));
  source.changes(950);
  // 200 units a second for 50 ms are the 10 units of this step, so pace and places agree.
  Object.assign(walker, { pace: { x: 200, y: 0 }, texts: { direction: 'SE', action: '' } });
  walker.translation.x = 10;
  hear(source.changes(1000));
  // The resting legs come in the same message as the last 10 units, which are walked from 1000 to
  // 1050. Shown from 1000 on, they would let the figure slide to its end.
  Object.assign(walker, { pace: undefined, texts: { direction: 'PSE', action: '' } });
  walker.translation.x = 20;
  hear(source.changes(1050));
  const shown = [949, 951, 1049, 1050].map((time) => {
    view.update(time + 80);
    return seen.get('w')!.texts.direction;
  });
  expect(shown).toEqual(['stop', 'SE', 'SE', 'PSE']);
});

test('legs rest where the way ends, also on a busy page that draws late and then reads all at once', () => {
  const source = new StreamSource(1);
  const { hear, view, seen } = page();
  const [walker, other] = [new Walker('w'), new Walker('other')];
  [walker, other].forEach((one) => source.add(one));
  Object.assign(walker, { pace: { x: 100, y: 0 }, texts: { direction: 'SE', action: '' } });
  hear(source.changes(1000));
  view.update(1000);
  const unread: Uint8Array[] = [];
  // These are 42 messages. The walker gains 5 units with each, stands at 95 at 1950, and rests at
  // 100 from 2000 on.
  for (let time = 1050; time <= 3100; time += 50) {
    const walks = time < 2000;
    walker.translation.x = walks ? (time - 1000) / 10 : 100;
    // While it walks, `Object.assign` gets `false`, which changes nothing.
    Object.assign(walker, !walks && { pace: undefined, texts: { direction: 'PSE', action: '' } });
    // Moves at every step, so that there is a message each time, even when the walker rests.
    other.translation.x = time;
    unread.push(source.changes(time)!);
  }
  // Draws 2100 ms after the last message it heard, before the waiting ones are read in one go.
  view.update(3100);
  unread.forEach(hear);
  const restedAt = new Set<number>();
  for (let time = 3120; time < 4000; time += 20) {
    view.update(time);
    const { x, texts } = seen.get('w')!;
    if (texts.direction === 'PSE') restedAt.add(x);
  }
  // Each place where the resting legs were seen is collected: a slide would add further places,
  // and legs that never rest would leave the set empty.
  expect([...restedAt]).toEqual([100]);
});

test('whoever goes straight on is walked on by the pages, also by one that comes meanwhile', () => {
  const source = new StreamSource(0.5);
  const walker = new Walker('w');
  const [early, late] = [page(), page()];
  /** Across, aside and up, standing, and back: units a second, each for so many milliseconds. */
  const course = [[0, 0, 0, 200], [90, 0, 0, 3725], [-30, 70, 20, 990], [0, 0, 0, 400], [-200, 0, 0, 10_000]] as const; // prettier-ignore
  const placeAt = (time: number) => {
    const place = { x: 0, y: 0, z: 0 };
    for (const [x, y, z, long] of course) {
      // Each leg takes its share of the time and leaves the rest to the next. At 1000 the first
      // takes 200 ms standing and the second 800 ms at 90, which makes x 72. Times below zero
      // count as none.
      const seconds = Math.min(long, Math.max(0, time)) / 1000;
      place.x += x * seconds;
      place.y += y * seconds;
      place.z += z * seconds;
      time -= long;
    }
    return place;
  };
  early.hear(source.all());
  source.add(walker);
  let told = 0;
  let farthest = 0;
  for (let time = 0; time <= 9000; time += 50) {
    let left = time;
    // `left` shrinks as the search goes on, and the leg that brings it below zero is the present
    // one. At 200 the first leaves exactly 0, so the second already holds. The legs last 15,315 ms
    // together, so one is found for every time up to 9000.
    const [x, y] = course.find(([, , , long]) => (left -= long) < 0)!;
    // A pace knows only x and y, so pages can't foresee the climb.
    Object.assign(walker, { translation: placeAt(time), pace: { x, y } });
    if (time === 3000) late.hear(source.all());
    const message = source.changes(time);
    if (message) {
      told += 1;
      early.hear(message);
      if (time >= 3000) late.hear(message);
    }
    for (const { view, seen } of time >= 3000 ? [early, late] : [early]) {
      view.update(time);
      const [shown, truth] = [seen.get('w')!, placeAt(time - 80)];
      // The late page is judged only once the moment it shows lies after 3000, when it got its
      // first picture.
      if (time > 3080 || view === early.view)
        farthest = Math.max(farthest, Math.hypot(shown.x - truth.x, shown.y - truth.y));
    }
  }
  // A corner between two steps is cut a little.
  expect(farthest).toBeLessThan(4);
  // Once a change of course and a sign of life besides; each step of the way up.
  expect(told).toBeLessThan(60);
});

test('pages walk nobody past a known end or on and on into a silence, and make up for it without a leap', () => {
  const source = new StreamSource(1);
  const { hear, view, seen } = page();
  const [arrives, goesOn] = [new Walker('arrives'), new Walker('goes on')];
  // 300 ms at 100 units a second end at 30, where the page must stop by itself.
  arrives.pace = { x: 100, y: 0, lasts: 300 };
  goesOn.pace = { x: 100, y: 0 };
  [arrives, goesOn].forEach((walker) => source.add(walker));
  hear(source.changes(1000));
  const places = () => [seen.get('arrives')!.x, seen.get('goes on')!.x];
  let farthest = 0;
  const show = (from: number, to: number) => {
    for (let time = from; time <= to; time += 20) {
      const [, before] = places();
      view.update(time);
      const [, x] = places();
      // The comparison fails for NaN, so the first placing isn't taken for a leap.
      if (before! >= 0) farthest = Math.max(farthest, Math.abs(x! - before!));
    }
    return places();
  };
  // Without a known end the page walks on for half a second, 50 units, and then waits for news.
  expect(show(1000, 3000)).toEqual([30, 50]);
  arrives.translation.x = 30;
  goesOn.translation.x = 120;
  arrives.pace = goesOn.pace = undefined;
  hear(source.changes(3000));
  expect(show(3000, 4500)).toEqual([30, 120]);
  // The figure has 70 units to make up, from 50 to 120. At less than 12 in each 20 ms, that takes
  // at least six pictures.
  expect(farthest).toBeLessThan(12);
});

test('a page that declares fewer sections reads those', () => {
  const source = new StreamSource(1);
  const { hear, seen } = page(['transform', 'direction']);
  const walker = new Walker('w');
  walker.texts = { direction: 'N', action: 'sleep' };
  source.add(walker);
  hear(source.changes(0));
  // `hear` also checks that no bytes are left, so the section the page doesn't declare has to be
  // read past and not just ignored.
  expect(seen.get('w')!.texts).toEqual({ direction: 'N' });
});
