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

  /** The frame is being given another page. */
  expectPage(address: string): void {
    this.listening = false;
    this.room = undefined;
    this.watch.expect(address);
  }

  /** Tells the room with its things, now or as soon as the page listens. */
  setRoom(room: DeliveredRoom): void {
    const first = !this.room;
    this.room = room;
    if (!this.listening) return;
    if (first) this.introduce();
    else this.tellRoom();
  }

  private hear(message: FromWorldMessage, main: boolean): void {
    if (main) this.watch.heard();
    if (STEPS.includes(message.kind)) {
      if (main) void dispatch(message, this.host);
    } else if (message.kind === 'loadProgress') {
      if (main) this.host.view.load(message.finished / message.total);
    } else if (message.kind === 'worldReady') {
      if (main) this.greet();
    } else this.zone.run(() => void dispatch(message, this.host));
  }

  private greet(): void {
    this.listening = true;
    if (this.room) this.introduce();
  }

  /** With what stands there now: things have changed since the room was read, while the page was loading. */
  private tellRoom(): void {
    const { world, backend } = this.host;
    const room = this.room!;
    const userItens = backend.items.present(documents.roomItems(room.id)) ?? room.userItens;
    world.send('setRoom', { room: { ...asRead(room), userItens } });
  }

  /** The user first: a page that learns who it belongs to forgets everybody else. */
  private introduce(): void {
    const { world, state, presence } = this.host;
    world.send('addMe', { user: state.instagramUser! });
    this.tellRoom();
    presence?.people.introduce();
  }
}
