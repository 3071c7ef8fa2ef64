import type { Frame, Page } from 'playwright-core';
import { expect } from 'vitest';
import { DEFAULT_WORLD } from '../../src/model/platform';
import type { PositionDocument } from '../../src/model/position';
import type { Client } from '../../src/world/client/client';
import type { CharacterContainer3D } from '../../src/world/characters/container-3d';
import type { Site } from './site';
import { PATIENCE, visit, wait } from './visit';

declare const worldClient: Client;

/** Small, so that many frames a second are drawn without a graphics card. */
const SCREEN = { width: 400, height: 260 };

/** Somebody who visits a room. */
export class Visitor {
  uid = '';

  constructor(readonly page: Page) {}

  /** On a page of their own, or on one that a test has prepared. */
  static async enter(site: Site, room: string, prepared?: Page): Promise<Visitor> {
    const path = `/gameevent/${DEFAULT_WORLD}?room=${room}`;
    await prepared?.goto(path);
    const visitor = new Visitor(prepared ?? (await visit(site, path, SCREEN)));
    await visitor.arrive();
    return visitor;
  }

  /** Somebody who is on the way into a room already. */
  static async follow(page: Page): Promise<Visitor> {
    const visitor = new Visitor(page);
    await visitor.arrive();
    return visitor;
  }

  /** Waits until the world stands with its things, and the user in it. */
  async arrive(): Promise<void> {
    await this.page.locator('world-bar').waitFor({ state: 'attached', timeout: 2 * PATIENCE });
    const isWhole = () => Boolean(worldClient.people.self && worldClient.things.areShown);
    await expect.poll(() => this.world().evaluate(isWhole), wait).toBe(true);
    this.uid = await this.world().evaluate(() => worldClient.uid);
  }

  async reload(): Promise<void> {
    await this.page.reload();
    await this.arrive();
  }

  /** Where this visitor's world page shows somebody; undefined when it does not know them. */
  sees({ uid }: Visitor): Promise<PositionDocument | undefined> {
    return this.world().evaluate((id) => worldClient.people.find(id)?.position, uid);
  }

  /** Where this visitor sees somebody's figure in a room of tiles, in tiles; undefined when there is none. */
  seesFigure({ uid }: Visitor): Promise<{ x: number; y: number } | undefined> {
    return this.world().evaluate((id) => {
      const figure = worldClient.engine.find(id);
      if (!figure || figure.hidden) return undefined;
      const { tile } = worldClient.flat!;
      return { x: figure.translation.x / tile, y: figure.translation.y / tile };
    }, uid);
  }

  /** Address of the model in which this visitor sees somebody; undefined while it is on its way. */
  seesModel({ uid }: Visitor): Promise<string | undefined> {
    return this.world().evaluate((id) => {
      const somebody = worldClient.engine.find(id) as CharacterContainer3D | undefined;
      return somebody?.figure.avatar?.address;
    }, uid);
  }

  /** The name of a thing in the room; undefined when it is not there. */
  finds(thing: string): Promise<string | undefined> {
    return this.world().evaluate(
      (id) => worldClient.visit.userItens.find(({ objectId }) => objectId === id)?.name,
      thing,
    );
  }

  /** Where the own figure stands. */
  place(): Promise<{ x: number; y: number }> {
    return this.world().evaluate(() => ({ x: worldClient.pose.at.x, y: worldClient.pose.at.y }));
  }

  walks(): Promise<boolean> {
    return this.world().evaluate(() => worldClient.pose.walking);
  }

  /** Walks with the keyboard until the figure is so far from where it was. */
  async walk(metres: number): Promise<void> {
    const from = await this.place();
    await this.page.locator('#gameFrame').focus();
    await this.page.keyboard.down('ArrowUp');
    await expect
      .poll(async () => {
        const { x, y } = await this.place();
        return Math.hypot(x - from.x, y - from.y);
      }, wait)
      .toBeGreaterThan(metres);
    await this.page.keyboard.up('ArrowUp');
  }

  /** What the own figure does. */
  plays(): Promise<string> {
    return this.world().evaluate(() => worldClient.pose.clip);
  }

  /** The world page itself. */
  world(): Frame {
    const frame = this.page.frames().find((one) => one.url().includes('/gamephoto.html'));
    if (!frame) throw new Error('No world page is open.');
    return frame;
  }
}
