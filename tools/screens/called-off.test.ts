/*
 * Runs the shell's half of talking and calls against the world page's half in one simulated tab,
 * with fakes for the browser and the backend. What the shell sends is handled at once, whereas the
 * world page's messages queue in posted and the requests for devices queue in Devices, so a test
 * can end a call between two steps. Two tests walk through fixed cases; the last rolls random
 * steps and compares the open devices with Asked, a separate model of what the user wants. Timers
 * are fake, and advancing them by 0 lets pending promises go on.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { FromWorldMessage, ToWorldMessage } from '../../src/bridge/messages';
import { Emitter } from '../../src/engine/core';
import type { RoomRecord } from '../../src/model/room';
import type { Host } from '../../src/shell/host/core/host';
import { dispatch } from '../../src/shell/host/core/dispatcher';
import type { Notice } from '../../src/shell/host/feeds/reactions';
import '../../src/shell/host/handlers/conference';
import { Talk } from '../../src/shell/host/talk/talk';
import { newDevice } from '../../src/shell/kit/forms/testing';
import { Calls } from '../../src/shell/phone/calls/calls';
import { Inbox } from '../../src/world/client/inbox';
import type { Client } from '../../src/world/client/client';
import type { CallScreen } from '../../src/world/talk/call-screen';
import { Circle } from '../../src/world/talk/circle';
import { reportDevices, reportLocalMembers, takeTalkCommands } from '../../src/world/talk/commands';
import { OneVoice } from '../../src/world/talk/one-voice';
import { OwnMedia, type MediaKind, type Wanted } from '../../src/world/talk/own-media';
import { Signals } from '../../src/world/talk/signals';
import { TalkService } from '../../src/world/talk/talk-service';
import { Track } from '../../src/world/talk/testing';
import { keepWithSpace } from '../../src/world/talk/with-space';

/*
 * Nobody is ever heard or seen who hasn't asked for it, whatever ends while a device is still opening. The shell's own talk
 * and calls speak here with the world page's own, over a bridge and to a browser that answer when the test says.
 */

const KINDS = ['audio', 'video'] as const;
const EVA = { uid: 'eva', full_name: 'Eva' };
/**
 * Tab.go takes the index, and a tab begins in the first. Outside a call nobody may be heard in the
 * library, which has no jitsiKey, nor on the stage, which has noMute.
 */
const ROOMS = [
  { id: 'square', jitsiKey: 'yes' },
  { id: 'yard', jitsiKey: 'yes' },
  { id: 'library' },
  { id: 'stage', jitsiKey: 'yes', noMute: true, noVideo: true },
];

/** A browser that asks the user first, as long as the test likes. */
class Devices {
  /**
   * Ended tracks stay in here, so isOpen has to look for one that is still enabled and live.
   */
  readonly given: { kind: MediaKind; track: Track }[] = [];
  private readonly asked: ((allows: boolean) => void)[] = [];

  constructor() {
    const getUserMedia = ({ audio }: MediaStreamConstraints) =>
      new Promise((resolve, reject) =>
        this.asked.push((allows) => {
          if (!allows) return reject(new DOMException('No.', 'NotAllowedError'));
          const track = new Track();
          this.given.push({ kind: audio ? 'audio' : 'video', track });
          resolve({ getTracks: () => [track] });
        }),
      );
    vi.stubGlobal('navigator', { mediaDevices: Object.assign(new EventTarget(), { getUserMedia }) });
  }

  /**
   * Says whether a request was waiting, not whether it was allowed: a refusal returns true as
   * well. Tab.settle relies on this to know when to stop.
   */
  answer(allows = true): boolean {
    const next = this.asked.shift();
    next?.(allows);
    return Boolean(next);
  }

  /** What comes out of the device, if anybody listens. */
  isOpen(kind: MediaKind): boolean {
    return this.given.some(
      (one) => one.kind === kind && one.track.enabled && one.track.readyState === 'live',
    );
  }
}

/** One tab: shell and world page. */
class Tab {
  readonly devices = new Devices();
  readonly calls = new Calls(() => sessionStorage);
  readonly talk: Talk;
  readonly host: Host;
  /** What the world page has posted, and the shell has not read yet. */
  readonly posted: FromWorldMessage[] = [];
  private readonly inbox = new Inbox();
  private readonly media = new OwnMedia();
  private readonly signals = new Signals();
  private readonly client: Client;
  private room = 0;

