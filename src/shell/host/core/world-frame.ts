import type { NgZone } from '@angular/core';
import { asRead } from '../../../backend/as-read';
import { documents } from '../../../catalogue';
import type { FromWorldMessage } from '../../../bridge/messages';
import { listenToWorld } from '../../../bridge/shell-side';
import type { DeliveredRoom } from '../../../model/room';
import { dispatch } from './dispatcher';
import type { Host } from './host';
import { PageWatch } from './page-watch';
import { GAME_FRAME } from './world-port';

/** The dialog's frame that shows a second room. */
const SUB_ROOM_FRAME = 'roomItemFrame';
/** Come many times a second and change nothing on the shell's screen: no view is drawn anew for them. */
const STEPS: readonly string[] = ['position', 'registerClick', 'holdThing'];

/** The conversation with the world page: hears it, and tells a page that has just opened what it must know. */
export class WorldFrame {
  private listening = false;
  /** The user is in the room. */
  private entered = false;
  private room?: DeliveredRoom;
  private readonly watch: PageWatch;

  constructor(
    private readonly host: Host,
    private readonly zone: NgZone,
  ) {
    this.watch = new PageWatch(host.view);
  }

  /** Returns the end of listening. */
  listen(): () => void {
    const end = this.host.quietly(() =>
      listenToWorld(
        () => [GAME_FRAME, SUB_ROOM_FRAME],
        (message, frame) => this.hear(message, frame === GAME_FRAME),
      ),
    );
    return () => {
      this.watch.end();
      end();
    };
  }

  /** The frame is being given another page, unless that has been open for a while. */
  expectPage(address: string): void {
    const { view } = this.host;
    const ahead = view.ahead();
    this.listening = ahead?.address === address && ahead.listens;
    view.ahead.set(undefined);
    this.entered = false;
    this.room = undefined;
    this.watch.expect(address);
    if (this.listening) this.watch.heard();
  }

  /** Tells who the user is, now or as soon as the page listens: they can walk before the room's things are known. */
  addUser(): void {
    this.entered = true;
    if (this.listening) this.tellUser();
  }

  /** Tells the room with its things, now or as soon as the page listens. */
  setRoom(room: DeliveredRoom): void {
    const first = !this.room;
    this.room = room;
    if (!this.listening) return;
    this.tellRoom();
    if (first) this.host.presence?.people.introduce();
  }

  private hear(message: FromWorldMessage, main: boolean): void {
    if (main) this.watch.heard();
    if (STEPS.includes(message.kind)) {
      if (main) void dispatch(message, this.host);
    } else if (message.kind === 'loadProgress') {
      if (main) this.host.view.load(message.finished, message.total);
    } else if (message.kind === 'worldReady') {
      if (main) this.greet();
    } else this.zone.run(() => void dispatch(message, this.host));
  }

  private greet(): void {
    this.listening = true;
    // The user first: a page that learns who it belongs to forgets everybody else.
    if (this.entered) this.tellUser();
    if (!this.room) return;
    this.tellRoom();
    this.host.presence?.people.introduce();
  }

  private tellUser(): void {
    this.host.world.send('addMe', { user: this.host.state.instagramUser! });
  }

  /** With what stands there now: things have changed since the room was read, while the page was loading. */
  private tellRoom(): void {
    const { world, backend } = this.host;
    const room = this.room!;
    const userItens = backend.items.present(documents.roomItems(room.id)) ?? room.userItens;
    world.send('setRoom', { room: { ...asRead(room), userItens } });
  }
}
