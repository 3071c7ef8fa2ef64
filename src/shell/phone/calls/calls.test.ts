/*
 * Plays whole calls between instances of `Calls`, with a made-up host in place of backend and
 * world page. Each `Person` stands for one page: `feeds.add` carries its notices to the other
 * person's pages, `feeds.put` to the user's own, and `talk` reports the members back to `heed`.
 * Before each test ana rings ben under fake timers, so tests start with a ringing phone and move
 * the clock themselves.
 */
import { signal } from '@angular/core';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { Host } from '../../host/core/host';
import type { Wanted } from '../../host/talk/talk';
import type { Notice } from '../../host/feeds/reactions';
import { Calls } from './calls';

/**
 * Made apart from `Person`, so that a second `Person` given the same storage stands for that tab
 * after a reload.
 */
function newTab(): Storage {
  const kept = new Map<string, string>();
  return {
    getItem: (key: string) => kept.get(key) ?? null,
    setItem: (key: string, value: string) => void kept.set(key, value),
    removeItem: (key: string) => void kept.delete(key),
  } as Storage;
}

/** Two people whose notices reach each other, and whose world pages tell who is in the call. */
class Person {
  /**
   * The arrow reads `tab` when it is needed, so this field does not depend on the constructor
   * having assigned it yet.
   */
  readonly calls = new Calls(() => this.tab);
  readonly go = { room: vi.fn() };
  readonly view = { withoutWorld: false };
  readonly wanted: Wanted = { audio: false, video: false };
  readonly members = signal<{ uid: string; jid: string }[] | null>(null);
  other!: Person;
  /** Another page on which they are logged in. */
  second?: Person;
  /** What is on its way to the other one, while it is kept back. */
  late?: (() => void)[];
  readonly host: Host;

  constructor(
    readonly uid: string,
    readonly tab = newTab(),
  ) {
    const send = (_place: unknown, notice: Notice) => {
      const arrive = () => {
        // `other` and `second` are looked up on arrival, so a page that a test has replaced
        // meanwhile gets the notice in place of the old one.
        for (const page of [this.other, this.other.second]) page?.calls.take(notice, page.host);
      };
      if (this.late) this.late.push(arrive);
      else arrive();
      return Promise.resolve('key');
    };
    this.host = {
      state: { instagramUser: { uid, full_name: uid }, room: { id: 'patio' }, toggleCellPhone: true },
      go: this.go,
      view: this.view,
      backend: {
        records: { read: async () => undefined },
        feeds: {
          add: vi.fn(send),
          newKey: () => 'key',
          put: (_place: unknown, notice: Notice) => {
            // The sending page hears its own notice too. `take` knows it by the sender's uid and
            // never treats it as a call from somebody else.
            for (const page of [this, this.second]) page?.calls.take(notice, page.host);
            return Promise.resolve();
          },
        },
      },
      talk: {
        wanted: this.wanted,
        members: this.members,
        call: (_id: string, wanted: Wanted) => {
          // Changed in place, since `host.talk.wanted` is this same object and `leavePage` reads
          // it there.
          Object.assign(this.wanted, wanted);
          // One enters alone: `heed` notes that the user is in, but the 45 second limit from
          // `begin` runs on until the other one is seen.
          this.meet([{ uid, jid: '' }]);
        },
        hangUp: () => this.meet(null),
      },
    } as unknown as Host;
  }

  meet(members: { uid: string; jid: string }[] | null): void {
    this.members.set(members);
    // Deferred, because `begin` calls `talk.call` before it sets the phase to `talking`, and
    // `heed` ignores members in other phases.
    queueMicrotask(() => this.calls.heed(members, this.host));
  }

  get phase() {
    return this.calls.call()?.phase;
  }

  get missed() {
    return this.calls.missed.list().map(({ uid }) => uid);
  }
}

let ana: Person;
let ben: Person;
beforeEach(() => {
  vi.useFakeTimers();
  [ana, ben] = [new Person('ana'), new Person('ben')];
  [ana.other, ben.other] = [ben, ana];
  ana.calls.prepare({ uid: 'ben' }, ana.host);
  ana.calls.ring(ana.host);
});
afterEach(() => vi.useRealTimers());

const both = [
  { uid: 'ana', jid: '1' },
  { uid: 'ben', jid: '2' },
];

