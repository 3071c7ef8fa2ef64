import { Entity } from '../../engine/core';
import type { Hands } from '../../game/hands';
import { sentAt, type PositionDocument } from '../../model/position';
import { sameSpace } from '../../model/same-space';
import type { Client } from '../client/client';
import { SEAT_HEIGHT, type Seat } from '../client/ground';
import type { Person } from '../client/people';
import { turn } from '../control/yaw';
import { Character3D, HIPS } from './character-3d';
import type { Crowd } from './crowd/crowd';
import type { Figure } from './crowd/figure';
import { showHealth } from './fighters';
import { climbing, working } from './handwork';
import { Label } from './labels/label';
import { nameOver } from './names';
import { clipOf, WORK } from './signs';
import { opacityAt } from './transparency';
import { Trail, type Place } from './trail';

/** Somebody on a seat reports the seat's own place. */
const SEATED = 0.15;
/** Metres a second, steeper than any stairs: there the hands help. */
const CLIMBS = 0.2;
/** Milliseconds after the last step up or down. */
const HOLDS_ON = 600;

/** One user in a 3D room: the body, and what moves it. */
export class CharacterContainer3D extends Entity {
  static override readonly classId: string = 'CharacterContainer3D';
  readonly character: Character3D;
  readonly label: Label;
  private readonly trail = new Trail();
  private readonly place: Place = { x: 0, y: 0, z: 0, yaw: 0 };
  private jumped = true;
  private climbed = -Infinity;
  private works = false;

  constructor(
    private readonly client: Client,
    crowd: Crowd,
    readonly person: Person,
  ) {
    super(person.uid);
    this.character = new Character3D(crowd).mount(client.mainScene);
    this.keep(() => this.character.destroy());
    person.figure = this.figure;
    this.keep(() => {
      if (person.figure === this.figure) person.figure = undefined;
    });
    // Nobody is nearer.
    this.figure.animated = this.isSelf;
    this.label = new Label(this.isSelf);
    this.updateUser();
    if (person.position) this.reported(person.position);
  }

  get isSelf(): boolean {
    return this.person.uid === this.client.uid;
  }

  /** The record has changed. */
  updateUser(): void {
    this.character.updateAvatar(this.person.record);
    const { record } = this.person;
    this.label.call(nameOver(this.client, record), record.profile_picture);
  }

  /** Shows a line over the head for five seconds, in the name's place. */
  toggleUserText(line: string): void {
    this.label.say(line, this.client.engine.time);
  }

  get figure(): Figure {
    return this.character.figure;
  }

  /** Presence tells a new place. */
  reported(report: PositionDocument): void {
    const { x, y, z = 0, o = 0, f } = report;
    const place = { x: Number(x), y: Number(y), z: Number(z), yaw: Number(o) };
    if (this.trail.add(place, this.client.engine.time, { sent: sentAt(report), last: f })) this.jumped = true;
  }

  step(seconds: number): void {
    const { client, figure, place } = this;
    const { x, y, z } = figure.stance;
    if (this.isSelf) this.followPose();
    else this.trail.read(client.engine.time, place);
    const [along, up] = [Math.hypot(place.x - x, place.y - y), Math.abs(place.z - z)];
    figure.speed = this.jumped || seconds === 0 ? 0 : Math.hypot(along, up) / seconds;
    if (!this.jumped && up > 2 * along && up > CLIMBS * seconds) this.climbed = client.engine.time;
    this.jumped = false;
    this.character.updatePosition(place);
    this.translateTo(place.x, place.y, place.z + HIPS);
    this.act();
    this.moveArms();
    this.label.showSigns(this.person, this.client.engine.textures);
    showHealth(this.client, this.label, this.person);
    this.solveTransparency();
    const isSeen = this.isSeen();
    // Where the figure stands is kept true there.
    this.person.seenAt = isSeen ? figure.stance : undefined;
    const hasBody = isSeen && !this.person.isFilm;
    this.character.setVisibility(client.view.panelView || !(hasBody || figure.armsOnly));
  }

  /** Who wears a headset sees the own arms; everybody else sees them on the whole figure. */
  private moveArms(): void {
    const { figure, person, isSelf } = this;
    const hands = isSelf ? this.client.headset?.hands : person.hands;
    figure.reach(hands?.left || hands?.right ? hands : this.busyHands());
    figure.armsOnly = isSelf && Boolean(hands?.right);
  }

  private busyHands(): Hands | undefined {
    const { time } = this.client.engine;
    if (time - this.climbed < HOLDS_ON) return climbing(this.place.z);
    return this.works ? working(time / 1000) : undefined;
  }

  /** Speaking shows in the hands and around the photo. */
  speak(speaks: boolean): void {
    this.label.speaks = speaks;
    this.figure.acting.gesture('talk', speaks);
    this.figure.face.speech = speaks ? {} : undefined;
  }

  /** How far the user looks aside of where the figure faces. */
  get lookingAside(): number {
    const { yaw } = this.figure.stance;
    return turn(yaw, this.isSelf ? this.client.view.cameraAngleX : (this.person.looks ?? yaw));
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
    // Whoever has no height yet is still on the way, and may find somebody else where they were to stand.
    if (person.position?.z === undefined) return false;
    const { sp, spa } = person.position;
    return sameSpace(sp, mySpace) || !!spa?.some((space) => sameSpace(space, mySpace));
  }

  private act(): void {
    const { client, figure, place, person } = this;
    const stands = figure.speed < 0.05;
    const seat = stands && !this.isSelf ? this.seat() : undefined;
    figure.stance.yaw = seat?.yaw ?? person.fight?.facing ?? place.yaw;
    const own = this.isSelf ? client.pose.clip : seat ? 'sit' : 'stop';
    const clip = (own === 'stop' && stands && clipOf(person)) || own;
    this.works = clip === WORK;
    // Only the hands work.
    const motion = this.works ? 'stop' : clip;
    if (motion !== figure.acting.oldAction) figure.acting.play(motion);
  }

  private solveTransparency(): void {
    const { client, figure, place } = this;
    const tile = client.room.tileSize || 1;
    figure.opacity = opacityAt(client.room, place.x / tile, place.y / tile, figure.opacity);
  }

  private followPose(): void {
    const { pose, view, headset } = this.client;
    const { at, yaw } = pose;
    view.headHeight = this.character.getHeadHeight() || view.headHeight;
    Object.assign(this.place, at);
    // Whoever leans has their shoulders under their eyes.
    if (headset?.hands.right) Object.assign(this.place, { x: headset.eyes.x, y: headset.eyes.y });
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