  constructor() {
    const { media, signals } = this;
    // Joins nothing; speakElsewhere emits by hand what would be heard.
    vi.spyOn(signals, 'join').mockReturnValue();
    const circle = new Circle({ media, iceServers: [], most: { heard: 5, seen: 5 }, tell: () => undefined });
    const self = () => ({ uid: 'ana', name: 'Ana' });
    const service = new TalkService({
      media,
      circle,
      signals,
      server: () => '',
      self,
      refused: () => undefined,
    });
    const client = Object.assign(new Emitter(), {
      uid: 'ana',
      inbox: this.inbox,
      notices: { toast: () => undefined },
      people: { alone: false },
      room: {},
      visit: Object.assign(new Emitter(), { mySpace: 0 }),
      // Only queues: the shell learns of it in read. The kind comes after the fields, so none of
      // them can replace it.
      postMessage: (kind: string, fields: object) =>
        void this.posted.push({ ...fields, kind } as unknown as FromWorldMessage),
    });
    this.client = client as unknown as Client;
    const voice = new OneVoice(
      signals,
      media,
      () => 'ana',
      () => service.mute(true),
    );
    takeTalkCommands(this.client, service, circle, { open: () => undefined } as unknown as CallScreen);
    reportLocalMembers(this.client, service, circle);
    reportDevices(this.client, service, media, voice);
    keepWithSpace(this.client, service);

    // Talk and the host share this one object, so the room that arrive puts into it reaches both.
    const state = { instagramUser: { uid: 'ana' }, room: ROOMS[0] } as unknown as Host['state'];
    const world = {
      send: (kind: string, fields: object) =>
        this.inbox.processEvent(this.client, { ...fields, kind } as unknown as ToWorldMessage),
    } as Host['world'];
    this.talk = new Talk(world, state);
    const backend = {
      records: { read: async () => undefined },
      feeds: { add: async () => 'key', newKey: () => 'key', put: async () => undefined },
    };
    const toasts = { show: () => undefined };
    this.host = {
      backend,
      state,
      toasts,
      world,
      talk: this.talk,
      text: String,
      view: { withoutWorld: false },
    } as unknown as Host;
    this.arrive(0);
  }

  get here() {
    return ROOMS[this.room]!;
  }

  /**
   * What was posted in the old room stays in the queue, so the shell may read it only when it is
   * in the new one.
   */
  go(room: number): void {
    this.talk.leaveRoom();
    this.client.emit('leaving');
    this.arrive(room);
  }

  private arrive(room: number): void {
    this.room = room;
    const { id, noMute = false, noVideo = false } = this.here;
    Object.assign(this.client, { room: this.here });
    this.host.state.room = { id } as RoomRecord;
    this.talk.begin({ noMute, noVideo });
    this.client.emit('arrived');
    this.talk.arrive();
  }

  press(kind: MediaKind): void {
    if (kind === 'audio') this.talk.toggleMicrophone();
    else this.talk.toggleCamera();
  }

  /** Somebody whom the user has rung answers. */
  call(wanted: Wanted): void {
    this.calls.wishes.set(wanted);
    this.calls.prepare(EVA, this.host);
    if (this.calls.call()?.phase !== 'choosing') return;
    this.calls.ring(this.host);
    this.hear('newCellJitsi', { link: true, answer: true });
  }

  hear(kind: string, more: object): void {
    this.calls.take({ kind, senderUid: EVA.uid, senderName: 'Eva', ...more } as unknown as Notice, this.host);
  }

  speakElsewhere(): void {
    this.signals.emit('heard', { id: '2', uid: 'ana' }, 'I speak here now');
  }

  /**
   * Takes one message, so that a test can stop between two. The calls then get the members, or
   * null outside a call; with an empty queue nothing happens.
   */
  async read(): Promise<void> {
    const message = this.posted.shift();
    if (!message) return;
    await dispatch(message, this.host);
    this.calls.heed(this.talk.inCall() ? this.talk.members() : null, this.host);
  }

  async readAll(): Promise<void> {
    while (this.posted.length) await this.read();
  }