test('a call begins with what each chose, and ends for both when one hangs up', async () => {
  expect([ana.phase, ben.phase]).toEqual(['ringing', 'called']);
  ben.calls.wishes.set({ audio: true, video: false });
  ben.calls.accept(ben.host);
  expect([ana.phase, ben.phase]).toEqual(['talking', 'talking']);
  expect([ana.wanted, ben.wanted]).toEqual([
    { audio: true, video: true },
    { audio: true, video: false },
  ]);
  for (const person of [ana, ben]) person.meet(both);
  // Two minutes outlast the 45 seconds of `begin`: seeing the other one among the members has
  // cancelled that limit.
  await vi.advanceTimersByTimeAsync(120_000);
  expect(ana.phase).toBe('talking');

  // With the button in the world page.
  ana.meet(null);
  // No time passes, but the waiting `heed` runs. It ends ana's call as `own`, which tells ben,
  // whose call ends as `hungUp`.
  await vi.advanceTimersByTimeAsync(0);
  expect(ben.calls.call()).toMatchObject({ phase: 'over', end: 'hungUp' });
  expect(ben.members()).toBeNull();
});

test('who is declined, or not answered, is told', async () => {
  ben.calls.decline(ben.host);
  expect([ana.calls.call()?.end, ben.phase]).toEqual(['declined', undefined]);

  // Longer than the 5 seconds for which an ended call stays to be read.
  await vi.advanceTimersByTimeAsync(10_000);
  ana.calls.prepare({ uid: 'ben' }, ana.host);
  ana.calls.ring(ana.host);
  // Both limits fall due together. Ana's was set first, so her call ends as `unanswered` and her
  // notice closes ben's; the missed entry dates from when it began to ring.
  await vi.advanceTimersByTimeAsync(45_000);
  expect([ana.calls.call()?.end, ben.phase]).toEqual(['unanswered', undefined]);
  expect(ben.missed).toEqual(['ana']);
});

test('two who call each other at once are in one call', () => {
  [ana, ben] = [new Person('ana'), new Person('ben')];
  [ana.other, ben.other] = [ben, ana];
  const pair = [ana, ben];
  for (const person of pair) {
    // Kept back from before the ringing, so that neither hears the other's ring while still
    // choosing.
    person.late = [];
    person.calls.prepare({ uid: person.other.uid }, person.host);
    person.calls.ring(person.host);
  }
  // Delivers one notice from each in turn. A ring that arrives makes its receiver accept, which
  // queues an answer, so the loop goes on until both queues are empty.
  while (pair.some(({ late }) => late!.length)) for (const { late } of pair) late!.shift()?.();
  expect([ana.phase, ben.phase]).toEqual(['talking', 'talking']);
});

test('somebody whose line breaks is waited for a while', async () => {
  ben.calls.accept(ben.host);
  for (const person of [ana, ben]) person.meet(both);
  // Ben is missing, which starts the 15 seconds of grace. He is back after 5, which cancels them;
  // the second time 16 pass and the call is lost.
  ana.meet(both.slice(0, 1));
  await vi.advanceTimersByTimeAsync(5000);
  ana.meet(both);
  await vi.advanceTimersByTimeAsync(60_000);
  expect(ana.phase).toBe('talking');
  ana.meet(both.slice(0, 1));
  await vi.advanceTimersByTimeAsync(16_000);
  expect(ana.calls.call()?.end).toBe('lost');
});

test('somebody whose page was loaded anew can ring again', async () => {
  const anew = () => {
    ana = new Person('ana');
    [ana.other, ben.other] = [ben, ana];
    ana.calls.prepare({ uid: 'ben' }, ana.host);
    ana.calls.ring(ana.host);
  };
  anew();
  expect([ana.phase, ben.phase]).toEqual(['ringing', 'called']);
  ben.calls.accept(ben.host);
  ben.meet(both);
  await vi.advanceTimersByTimeAsync(0);
  anew();
  // A ring from the one ben is talking to ends his old call first, which empties his members, and
  // then rings as a new one.
  expect([ana.phase, ben.phase, ben.members()]).toEqual(['ringing', 'called', null]);
});

test('whoever loads their page anew while it rings sees who it was, and reaches them', () => {
  const stored = new Map<string, string>();
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => stored.get(key) ?? null,
    setItem: (key: string, value: string) => stored.set(key, value),
  });
  const anew = () => {
    ben = new Person('ben');
    [ana.other, ben.other] = [ben, ana];
    ben.calls.missed.start('ben');
  };
  // Ana's ring is already in the list in memory; `start` writes it to the storage that the next
  // ben reads.
  ben.calls.missed.start('ben');
  anew();
  expect([ben.phase, ben.missed]).toEqual([undefined, ['ana']]);
  ben.calls.prepare({ uid: 'ana' }, ben.host);
  ben.calls.ring(ben.host);
  // Ana is still ringing ben, so his ring counts as her answer.
  expect([ana.phase, ben.phase]).toEqual(['talking', 'talking']);
  anew();
  expect(ben.missed).toEqual([]);
  vi.unstubAllGlobals();
});

