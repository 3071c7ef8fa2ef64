/*
 * Puts a character into a flat room: a figure with a label, a click that starts a talk, and a
 * health bar for hostile ones. The record decides name, click and looks through updateItemFromDb,
 * while update takes place, direction and hit points from the game server's lead. Without a lead
 * the figure keeps its last place.
 */
import { NPC_DEFAULTS } from '../../../game/npc';
import { Entity, Sprite } from '../../../engine/core';
import { npcIdOf } from '../../../game/room-objects';
import type { ItemDocument } from '../../../model/item';
import { safeUrl } from '../../../model/safe-url';
import { healthCell } from '../../characters/fighters';
import { Label } from '../../characters/labels/label';
import type { Client } from '../../client/client';
import { FlatThing } from '../items/flat-thing';
import { Lead, StreamedNpc } from '../items/streamed';
import { Character2D } from '../people/character-2d';
import type { Named } from '../people/names';
import type { FlatStage } from '../stage';
import { thingSheet } from '../textures';

/** In tiles. */
const HEIGHT = 2.05;
const BAR = { width: 1.2, height: 0.2 } as const;
const OVER_BAR = 2.4;

/** Somebody who belongs to a flat room. The game server walks them about; without one they stand where they were put. */
export class NPCContainer2D extends FlatThing implements Named {
  static override readonly classId: string = 'NPCContainer2D';
  readonly height: number;
  readonly character: Character2D;
  readonly label = new Label(false);
  readonly isSelf = false;
  readonly sits = false;
  private readonly lead: Lead;
  private health: Sprite | undefined;

  constructor(client: Client, stage: FlatStage, record: ItemDocument) {
    super(client, stage);
    this.height = HEIGHT * stage.tile;
    const { tile, light } = stage;
    this.character = new Character2D(client.engine.textures, tile, light, this.usual).mount(this);
    this.lead = new Lead(stage, StreamedNpc, () => {
      // Read when the message is sent, so a position that changed since construction counts. A
      // record without one gives 0, 0.
      const { x = 0, y = 0 } = this.record.position ?? {};
      const nid = npcIdOf(this.dbObject);
      client.game?.send('npcEntity', { nid, room: client.room.id, initPos: { x, y, z: 0 } });
    });
    // This comes last because it ends in renew(), which needs the character, and may hang a health
    // bar at this.height.
    this.updateItemFromDb(record);
  }

  override get isUseful(): boolean {
    return true;
  }

  /**
   * Undefined as long as there is no health bar.
   */
  get above(): number | undefined {
    return this.health && OVER_BAR;
  }

  override updateItemFromDb(record: ItemDocument): void {
    super.updateItemFromDb(record);
    const { hostile, profile_picture: photo } = record.param ?? {};
    this.label.call(record.name ?? '', typeof photo === 'string' ? photo : '');
    const { triggers } = this;
    // When this equals the record's own objectId, no talk is offered; a click action that is
    // already there stays as it is.
    const npcId = npcIdOf(record);
    // One doesn't talk with whoever swings a sword.
    if (!triggers.onClick?.length && npcId !== record.objectId && hostile !== true)
      triggers.onClick = [{ kind: 'npcTalk', param: { npcId } }];
    this.renew();
    // The bar is made once; later updates of a hostile record keep the same sprite.
    if (hostile === true) this.health ??= this.showHealth();
  }

  /** The room's pictures may be others now. One of them is shown as it is; else it wears a sheet of poses. */
  renew(): void {
    // The room's own picture wins if its address differs from the thumbnail, cut by its columns
    // and rows, or taken whole without them. Otherwise the avatar in param comes first, then the
    // thumbnail's picture, then the default avatar. An empty string falls through to the next.
    const { character, client, dbObject } = this;
    const { param, thumbnail } = dbObject;
    const own = thingSheet(client.room, { thumbnail });
    if (own && own.url !== thumbnail) character.setAvatar(own.url, own.cols ?? 1, own.rows ?? 1);
    else {
      const sheet = typeof param?.avatar === 'string' && param.avatar;
      character.setAvatar(sheet || safeUrl(own?.url) || this.usual());
    }
  }

  override update(_delta: number, time: number): void {
    const { client, character, health } = this;
    const lead = this.lead.get(npcIdOf(this.dbObject), Boolean(client.game?.connected), time);
    if (!lead) return;
    const { x, y, z } = lead.translation;
    this.translateTo(x, y, z);
    character.doAnimation(lead.direction || 'stop');
    if (!health || lead.hitPoints === undefined) return;
    // Missing, zero or unreadable hit points fall back to the default, as NaN and 0 are both
    // falsy. With 50 left of 200 the cell is chosen for 25 percent.
    const full = Number(this.dbObject.param?.hitPoints) || NPC_DEFAULTS.hitPoints;
    // Whoever has lost nothing has a full bar, however much they can bear.
    health.cell = healthCell((100 * lead.hitPoints) / full);
  }

  private readonly usual = () => this.stage.gameTexture.get('defaultAvatar')?.url ?? '';

  /**
   * Returns the sprite and not the entity that carries it, because update() changes the sprite's
   * cell.
   */
  private showHealth(): Sprite {
    const { gameTexture, tile } = this.stage;
    const bar = new Entity().mount(this).translateTo(0, 0, this.height);
    bar.depth = 2;
    const sprite = new Sprite(gameTexture.get('healthbar') ?? null, 4);
    bar.paint = sprite.size(BAR.width * tile, BAR.height * tile);
    return sprite;
  }
}
