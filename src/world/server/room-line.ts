import { whenBackOnline } from '../../bridge/world-side';
import { Entity } from '../../engine/core';
import { NetworkClient } from '../../engine/core/network/client';
import { EntityStream } from '../../engine/core/network/entity-stream';
import { overSocket } from '../../engine/core/network/transport';
import type { PageCommands, ServerCommands } from '../../game/commands';
import { foregroundMapOf } from '../../game/streamed-classes';
import type { StatusChange } from '../../game/records';
import { viewOf, type DeliveredRoom } from '../../model/room';
import { pointOf } from '../../model/spacial';
import type { Client } from '../client/client';
import type { GameLine } from '../client/game';
import { gameServerOf, tokenFor } from './address';
import { takeServerCommands } from './commands';

/**
 * Milliseconds before each new attempt; the last one repeats. People walk on meanwhile, so a server that starts again
 * within a minute bothers nobody.
 */
const PAUSES = [500, 2000, 5000];
/** After so many they are told. */
const PATIENCE = 14;
/** Streamed people are shown so much later than they are told of. */
const BEHIND = 80;
const TILE = 128;

/** The line to one room's game server. It comes back by itself after a short failure. */
export class RoomLine implements GameLine {
  private readonly network: NetworkClient<PageCommands, ServerCommands>;
  private ground: Entity | undefined;
  private readonly stepped;
  private attempt = 0;
  private retry = 0;
  private opened = false;
  private wasIn = false;
  /** The user's signs that stay: a game server that starts again knows nothing of them. */
  private readonly signs: Pick<StatusChange, 'action' | 'speech'> = {};
  /** Ends what people are told while the line is gone. */
  private back = new AbortController();
  private readonly stopWaiting = whenBackOnline(() => this.comeBack());

  constructor(
    private readonly client: Client,
    private readonly room: DeliveredRoom,
  ) {
    const { engine } = client;
    const entities = new EntityStream(engine);
    this.network = new NetworkClient({
      connect: (address, events) => overSocket(new WebSocket(address), events),
      now: () => performance.now(),
      onLost: () => this.lose(),
      stream: {
        // A page that shows fewer kinds of things leaves the others out.
        create: (announced) => (engine.defines(announced.classId) ? entities.create(announced) : undefined),
        renderLatency: BEHIND,
      },
    });
    takeServerCommands(client, room, this.network);
    this.stepped = engine.on('stepped', () => this.network.update());
  }

  get connected(): boolean {
    return this.network.connected;
  }

  send<Name extends keyof PageCommands>(name: Name, payload: PageCommands[Name]): void {
    if (name === 'updateUserStatus') this.note(payload as StatusChange);
    if (this.connected) this.network.send(name, ...([payload] as never));
  }

  private note({ action, speech, keepit }: StatusChange): void {
    if (action !== undefined && keepit) this.signs.action = action;
    if (speech !== undefined) this.signs.speech = speech;
  }

  open(): void {
    if (this.opened) return;
    this.opened = true;
    // What the server streams stands on an entity of this name. Flat rooms have it.
    const { flat, mainScene } = this.client;
    if (!flat) this.ground = new Entity(foregroundMapOf(this.room.id)).mount(mainScene);
    void this.connect();
  }

  close(): void {
    this.opened = false;
    this.back.abort();
    this.stopWaiting();
    window.clearTimeout(this.retry);
    this.client.engine.off(this.stepped);
    this.network.stop();
    this.ground?.destroy();
  }

  private async connect(): Promise<void> {
    window.clearTimeout(this.retry);
    const server = gameServerOf(this.client.page, this.room);
    const token = this.client.page.token ?? (await tokenFor(server).catch(() => ''));
    if (this.opened) this.network.start(server, () => this.enter(), token);
  }

  private enter(): void {
    const { client, room } = this;
    const { x, y } = pointOf(room.defaultPlace);
    this.attempt = 0;
    this.back.abort();
    this.back = new AbortController();
    this.wasIn = true;
    this.network.send('playerEntity', {
      uid: client.uid,
      room: room.id,
      initPos: { x, y },
      tileSize: room.tileSize ?? TILE,
      iso: Boolean(room.nonisometric),
    });
    if (Object.keys(this.signs).length)
      this.network.send('updateUserStatus', { ...this.signs, keepit: true });
    if (!client.flat) return;
    // Server and page begin at the same place: where the user was before, or where a door has led.
    const { at, clip } = client.pose;
    const location = { x: at.x, y: at.y };
    this.network.send('updateUserStatus', { location, ...(clip.startsWith('sit') && { state: clip }) });
  }

  private comeBack(): void {
    if (this.connected) return this.network.doubt();
    if (this.opened) void this.connect();
  }

  private lose(): void {
    if (!this.opened) return;
    const pause = PAUSES[this.attempt] ?? PAUSES.at(-1)!;
    this.attempt += 1;
    // 3D rooms do without a game server that was never there: only signs are missing.
    const isNeeded = this.wasIn || viewOf(this.room) === 'flat';
    if (isNeeded && this.attempt === PATIENCE) void this.client.onConnectionError(this.back.signal);
    this.retry = window.setTimeout(() => void this.connect(), pause);
  }
}