test('on a page without a world one is taken to a room, and is in the call there', () => {
  for (const rings of [false, true]) {
    for (const { calls } of [ana, ben]) calls.close();
    // `comes` is the one on a page without a world: ben, who accepts, in the first round and ana,
    // who rings, in the second.
    const [comes, stays] = rings ? [ana, ben] : [ben, ana];
    comes.view.withoutWorld = true;
    ana.calls.prepare({ uid: 'ben' }, ana.host);
    ana.calls.ring(ana.host);
    if (!rings) ben.calls.wishes.set({ audio: true, video: false });
    if (!rings) ben.calls.accept(ben.host);
    expect(comes.go.room).toHaveBeenCalledWith('patio');
    // A caller who is sent to a room first has not rung yet, so ben hears nothing; an accepting
    // ben leaves ana ringing until he arrives.
    expect([comes.members(), stays.phase]).toEqual([null, rings ? undefined : 'ringing']);

    const inRoom = new Person(comes.uid, comes.tab);
    [inRoom.other, stays.other] = [stays, inRoom];
    inRoom.calls.arrive(inRoom.host);
    if (rings) stays.calls.accept(stays.host);
    expect([inRoom.phase, stays.phase]).toEqual(['talking', 'talking']);
    // Ben's choice of no video travels through the tab's storage; ana keeps the default, which has
    // it.
    expect(inRoom.wanted.video).toBe(rings);
    // Only once.
    const anew = new Person(comes.uid, comes.tab);
    // The first `arrive` removed the entry from the tab, so a further reload starts no call.
    anew.calls.arrive(anew.host);
    expect(anew.phase).toBeUndefined();
    [ana, ben] = [new Person('ana'), new Person('ben')];
    [ana.other, ben.other] = [ben, ana];
  }
});

test('whoever loads the page anew in the middle of a call comes back into it, while the other one still waits', () => {
  ben.calls.accept(ben.host);
  for (const [pause, phase] of [
    [5000, 'talking'],
    [20_000, 'over'],
    [3_600_000, undefined],
  ] as const) {
    ana.calls.leavePage(ana.host);
    vi.advanceTimersByTime(pause);
    ana = new Person('ana', ana.tab);
    [ana.other, ben.other] = [ben, ana];
    // After 5 seconds, within the grace of 15, the call begins again without ringing. After 20 it
    // is only shown as over.
    ana.calls.arrive(ana.host);
    expect(ana.phase).toBe(phase);
  }
});

test('the caller’s other pages leave the call alone', () => {
  // Her tab has no note of having rung ben, so his answer is ignored there. Otherwise this page
  // would tell him that the call has ended.
  ana.second = new Person('ana');
  ana.second.other = ben;
  ben.calls.accept(ben.host);
  expect([ana.phase, ana.second.phase, ben.phase]).toEqual(['talking', undefined, 'talking']);
});

test('once a call is answered or declined, the other pages of the called one stop ringing', () => {
  ben.second = new Person('ben');
  for (const settle of ['decline', 'accept'] as const) {
    ana.calls.close();
    ana.calls.prepare({ uid: 'ben' }, ana.host);
    ana.calls.ring(ana.host);
    expect([ben.phase, ben.second.phase]).toEqual(['called', 'called']);
    ben.calls[settle](ben.host);
    // Ben's own notice names ana in `link`, which closes the ringing on his second page and clears
    // her from its missed list.
    expect(ben.second.phase).toBeUndefined();
    expect([ben.missed, ben.second.missed]).toEqual([[], []]);
  }
  expect([ana.phase, ben.phase]).toEqual(['talking', 'talking']);
});

test('while somebody talks on one page, none of their others rings, and each says who has tried', () => {
  ben.calls.accept(ben.host);
  const [phone, eva] = [new Person('ben'), new Person('eva')];
  [phone.second, ben.second] = [ben, phone];
  // Eva's ring reaches `phone` first, which starts ringing, and then ben, who is talking. He
  // declines, and his notice silences `phone`.
  [eva.other, phone.other, ben.other] = [phone, eva, eva];
  // The busy branch of `hearRing` shows a toast, and the plain host has neither of these.
  Object.assign(ben.host, { text: String, toasts: { show: vi.fn() } });
  eva.calls.prepare({ uid: 'ben' }, eva.host);
  eva.calls.ring(eva.host);
  expect([eva.calls.call()?.end, ben.phase, phone.phase]).toEqual(['declined', 'talking', undefined]);
  // That notice carries `answer: false`, so both pages keep eva as missed, unlike after a call
  // that was dealt with.
  expect([ben.missed, phone.missed]).toEqual([['eva'], ['eva']]);

  phone.calls.noteMissed({ uid: 'eva' }, phone.host);
  expect(ben.missed).toEqual([]);
});

test('a guest is called as in the language of whoever rings them', () => {
  const { calls, host } = new Person('ana');
  // `text` gives the same word for any key, so the expected name shows that `prepare` words it
  // anew instead of keeping the one passed in.
  calls.prepare({ uid: '8506', full_name: 'Visitante 8506' }, { ...host, text: () => 'Guest' });
  expect(calls.call()?.other.full_name).toBe('Guest 8506');
});
