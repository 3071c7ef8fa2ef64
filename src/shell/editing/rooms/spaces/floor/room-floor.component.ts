/*
 * Edits the flat pictures and the areas of a room whose floor is made of tiles, together with the
 * world, which shows their frames. Signals mirror the room and are refreshed in `ngDoCheck`;
 * choices go out as `arrange` messages, and what the user drags or picks in the world comes back
 * through `hear`. Every change is a function applied to the stored room by `edit`. Pictures and
 * areas are known by their place in the list, so the order of steps matters when one is removed.
 */
import { Component, type DoCheck, inject, type OnDestroy, type OnInit, signal } from '@angular/core';
import type { Arranged } from '../../../../../bridge/from-world';
import {
  boxOf,
  flatPictures,
  givenGround,
  groundLook,
  movePicture,
  removePicture,
  tourOf,
  withArea,
  withFlatPicture,
  withPicture,
  type RoomRecord,
  type RoomSpace,
} from '../../../../../model/room';
import { sameSpace, type SpaceId } from '../../../../../model/same-space';
import { pointOf } from '../../../../../model/spacial';
import { FileDropComponent, FileRefused, type SendFile } from '../../../../kit/files/file-drop.component';
import { IconComponent } from '../../../../kit/icon/icon.component';
import { RowComponent } from '../../../../kit/lists/row.component';
import { TabsComponent } from '../../../../kit/tabs/tabs.component';
import { TranslateModule } from '../../../../texts/translate.module';
import { TranslationService } from '../../../../texts/translation.service';
import { RoomDesk } from '../../room-desk';
import { addressIn, LISTS } from '../../../media/lists';
import { hearWorld } from '../heard';
import { NumbersComponent } from '../numbers.component';
import { sendPicture, UnfitPicture } from '../pictures/send-picture';
import { askToSurround } from '../surround';
import { tryEdit } from '../try-edit';
import { sendBackground } from './send-background';

type Kind = 'backgrounds' | 'areas';

interface FlatPicture {
  url: string | undefined;
  x: number;
  y: number;
}

const LARGEST = 20;
const LARGEST_ROUND = 200;
/** Tiles from the user to each side of a new area: all its corners are in sight. */
const AROUND = 1;

/** Areas and backgrounds of a room of tiles. Their frames lie on its floor meanwhile. */
@Component({
  selector: 'room-floor',
  imports: [FileDropComponent, IconComponent, NumbersComponent, RowComponent, TabsComponent, TranslateModule],
  templateUrl: './room-floor.component.html',
  styleUrl: '../spaces.css',
})
export class RoomFloorComponent implements OnInit, OnDestroy, DoCheck {
  protected readonly kind = signal<Kind>('backgrounds');
  /**
   * A place in the list that `kind` names, not an id.
   */
  protected readonly chosen = signal<number | undefined>(undefined);
  protected readonly areas = signal<readonly RoomSpace[]>([]);
  protected readonly pictures = signal<readonly FlatPicture[]>([]);
  /** The only picture is the ground that the plot came with. */
  protected readonly isGiven = signal(false);
  /** Until it is done, the others stand at places that they are about to leave: the next press would take the wrong one. */
  protected readonly removing = signal(false);
  protected readonly sides = ['x0', 'y0', 'x1', 'y1'] as const;
  protected readonly axes = ['x', 'y'] as const;
  protected readonly largest = { flat: LARGEST, round: LARGEST_ROUND };
  private readonly desk = inject(RoomDesk);
  private readonly texts = inject(TranslationService);
  private seen: unknown[] = [];
  /**
   * Does nothing until `ngOnInit` puts the real one here, so it can be called at any time.
   */
  private end = () => {};
  private isAdding = false;

  protected readonly tabList = [
    { id: 'backgrounds', label: this.texts.instant('BACKGROUNDS') },
    { id: 'areas', label: this.texts.instant('AREAS') },
  ] as const;

  ngOnInit(): void {
    // Listens before the first task is sent, so that no answer to it is missed.
    this.end = hearWorld((told) => this.hear(told));
    this.show('backgrounds');
  }

  ngDoCheck(): void {
    const { room } = this.desk;
    // Compared by identity: a list changed in place would go unnoticed, so changes have to put a
    // new one into the room.
    const now = [room.spaces, room.background2d, room.background, room.textures, room.photoBackground];
    // The length lets the first check through. In a room with none of these lists, undefined would
    // equal the missing entries of `seen`, and nothing would be set.
    if (now.every((list, place) => list === this.seen[place]) && this.seen.length) return;
    this.seen = now;
    this.areas.set(room.spaces ?? []);
    this.pictures.set(listed(room));
    this.isGiven.set(givenGround(room) !== undefined);
  }

  ngOnDestroy(): void {
    this.end();
    // A message without a task ends the arranging. The host may be gone by now, hence the question
    // mark.
    this.desk.host?.world.send('arrange', {});
  }

  protected show(kind: Kind): void {
    this.kind.set(kind);
    // A place in one list means nothing in the other. This also tells the world which kind is
    // shown now.
    this.choose(undefined);
  }

  protected choose(place: number | undefined): void {
    this.chosen.set(place);
    this.desk.host.world.send('arrange', { task: { does: 'choose', of: this.kind(), chosen: place } });
  }

  protected readonly sendFlat: SendFile<void> = async (file, progress) => {
    // Remembered before the upload, which takes time. If the user is in another room when it ends,
    // the ids differ and nothing is changed there.
    const { room } = this.desk;
    const url = await sendBackground(file, room, progress);
    await this.edit((stored) => (stored.id === room.id ? withFlatPicture(stored, url) : undefined));
  };

