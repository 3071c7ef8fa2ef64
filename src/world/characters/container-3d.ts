import { Entity } from '../../engine/core';
import type { PositionDocument } from '../../model/position';
import { sameSpace } from '../../model/same-space';
import type { Client } from '../client/client';
import type { Seat } from '../client/ground';
import type { Person } from '../client/people';
import { SEAT_HEIGHT } from '../control/walk';
import { Character3D } from './character-3d';
import type { Crowd } from './crowd/crowd';
import type { Figure } from './crowd/figure';
import { getUrl } from './crowd/wardrobe';
import { Label } from './labels/label';
import { Trail, type Place } from './trail';

/** Somebody on a seat reports the seat's own place. */
const SEATED = 0.15;

/** One user in a 3D room: the body, and what moves it. */
export class CharacterContainer3D extends Entity {
  static override readonly classId: string = 'CharacterContainer3D';
  readonly character: Character3D;
  readonly label: Label;
  private readonly trail = new Trail();
  private readonly place: Place = { x: 0, y: 0, z: 0, yaw: 0 };
  private avatarUrl: string | undefined;
  private jumped = true;

  constructor(
    private readonly client: Client,
    crowd: Crowd,
    readonly person: Person,
  ) {
    super(person.uid);
    this.character = new Character3D(crowd).mount(this as Entity);
    this.label = new Label(this.isSelf);
    this.updateUser();
    if (person.position) this.reported(person.position);
  }

  get isSelf(): boolean {
    return this.person.uid === this.client.uid;
  }

  /** The record has changed. */
  updateUser(): void {
    const url = getUrl(this.person.record.avatarUrl);
    if (url !== this.avatarUrl) this.character.setAvatar(url);
    this.avatarUrl = url;
    const { full_name, profile_picture } = this.person.record;
    const photo = profile_picture ? this.client.engine.textures.load(profile_picture) : null;
    this.label.call(full_name || `Usuario Deslogado${this.person.uid}`, photo);
  }

  /** Shows a line over the head for five seconds, in the name's place. */
  toggleUserText(line: string): void {
    this.label.say(line, this.client.engine.time);
  }

  get figure(): Figure {
    return this.character.figure;
  }

  /** Presence tells a new place. The first one of a visit carries ten times the time. */
  reported({ x, y, z = 0, o = 0, t, f }: PositionDocument): void {
    const sent = t && t < 1e13 ? t : undefined;
    const place = { x: Number(x), y: Number(y), z: Number(z), yaw: Number(o) };
    if (this.trail.add(place, this.client.engine.time, { sent, last: f })) this.jumped = true;
  }

  step(seconds: number): void {
    const { client, character, place } = this;
    const { acting, stance } = character.figure;
    const { x, y } = stance;
    if (this.isSelf) this.followPose();
    else this.trail.read(client.engine.time, place);
    const speed = this.jumped || seconds === 0 ? 0 : Math.hypot(place.x - x, place.y - y) / seconds;
    this.jumped = false;
    character.figure.speed = speed;
    character.updatePosition(place);
    const seat = !this.isSelf && speed < 0.05 ? this.seat() : undefined;
    stance.yaw = seat?.yaw ?? place.yaw;
    const clip = this.isSelf ? client.pose.clip : seat ? 'sit' : 'stop';
    if (clip !== acting.oldAction) acting.play(clip);
    character.setVisibility(client.view.panelView || !this.isSeen());
  }

  /** The own user was put somewhere. */
  jump(): void {
    this.jumped = true;
  }

  private followPose(): void {
    const { at, yaw } = this.client.pose;
    Object.assign(this.place, at);
    this.place.yaw = yaw;
  }

  /** People are seen in their own space and from those that look into it. */
  private isSeen(): boolean {
    const { person, client } = this;
    if (this.isSelf) return !client.view.hidesSelf;
    const { mySpace } = client.visit;
    if (!person.position) return false;
    const { sp, spa } = person.position;
    return sameSpace(sp, mySpace) || !!spa?.some((space) => sameSpace(space, mySpace));
  }

  private seat(): Seat | undefined {
    const { x, y, z } = this.place;
    return this.client.ground.seats.find(
      (seat) =>
        Math.abs(seat.x - x) < SEATED && Math.abs(seat.y - y) < SEATED && Math.abs(seat.z - SEAT_HEIGHT - z) < SEATED,
    );
  }
}