  /**
   * Lets promises run, reads all messages and allows one device, over and over until neither a
   * request nor a message is left. Two waiting requests take three rounds: the first two answer
   * one each, the third finds none.
   */
  async settle(): Promise<void> {
    do {
      await vi.advanceTimersByTimeAsync(0);
      await this.readAll();
    } while (this.devices.answer() || this.posted.length);
  }
}

/** The same numbers for the same seed. */
function dice(seed: number): (sides: number) => number {
  // Never starts at 0, which would stay 0 for ever. Seed 0 first gives 1 * 48271, so a roll with 2
  // sides is 1.
  let at = seed + 1;
  return (sides) => {
    at = (at * 48_271) % 2_147_483_647;
    return at % sides;
  };
}

beforeEach(() => {
  // Comes first, so that the window below gets the fake timers; the other way round it would keep
  // the real ones.
  vi.useFakeTimers();
  vi.stubGlobal(
    'window',
    Object.assign(new EventTarget(), { setTimeout, clearTimeout, setInterval, clearInterval }),
  );
  newDevice();
  vi.spyOn(console, 'warn').mockReturnValue();
});
afterEach(() => {
  vi.restoreAllMocks();
  vi.unstubAllGlobals();
  vi.useRealTimers();
});

test.each(['hangs up', 'is hung up on', 'goes to another room'] as const)(
  'whoever was silent before a call is silent again when one %s, at each moment of opening',
  async (way) => {
    // How many devices were allowed and how many messages were read when the call ends: 15 moments
    // for each way. Counts beyond what is waiting change nothing.
    for (const answered of [0, 1, 2])
      for (const read of [0, 1, 2, 3, 9]) {
        newDevice();
        const tab = new Tab();
        await tab.settle();
        tab.call({ audio: true, video: true });
        for (let i = 0; i < answered; i++) tab.devices.answer();
        await vi.advanceTimersByTimeAsync(0);
        for (let i = 0; i < read; i++) await tab.read();
        if (way === 'hangs up') tab.calls.hangUp(tab.host);
        else if (way === 'is hung up on') tab.hear('endCellJitsi', { answer: true });
        else tab.go(1);
        // Requests not answered so far are allowed only now, after the call has ended, and must
        // not leave a device open.
        await tab.settle();
        const open = KINDS.map((kind) => tab.devices.isOpen(kind));
        expect([...open, tab.talk.microphone(), tab.talk.camera()], `${answered} ${read}`).toEqual(
          Array(4).fill(false),
        );
      }
  },
);

test('whoever was heard and seen before a call is so again, unless they fell silent in it', async () => {
  // Each row says whether the call begins with both devices, whether both are pressed during it,
  // and whether they are open afterwards. Both were on before. Beginning a call in silence, as in
  // the second row, is not falling silent; pressing them off, as in the third, is.
  for (const [began, press, after] of [
    [true, false, true],
    [false, false, true],
    [true, true, false],
  ] as const) {
    newDevice();
    const tab = new Tab();
    for (const kind of KINDS) tab.press(kind);
    await tab.settle();
    tab.call({ audio: began, video: began });
    await tab.settle();
    expect(KINDS.map((kind) => tab.devices.isOpen(kind))).toEqual([began, began]);
    if (press) for (const kind of KINDS) tab.press(kind);
    tab.calls.hangUp(tab.host);
    await tab.settle();
    expect(KINDS.map((kind) => tab.devices.isOpen(kind))).toEqual([after, after]);
  }
});

/** Who may be heard and seen now, as the user themselves would tell it. */
class Asked {
  now: Wanted = { audio: false, video: false };
  private call?: { before: Wanted; began: Wanted };
  /** With the room one leaves the call, though the shell hears of it later. */
  private hasLeft = false;

  /**
   * In a call the room's rules don't count. Outside one, a wish for the microphone holds in the
   * square but not in the library or on the stage.
   */
  allows(kind: MediaKind, { here }: Tab): boolean {
    const hidden = kind === 'audio' ? here.noMute : here.noVideo;
    return this.now[kind] && (Boolean(this.call) || (!hidden && Boolean(here.jitsiKey)));
  }

