import { placeOnScreen, pointOnScreen, vector, type Tile } from '../../../engine/core';
import type { RoomRecord } from '../../../model/room';
import type { Client } from '../../client/client';
import { PAN } from '../../control/look';
import type { FlatStage } from '../stage';

/** Tiles above the soles that lie in the middle of the view. */
const MIDDLE = 1;
/** And up to above the own name, which stays in sight at the room's upper end. */
const HEAD = 2.5;
/** How quickly the view follows, a second. */
const EASE = 6;
const ZOOM_EASE = 12;
/** A view so many pixels high or wide shows a scene unit as one pixel. */
const USUAL = 700;
const SMALLEST = 0.95;
/** Whoever furnishes a room wants to see more of it. */
const SMALLEST_EDITED = 0.6;
const LARGEST = 1.4;
/** The part of the view in which a thing is seen without going there. */
const IN_SIGHT = 0.6;
/**
 * Where tiles are smaller than so many scene units one looks from nearer by: faces count more than floors. Where they are
 * larger, a small window shows them smaller: else it would hold two or three.
 */
const ROOMY = 54;

/** Goes with the own user, gently, and shows no more beyond the room's end than it must. */
export class FlatCamera {
  private readonly at = vector();
  private readonly goal = vector();
  private zoom = 0;
  private settled = false;
  /** The thing in edit that the view has turned to, and where it was then: whoever drags it on isn't followed. */
  private picked: string | undefined;
  private sight: Tile | undefined;
  /** Where the user stood when they last went anywhere by themselves. */
  private readonly stood = { x: NaN, y: NaN };
  private walks = false;

  constructor(
    private readonly client: Client,
    private readonly stage: FlatStage,
    private readonly room: Pick<RoomRecord, 'border' | 'noWalk'>,
  ) {
    const { pose } = client;
    const heard = [
      pose.on('jumped', () => (this.settled = false)),
      pose.on('setsOut', () => (this.walks = true)),
      pose.on('stopped', () => (this.walks = false)),
    ];
    stage.keep(() => heard.forEach((one) => pose.off(one)));
  }

  follow(seconds: number): void {
    const { client, stage, at, goal } = this;
    const { camera, width, height } = stage.view;
    const part = (rate: number) => (this.settled ? 1 - Math.exp(-rate * seconds) : 1);
    const usual = this.usualZoom(width, height);
    this.zoom += (usual * client.view.globalZoom - this.zoom) * part(ZOOM_EASE);
    this.lookForPicked(width / this.zoom, height / this.zoom);
    this.aim(usual, height / this.zoom);
    this.stayWithin(width / this.zoom, height / this.zoom);
    at.x += (goal.x - at.x) * part(EASE);
    at.y += (goal.y - at.y) * part(EASE);
    this.settled = width > 0;
    camera.scaleTo(this.zoom, this.zoom, 1);
    camera.translateTo(at.x, at.y);
  }

  private get isEdited(): boolean {
    return this.stage.edits || this.stage.picks;
  }

  /** Where one edits, the floor around the own feet is what counts. */
  private get middle(): number {
    return this.isEdited ? 0 : MIDDLE;
  }

  /** At a table, where nobody walks, everybody sees all of it. */
  private usualZoom(width: number, height: number): number {
    const { extent, sight, tile } = this.stage;
    if (sight && width > 0)
      return Math.min(LARGEST, width / (sight.across * tile), height / (sight.down * tile));
    const smallest = Math.min(1, ROOMY / tile) * (this.isEdited ? SMALLEST_EDITED : SMALLEST);
    return this.room.noWalk && extent && width > 0
      ? Math.min(width / extent.width, height / extent.height)
      : Math.min(LARGEST, Math.max(smallest, Math.min(width, height) / USUAL)) * this.nearer;
  }

  private get nearer(): number {
    return this.isEdited ? 1 : Math.max(1, ROOMY / this.stage.tile);
  }

  /** Whoever picks a thing from a list sees it, until they walk or are done with it. */
  private lookForPicked(width: number, height: number): void {
    const { at, client, goal, stage } = this;
    const { picked } = stage;
    if (!picked || client.pose.walking) this.sight = undefined;
    if (picked === this.picked) return;
    const thing = client.things.find(picked ?? '');
    if (picked && !thing) return;
    this.picked = picked;
    if (!thing) return;
    const { x, y } = thing.place;
    placeOnScreen(thing, goal);
    const aside = Math.max(Math.abs(goal.x - at.x) / width, Math.abs(goal.y - at.y) / height) * 2;
    if (aside < IN_SIGHT) return;
    this.sight = { x, y };
    client.view.pan = { x: 0, y: 0 };
  }

  /** The own user or what they look for, and aside of it as far as the view was dragged. */
  private aim(usual: number, height: number): void {
    const { client, stage, goal } = this;
    const { pan } = client.view;
    const { x, y } = this.sight ?? this.lookFrom();
    this.toBorder(x, y);
    // What the window holds whole stays where it is.
    const { sight, tile } = stage;
    if (sight && height > (sight.down - 0.1) * tile) goal.y = (sight.middle + this.middle) * tile;
    goal.z = this.middle * stage.tile;
    pointOnScreen(stage.foreground, goal);
    // The view counts drags in metres: they are pixels again here.
    goal.x -= pan.x / PAN / usual;
    goal.y += pan.y / PAN / usual;
  }

  /** Whoever furnishes keeps their picture when what they put down moves them aside. */
  private lookFrom(): Tile {
    const { stood, walks, stage } = this;
    if (!stage.furnishes || walks || Number.isNaN(stood.x)) {
      const { x, y } = this.client.pose.at;
      stood.x = x;
      stood.y = y;
    }
    return stood;
  }

  private toBorder(x: number, y: number): void {
    const { goal, room, stage } = this;
    const { border } = room;
    const within = (value: number, from: number, length: number) =>
      Math.min(from + length, Math.max(from, value));
    goal.x = (border?.w ? within(x, border.x, border.w) : x) * stage.tile;
    goal.y = (border?.h ? within(y, border.y, border.h) : y) * stage.tile;
  }

  private stayWithin(width: number, height: number): void {
    const { goal, stage } = this;
    const { extent } = stage;
    if (!extent) return;
    goal.x = fit(goal.x, width, extent.x, extent.width);
    const lowest = this.room.noWalk ? Infinity : goal.y - (HEAD - this.middle) * stage.tile + height / 2;
    goal.y = Math.min(lowest, fit(goal.y, height, extent.y, extent.height));
  }
}

/** A view larger than the scenery has it in the middle. */
function fit(middle: number, view: number, start: number, length: number): number {
  if (view >= length) return start + length / 2;
  return Math.min(start + length - view / 2, Math.max(start + view / 2, middle));
}
