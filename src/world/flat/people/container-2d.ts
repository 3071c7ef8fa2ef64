import { Entity, type Vector } from '../../../engine/core';
import { seesAcross } from '../../../model/room';
import { WALK_SPEED } from '../../../game/walker';
import { showHealth } from '../../characters/fighters';
import { Label } from '../../characters/labels/label';
import { nameOver } from '../../characters/names';
import { clipOf } from '../../characters/signs';
import { opacityAt } from '../../characters/transparency';
import type { Client } from '../../client/client';
import type { Person } from '../../client/people';
import type { FlatStage, SitSpot } from '../stage';
import { Character2D } from './character-2d';
import { sheetOf } from './looks';
import { Whereabouts } from './whereabouts';

/** Off the tile's middle, for seats that say nothing, in parts of a tile. */
const ON_SEAT: Record<string, Vector> = {
  sitSE: { x: 0.25, y: 0, z: 0.025 },
  sitSW: { x: 0, y: 0.25, z: 0.025 },
  sitNW: { x: 0, y: 0, z: 0.1 },
  sitNE: { x: 0, y: 0, z: 0.1 },
};

/** Seconds that others may take longer to come back to a game server that was away: two of a page's attempts. */
const COMES_BACK = 10;

/** One user in a room of tiles: the drawn body, and what moves it. */
export class CharacterContainer2D extends Entity {
  static override readonly classId: string = 'CharacterContainer2D';
  readonly character: Character2D;
  readonly label = new Label(false);
  readonly whereabouts: Whereabouts;
  private direction = 'stop';
  /** Seconds that the game server hasn't shown the user for, while it was there. */
  private missing = 0;

  constructor(
    private readonly client: Client,
    private readonly stage: FlatStage,
    readonly person: Person,
  ) {
    super(person.uid);
    this.mount(stage.foreground);
    this.character = new Character2D(client.engine.textures, stage.tile, stage.light).mount(this);
    this.whereabouts = new Whereabouts(stage);
    if (person.position) this.whereabouts.reported(person.position, client.engine.time);
    this.updateUser();
    this.hide();
  }

  get isSelf(): boolean {
    return this.person.uid === this.client.uid;
  }

  get sits(): boolean {
    return this.direction.startsWith('sit');
  }

  /** The record has changed. */
  updateUser(): void {
    const { record } = this.person;
    this.character.setAvatar(sheetOf(record, this.client.page.config));
    this.label.call(nameOver(this.client, record), record.profile_picture);
  }

  step(seconds: number): void {
    const { client, label, person, stage, character, translation } = this;
    const { x, y } = translation;
    if (!this.locate(seconds) || !this.isSeen()) {
      this.hide();
      person.seenAt = undefined;
      return;
    }
    const seen = (person.seenAt ??= { x: 0, y: 0 });
    seen.x = translation.x / stage.tile;
    seen.y = translation.y / stage.tile;
    // Such a room is a table top: people are heard there, and nobody stands on it.
    if (client.room.menuConfig?.noAvatar === true) {
      this.hide();
      return;
    }
    // What was hidden comes from nowhere, not from where it was last.
    const way = this.hidden || seconds === 0 ? 0 : Math.hypot(translation.x - x, translation.y - y);
    this.show();
    const speed = way / stage.tile / (seconds || 1);
    character.pace = Math.min(2.2, Math.max(0.6, speed / WALK_SPEED || 1));
    this.act();
    label.showSigns(person, client.engine.textures);
    showHealth(client, label, person);
    this.opacity = opacityAt(
      client.room,
      translation.x / stage.tile,
      translation.y / stage.tile,
      this.opacity,
    );
  }

  /** The own user is where the control has them, others where the game server shows them or presence tells. */
  private locate(seconds: number): boolean {
    const { client, person, stage, whereabouts } = this;
    const streamed = client.people.streamed.get(person.uid);
    if (this.isSelf) {
      const { at, clip } = client.pose;
      this.direction = clip;
      this.translateTo(at.x * stage.tile, at.y * stage.tile, 0);
      return client.visit.placed && client.room.menuConfig?.noAvatar !== true;
    }
    const { connected = false } = client.game ?? {};
    this.missing = connected && !streamed ? this.missing + seconds : 0;
    if (streamed) {
      this.direction = streamed.direction;
      this.translateTo(streamed.translation.x, streamed.translation.y, 0);
      return true;
    }
    // The game server knows best who is here, once all are back.
    if (!whereabouts.known || (connected && (this.hidden || this.missing > COMES_BACK))) return false;
    whereabouts.follow(client.engine.time, seconds);
    this.direction = whereabouts.direction;
    this.translateTo(whereabouts.place.x * stage.tile, whereabouts.place.y * stage.tile, 0);
    return true;
  }

  /** Areas of the floor hide who is in them, and who is outside. */
  private isSeen(): boolean {
    const { client, stage, translation } = this;
    const { spaces } = client.room;
    if (this.isSelf || !spaces?.length) return true;
    const place = { x: translation.x / stage.tile, y: translation.y / stage.tile };
    return seesAcross(spaces, client.pose.at, place);
  }

  private act(): void {
    const { character, direction, person, stage } = this;
    const rests = /^(P|stop)/.test(direction);
    character.doAnimation((rests && clipOf(person)) || direction);
    const offset = ON_SEAT[direction];
    if (offset) {
      this.sit(offset, stage.seatAt(stage.foreground.tileOf(this.translation)));
    } else character.translateTo(0, 0, 0);
  }

  private sit({ x, y, z }: Vector, spot: SitSpot | undefined): void {
    const { character, stage } = this;
    if (spot?.dx || spot?.dy || spot?.dz) character.translateTo(spot.dx, spot.dy, spot.dz);
    else character.translateTo(x * stage.tile, y * stage.tile, z * stage.tile);
  }
}