  /** Whether the user is in a call follows from what they see. */
  follow(tab: Tab, wanted: Wanted): void {
    const talks = tab.calls.call()?.phase === 'talking';
    // Stays set while the shell still shows the call that was left, or the next lines would take
    // it for a new one.
    this.hasLeft &&= talks;
    if (talks && !this.call && !this.hasLeft) {
      // Keeps the object itself and gives now a copy: presses during the call must not change what
      // was wished before it.
      this.call = { before: this.now, began: wanted };
      this.now = { ...wanted };
    } else if (!talks) this.hangUp();
  }

  hangUp(): void {
    if (!this.call) return;
    const { before, began } = this.call;
    this.call = undefined;
    // A wish from before returns unless it was given up in the call. On before and at the
    // beginning, then muted: true && (false || false) is false. On before, but off from the
    // beginning: true && (false || true) is true.
    for (const kind of KINDS) this.now[kind] = before[kind] && (this.now[kind] || !began[kind]);
  }

  /**
   * Notes the call before hangUp forgets it; in the other order hasLeft would never be set.
   */
  leave(): void {
    this.hasLeft ||= Boolean(this.call);
    this.hangUp();
  }

  /**
   * Also changes the wishes from before the call, or hanging up would bring the microphone back.
   */
  speaksElsewhere(): void {
    this.now.audio = false;
    if (this.call) this.call.before.audio = false;
  }
}

test('nobody is heard or seen who hasn’t asked for it, and what was asked for last holds', async () => {
  for (let seed = 0; seed < 300; seed++) {
    newDevice();
    // Each choice of a run comes from this one sequence, so the seed in a failure's message
    // repeats it. Adding or reordering steps gives the seeds other runs.
    const roll = dice(seed);
    const tab = new Tab();
    const asked = new Asked();
    const told: (number | string)[] = [seed];
    let wanted = { audio: false, video: false };
    const steps: Record<string, () => void | Promise<void>> = {
      press: () => {
        const kind = KINDS[roll(2)]!;
        if (kind === 'audio' ? tab.here.noMute : tab.here.noVideo) return;
        tab.press(kind);
        asked.now[kind] = tab.talk.wanted[kind];
      },
      call: () => tab.call((wanted = { audio: roll(2) > 0, video: roll(2) > 0 })),
      hangUp: () => (tab.calls.call()?.phase === 'talking' ? tab.calls.hangUp(tab.host) : undefined),
      beHungUpOn: () => tab.hear('endCellJitsi', { answer: true }),
      // The roll may give the same room again. A room with noVideo ends the wish for the camera
      // until the next press, while noMute only suspends the one for the microphone.
      go: () => {
        asked.leave();
        tab.go(roll(ROOMS.length));
        if (tab.here.noVideo) asked.now.video = false;
      },
      elsewhere: () => {
        asked.speaksElsewhere();
        tab.speakElsewhere();
        return tab.readAll();
      },
      allow: () => void tab.devices.answer(),
      // Refuses on a 0 only, so about two times in three it allows.
      refuse: () => void tab.devices.answer(roll(3) > 0),
      read: () => tab.read(),
      settle: () => tab.settle(),
    };
    const names = Object.keys(steps);
    for (let i = 0; i < 60; i++) {
      const name = names[roll(names.length)]!;
      told.push(name);
      await steps[name]!();
      await vi.advanceTimersByTimeAsync(0);
      asked.follow(tab, wanted);
      // Only open devices are checked, since a closed one may still be waiting for its answer.
      for (const kind of KINDS)
        if (tab.devices.isOpen(kind))
          expect(asked.allows(kind, tab), `${kind}: ${told.join(' ')}`).toBe(true);
    }

    // Asked is not consulted from here on: in the square both buttons work, and the number of
    // presses decides.
    tab.go(0);
    await tab.settle();
    for (const kind of KINDS) {
      const before = tab.devices.isOpen(kind);
      const presses = 1 + roll(4);
      for (let i = 0; i < presses; i++) {
        tab.press(kind);
        if (roll(2)) tab.devices.answer();
        await vi.advanceTimersByTimeAsync(0);
        if (roll(2)) await tab.read();
      }
      await tab.settle();
      // An odd number of presses turns the device over, an even one leaves it as it was. Open
      // before and pressed three times gives true !== true, so it must be closed.
      expect(tab.devices.isOpen(kind), `${kind}: ${told.join(' ')}`).toBe(before !== (presses % 2 === 1));
    }
  }
});