  /** From the library, where the platform's own houses and floors come first. */
  protected async pick(): Promise<void> {
    const { id } = this.desk.room;
    const { open, text, toasts } = this.desk.host;
    const chosen = await open.ask('editCardMediaModal', { tabToEdit: 'images', param: { finds: true } });
    if (!chosen) return;
    // People look around in the library, and may come back with a film.
    const url = LISTS[chosen.list].shows === 'picture' && addressIn(chosen.entry, chosen.list);
    // Also met when the entry has no address.
    if (!url) toasts.show(text('KIT_WRONG_KIND'), 'warning');
    else await this.edit((stored) => (stored.id === id ? withFlatPicture(stored, url) : undefined));
  }

  /** The first 360-degree picture makes a tour of a room without a background. */
  protected readonly sendRound: SendFile<void> = async (file, progress) => {
    const { room } = this.desk;
    await askToSurround(this.desk);
    // A picture that doesn't fit becomes a refusal with a translated reason; other errors pass
    // through as they are.
    const picture = await sendPicture(file, room, progress).catch((error: unknown) => {
      throw error instanceof UnfitPicture ? new FileRefused(this.texts.instant(error.text)) : error;
    });
    await this.edit((stored) => (stored.id === room.id ? withPicture(tourOf(stored), picture) : undefined));
  };

  protected removeFlat(place: number): void {
    void this.remove((room) => removePicture(room, place));
  }

  protected moveFlat(place: number, change: { x?: number; y?: number }): void {
    // The axis that wasn't changed is taken from the list shown: a picture at 3, 4 with the change
    // `{ x: 5 }` goes to 5, 4.
    const { x, y } = { ...this.pictures()[place]!, ...change };
    void this.edit((room) => movePicture(room, place, { x, y }));
  }

  /** Around the user, where they see it at once. */
  protected async addArea(): Promise<void> {
    // A double press adds one.
    if (this.isAdding) return;
    this.isAdding = true;
    const at = pointOf(this.desk.host.state.instagramUser?.position);
    // Down to the tile the user stands on: from 3.7, 5.2 it is 3, 5, and the box runs from 2, 4 to
    // 4, 6.
    const [x, y] = [Math.floor(at.x), Math.floor(at.y)];
    const box = { x0: x - AROUND, y0: y - AROUND, x1: x + AROUND, y1: y + AROUND };
    // Taken before the edit: the length of the old list is the place of an area added at its end.
    const place = this.areas().length;
    await this.edit((room) => ({ spaces: withArea(room, box) }));
    this.isAdding = false;
    this.choose(place);
  }

  protected changeArea(place: number, change: Partial<RoomSpace>): void {
    void this.edit(({ spaces = [] }) => {
      // The area may be missing from the stored room by now; then undefined comes back and nothing
      // is changed.
      const area = spaces[place];
      // `boxOf` is spread last, so the sides it works out win over the raw ones. `with` makes a
      // new list instead of altering the old.
      return area && { spaces: spaces.with(place, { ...area, ...change, ...boxOf({ ...area, ...change }) }) };
    });
  }

  protected removeArea(place: number): void {
    void this.remove(({ spaces = [] }) => ({ spaces: spaces.toSpliced(place, 1) }));
  }

  protected nameOf({ idx, id }: RoomSpace, place: number): SpaceId {
    // With `??`, an `idx` of 0 counts as a name; `||` would skip it.
    return idx ?? id ?? place;
  }

  protected sees(area: RoomSpace, other: SpaceId): boolean {
    return Boolean(area.spa?.some((one) => sameSpace(one, other)));
  }

  /** An area always sees itself. */
  protected toggleSight(place: number, other: SpaceId): void {
    const area = this.areas()[place]!;
    const own = this.nameOf(area, place);
    // An area without a list starts from itself. For area 0, switching 2 on gives 0 and 2,
    // switching it off gives 0 again, and an empty result falls back to the area's own name.
    // Filtering first keeps a name from being listed twice.
    const spa = (area.spa ?? [own]).filter((one) => !sameSpace(one, other));
    if (!this.sees(area, other)) spa.push(other);
    this.changeArea(place, { spa: spa.length ? spa : [own] });
  }

  private hear(told: Arranged): void {
    // Undefined is handled apart, as `Number` would make NaN of it, and the choice has to be
    // cleared.
    if (told.does === 'chosen') this.choose(told.chosen === undefined ? undefined : Number(told.chosen));
    else if (told.does === 'area') {
      const { place, x0, y0, x1, y1 } = told;
      this.changeArea(place, { x0, y0, x1, y1 });
    } else if (told.does === 'background') this.moveFlat(told.place, { x: told.x, y: told.y });
  }

  private async remove(next: Parameters<typeof tryEdit>[1]): Promise<void> {
    // The choice goes first: after the removal its place would belong to the next in the list.
    this.choose(undefined);
    this.removing.set(true);
    await this.edit(next);
    this.removing.set(false);
  }

  private edit(next: (room: RoomRecord) => Partial<RoomRecord> | undefined): Promise<boolean> {
    return tryEdit(this.desk.host, next);
  }
}

/**
 * Brings both ways of storing flat pictures into one shape for the template, in the stored order,
 * since the place in this list is what moving and removing go by.
 */
function listed(room: RoomRecord): FlatPicture[] {
  const { background2d, background } = flatPictures(room);
  // Coordinates may be missing or not be numbers; either way they become 0.
  const place = ({ x, y }: { x?: number; y?: number }) => ({ x: Number(x) || 0, y: Number(y) || 0 });
  // `background2d` goes before `background`, even when it is an empty list.
  return background2d
    ? background2d.map((one) => ({ url: groundLook(one.bg), ...place(one) }))
    : (background ?? []).map((one) => ({ url: one.img, ...place(one) }));
}
