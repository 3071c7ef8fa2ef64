import { Entity } from '../../engine/core';
import type { PositionDocument } from '../../model/position';
import { covers } from '../../model/room';
import { sameSpace } from '../../model/same-space';
import type { Client } from '../client/client';
import type { Seat } from '../client/ground';
import type { Person } from '../client/people';
import { SEAT_HEIGHT } from '../control/walk';
import { turn } from '../control/yaw';
import { Character3D, HIPS } from './character-3d';
import type { Crowd } from './crowd/crowd';
import type { Figure } from './crowd/figure';
import { getUrl } from './crowd/wardrobe';
import { Label } from './labels/label';
import { clipOf, emojiOf, pictureOf, stateOf } from './signs';
import { Trail, type Place } from './trail';

/** Somebody on a seat reports the seat's own place. */
const SEATED = 0.15;
const FAINT = 0.2;

/** One user in a 3D room: the body, and what moves it. */
export class CharacterContainer3D extends Entity {
  static override readonly classId: string = 'CharacterContainer3D';
  readonly character: Character3D;
  readonly label: Label;
  private readonly trail = new Trail();
  private readonly place: Place = { x: 0, y: 0, z: 0, yaw: 0 };
  private avatarUrl: string | undefined;
  private jumped = true;
  private emoji = '';
  private state = '';

  constructor(
    private readonly client: Client,
    crowd: Crowd,
    readonly person: Person,
  ) {
    super(person.uid);
    this.character = new Character3D(crowd).mount(client.mainScene);
    this.keep(() => this.character.destroy());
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
    this.label.call(full_name || `Usuario Deslogado${this.person.uid}`, profile_picture);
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
    const { client, figure, place } = this;
    const { x, y } = figure.stance;
    if (this.isSelf) this.followPose();
    else this.trail.read(client.engine.time, place);
    figure.speed = this.jumped || seconds === 0 ? 0 : Math.hypot(place.x - x, place.y - y) / seconds;
    this.jumped = false;
    this.character.updatePosition(place);
    this.translateTo(place.x, place.y, place.z + HIPS);
    this.act();
    this.showSigns();
    this.solveTransparency();
    this.character.setVisibility(client.view.panelView || !this.isSeen());
  }

  /** Speaking shows in the hands and around the photo. */
  speak(speaks: boolean): void {
    this.label.speaks = speaks;
    this.figure.acting.gesture('talk', speaks);
  }

  /** How far the own user looks aside of where the figure faces. */
  get lookingAside(): number {
    return turn(this.figure.stance.yaw, this.client.view.cameraAngleX);
  }

  /** The own user was put somewhere. */
  jump(): void {
    this.jumped = true;
  }

  /** People are seen in their own space and from those that look into it. */
  isSeen(): boolean {
    const { person, client } = this;
    if (this.isSelf) return !client.view.hidesSelf;
    const { mySpace } = client.visit;
    if (!person.position) return false;
    const { sp, spa } = person.position;
    return sameSpace(sp, mySpace) || !!spa?.some((space) => sameSpace(space, mySpace));
  }

  private act(): void {
    const { client, figure, place, person } = this;
    const stands = figure.speed < 0.05;
    const seat = stands && !this.isSelf ? this.seat() : undefined;
    figure.stance.yaw = seat?.yaw ?? place.yaw;
    const own = this.isSelf ? client.pose.clip : seat ? 'sit' : 'stop';
    const clip = (own === 'stop' && stands && clipOf(person)) || own;
    if (clip !== figure.acting.oldAction) figure.acting.play(clip);
  }

  /** Pictures are only asked for when another one is to be shown. */
  private showSigns(): void {
    const { label, person, client } = this;
    const emoji = emojiOf(person);
    const state = stateOf(person);
    if (emoji === this.emoji && state === this.state) return;
    this.emoji = emoji;
    this.state = state;
    const picture = (name: string) => (name ? client.engine.textures.load(pictureOf(name)) : null);
    label.emoji = picture(emoji);
    label.status = picture(state);
  }

  /** Some rooms have zones in which people are hardly seen. */
  private solveTransparency(): void {
    const { client, figure, place } = this;
    const { transparencies, tileSize } = client.room;
    if (!transparencies?.length) return;
    const tile = tileSize || 1;
    const zone = transparencies.find((one) =>
      covers(one, Math.floor(place.x / tile), Math.floor(place.y / tile)),
    );
    if (!zone) figure.opacity = 1;
    else if (zone.v === 1) figure.opacity = FAINT;
  }

  private followPose(): void {
    const { at, yaw } = this.client.pose;
    Object.assign(this.place, at);
    this.place.yaw = yaw;
  }

  private seat(): Seat | undefined {
    const { x, y, z } = this.place;
    return this.client.ground.seats.find(
      (seat) =>
        Math.abs(seat.x - x) < SEATED &&
        Math.abs(seat.y - y) < SEATED &&
        Math.abs(seat.z - SEAT_HEIGHT - z) < SEATED,
    );
  }
}
