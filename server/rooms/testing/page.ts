import { setTimeout as pause } from 'node:timers/promises';
import { WebSocket } from 'ws';
import { NetworkClient } from '../../../src/engine/core/network/client';
import type { Announced, Pose } from '../../../src/engine/core/network/streamed';
import { overSocket } from '../../../src/engine/core/network/transport';
import type { PageCommands, ServerCommands } from '../../../src/game/commands';
import { streamedClasses } from '../../../src/game/streamed-classes';

/** What a page sees of an entity. */
export interface Seen {
  announced: Announced;
  x: number;
  y: number;
  texts: Record<string, string>;
  /** Every direction it was ever told, and every height on the map it was ever shown at. */
  directions: string[];
  heights: number[];
}

const sectionsOf = (classId: string): readonly string[] =>
  Object.values(streamedClasses).find((streamed) => streamed.classId === classId)!.sections;

/** A page without a screen: connects as a user, keeps what it is shown, and lets a test wait for more. */
export class Page {
  readonly seen = new Map<string, Seen>();
  readonly heard: { name: string; payload: unknown }[] = [];
  lost = false;
  readonly network = new NetworkClient<PageCommands, ServerCommands>({
    connect: (address, events) => overSocket(new WebSocket(address), events),
    now: () => performance.now(),
    onLost: () => (this.lost = true),
    stream: { renderLatency: 80, create: (announced) => this.show(announced) },
  });

  async enter(address: string, uid: string, room: string, token = uid): Promise<this> {
    const connected = new Promise<void>((resolve) => this.network.start(address, resolve, token));
    await connected;
    for (const name of [
      'playerEntity',
      'npcEntity',
      'ballEntity',
      'updateUserStatus',
      'sendDamage',
      'muteAll',
    ] as const) {
      this.network.define(name, (payload) => this.heard.push({ name, payload }));
    }
    this.network.send('playerEntity', {
      uid: 'somebody else',
      room,
      initPos: { x: 0, y: 0 },
      tileSize: 40,
      iso: true,
    });
    await this.until(() => this.find(uid));
    return this;
  }

  find(uid: string): Seen | undefined {
    return [...this.seen.values()].find(({ announced: { classId, createData } }) => {
      const told = createData as unknown[];
      // Others may call themselves like that.
      return classId === streamedClasses.user.classId ? told[2] === uid : told.includes(uid);
    });
  }

  /** Runs the page's frames until the condition holds, however busy the computer. */
  async until<T>(condition: () => T | undefined | false): Promise<T> {
    for (let frame = 0; frame < 10_000; frame++) {
      this.network.update();
      const found = condition();
      if (found) return found;
      await pause(10);
    }
    throw new Error(`It never came: ${condition.toString()}`);
  }

  private show(announced: Announced) {
    const seen: Seen = { announced, x: NaN, y: NaN, texts: {}, directions: [], heights: [] };
    this.seen.set(announced.id, seen);
    return {
      streamSections: sectionsOf(announced.classId),
      place: ({ translation: { x, y } }: Pose) => {
        Object.assign(seen, { x, y });
        seen.heights.push(y);
      },
      streamSectionData: (section: string, data: string) => {
        seen.texts[section] = data;
        if (section === 'direction') seen.directions.push(data);
      },
      destroy: () => this.seen.delete(announced.id),
    };
  }
}
