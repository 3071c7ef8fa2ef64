/*
 * Plays one user on the game server over a WebSocket. Entering opens the line, asks for a place in
 * the room and starts a timer. Each tick takes in what has arrived and, once the bot's own figure
 * is reported standing, asks for another walk. Those reports come through the followers made for
 * announced figures, which share one map with the timer. A bot with a place to keep to still
 * ticks, but asks for no walks.
 */
import { WebSocket } from 'ws';
import { NetworkClient } from '../../src/engine/core/network/client';
import { overSocket, type Connect } from '../../src/engine/core/network/transport';
import type { Follower } from '../../src/engine/core/network/stream-view';
import type { Announced } from '../../src/engine/core/network/streamed';
import type { PageCommands, ServerCommands } from '../../src/game/commands';
import { streamedClasses } from '../../src/game/streamed-classes';

/**
 * Milliseconds between two ticks of the timer, so ten a second.
 */
const FRAME = 100;
/** How far one walk leads, in tiles. */
const STROLL = 8;

export interface GameBotOptions {
  address: string;
  room: string;
  /** Says who the bot is: an ID token. */
  token: string;
  /** Is shown what arrives, for measurements. */
  received?: (message: Uint8Array) => void;
  /** Keeps to this place instead of walking about. */
  stays?: { x: number; y: number };
}

/** A user without a person: enters a room on its game server and walks about there. */
export class GameBot {
  /** How many others it is shown. */
  others = 0;
  private id = '';
  private start = { x: 0, y: 0 };
  private standing = new Map<string, boolean>();
  /**
   * Does nothing until enter() puts its promise's reject here, so a loss can be reported at any
   * time. Once the promise has resolved, rejecting it has no effect, and only the lost callback
   * tells of the break.
   */
  private refused: (reason: Error) => void = () => undefined;
  private timer: ReturnType<typeof setInterval> | undefined;
  private readonly network: NetworkClient<PageCommands, ServerCommands>;

  constructor(
    private readonly options: GameBotOptions,
    lost: () => void,
  ) {
    this.network = new NetworkClient<PageCommands, ServerCommands>({
      connect: this.connect,
      now: () => performance.now(),
      onLost: () => {
        clearInterval(this.timer);
        this.refused(new Error(`There is no game server at ${options.address}.`));
        lost();
      },
      stream: { renderLatency: 80, create: (announced) => this.meet(announced) },
    });
    this.network.define('playerEntity', ({ id, x, y }) => {
      this.id = id;
      this.start = { x, y };
    });
  }

  enter(): Promise<void> {
    const { address, room, token } = this.options;
    return new Promise((resolve, reject) => {
      this.refused = reject;
      this.network.start(
        address,
        () => {
          this.network.send('playerEntity', {
            uid: '',
            room,
            initPos: { x: 0, y: 0 },
            tileSize: 0,
            iso: false,
          });
          this.sit('');
          this.timer = setInterval(() => this.live(), FRAME);
          resolve();
        },
        token,
      );
    });
  }

  stop(): void {
    clearInterval(this.timer);
    this.network.stop();
  }

  /** On the place to which it keeps. */
  sit(state: string): void {
    const { stays } = this.options;
    if (stays) this.network.send('updateUserStatus', { location: stays, state });
  }

  private live(): void {
    this.network.update();
    if (this.options.stays) return;
    if (!this.standing.get(this.id)) return;
    // Cleared at once, or each tick would send another target until the server reports the figure
    // moving. The next standing report sets it again.
    this.standing.set(this.id, false);
    // Measured from the start, not from where the bot stands, so walks don't drift away. From tile
    // 10, a random 0.75 gives 10 + 0.5 * 8 = 14.
    const near = (tile: number) => Math.round(tile + (2 * Math.random() - 1) * STROLL);
    this.network.send('playerControlToTile', { x: near(this.start.x), y: near(this.start.y) });
  }

  private meet({ id }: Announced): Follower {
    this.others += 1;
    return {
      streamSections: streamedClasses.user.sections,
      place: () => undefined,
      streamSectionData: (section, data) => {
        // A direction that begins with P, or is exactly "stop", counts as standing; any other
        // means walking.
        if (section === 'direction') this.standing.set(id, data.startsWith('P') || data === 'stop');
      },
      destroy: () => {
        this.others -= 1;
        this.standing.delete(id);
      },
    };
  }

  /**
   * A field initialiser runs before the constructor's body, so this is already set when the
   * network client is built there.
   */
  private readonly connect: Connect = (address, events) =>
    overSocket(new WebSocket(address), {
      ...events,
      // Comes after the spread so that it replaces the client's own handler, which it must
      // therefore call itself.
      received: (message) => {
        this.options.received?.(message);
        events.received(message);
      },
    });
}
