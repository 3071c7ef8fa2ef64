import { computed, inject, Injectable, signal } from '@angular/core';
import type { Arranged } from '../../../../../bridge/from-world';
import type { Point3 } from '../../../../../model/geometry';
import {
  chosenAngle,
  editPicture,
  editWay,
  movedTransition,
  tourOf,
  turnOf,
  withoutPicture,
  withPicture,
  withTarget,
  withWay,
  type PanoramaSpace,
  type SpaceTransition,
  type Tour,
} from '../../../../../model/room';
import { sameSpace, type SpaceId } from '../../../../../model/same-space';
import { pointOf } from '../../../../../model/spacial';
import { refusalText } from '../../../../services/refusals.texts';
import { TranslationService } from '../../../../texts/translation.service';
import { RoomDesk } from '../../room-desk';
import { DEGREES } from './degrees';
import { editLook, unfinished } from '../../edits';
import '../spaces.texts';

type Edit = (tour: Tour) => Tour | undefined;

/** What the user is doing with the pictures; `look` is the choice of the view on arrival, in the other picture. */
export type Doing = 'choose' | 'target' | 'place' | 'turn' | 'replace' | 'look';

/** A slider sends many values: the last of them is stored. */
const SETTLES = 400;
/** Metres. */
const AHEAD = 3;
const NEW_SIZE = { x: 0.65, y: 0.65, z: 0.65 };

/** The pictures of a room while they are edited, and what their editor has the user do in the world. */
@Injectable()
export class PicturesDesk {
  readonly tour = signal<Tour>({ backgroundPhoto: [], version: '1' });
  readonly here = signal<SpaceId | undefined>(undefined);
  readonly doing = signal<Doing>('choose');
  /** The way in edit, by where it leads. */
  readonly to = signal<SpaceId | undefined>(undefined);
  readonly wayBack = signal(true);
  readonly picture = computed(() => this.find(this.here()) ?? this.tour().backgroundPhoto[0]);
  readonly ways = computed(() => this.picture()?.transitions ?? []);
  readonly way = computed(() => this.ways().find(({ idx }) => sameSpace(idx, this.to() ?? NaN)));
  private readonly desk = inject(RoomDesk);
  private readonly texts = inject(TranslationService);
  private seen: unknown;
  private waiting: Edit[] = [];
  private timer = 0;
  private isClosed = false;
  /** Where the user was before they chose a view on arrival. */
  private from: SpaceId | undefined;

  constructor() {
    unfinished.add(this.flush);
  }

  find(space: SpaceId | undefined): PanoramaSpace | undefined {
    return this.tour().backgroundPhoto.find(({ id }) => sameSpace(id, space));
  }

  /** Takes in what anybody has stored. */
  refresh(): void {
    const { room } = this.desk;
    if (room?.backgroundPhoto === this.seen || this.waiting.length) return;
    this.seen = room.backgroundPhoto;
    this.tour.set(tourOf(room));
  }

  hear(told: Arranged): void {
    if (told.does === 'here') {
      const before = this.here();
      this.here.set(told.space);
      const isElsewhere = before !== undefined && !sameSpace(before, told.space);
      if (isElsewhere && this.doing() !== 'look' && !this.way()) this.choose(undefined);
    } else if (told.does === 'chosen') this.choose(told.chosen);
    else if (told.does === 'placed') void this.place(told.position);
    else if (told.does !== 'looks') return;
    else if (this.doing() === 'look') void this.keepLook(told.angle);
    else void this.place(ahead(told.angle));
  }

  choose(to: SpaceId | undefined): void {
    this.to.set(to);
    this.do('choose');
  }

  do(doing: Doing): void {
    this.doing.set(doing);
    const does = doing === 'place' || doing === 'turn' ? doing : 'choose';
    this.desk.host.world.send('arrange', { task: { of: 'ways', does, chosen: this.to() } });
  }

  go(panoId: SpaceId | undefined): void {
    const { state, world } = this.desk.host;
    world.send('gotoPano', { params: { uid: state.instagramUser!.uid, panoId: String(panoId ?? 0) } });
  }

  /** The way that is being made leads there; one that is edited leads there from now on. */
  async lead(id: SpaceId): Promise<void> {
    const [here, way, target] = [this.picture()?.id, this.way(), this.find(id)];
    this.to.set(id);
    if (!way || here === undefined) return this.do('place');
    if (target) await this.edit((tour) => withTarget(tour, here, way.idx, target));
    this.do('choose');
  }

  async add(picture: PanoramaSpace): Promise<void> {
    const isFirst = !this.tour().backgroundPhoto.length;
    if (!(await this.edit((tour) => withPicture(tour, picture))) || isFirst) return;
    // Whoever is busy with something else finds the picture in the list.
    if (this.isClosed || this.doing() !== 'choose' || this.way()) return;
    this.to.set(picture.id);
    this.do('place');
  }

  /** Its name, its ways and their markers stay. */
  async replacePicture(id: SpaceId, { psma, pmed, pbig, video }: PanoramaSpace): Promise<void> {
    const files = { psma, pmed, pbig, video };
    await this.edit((tour) => editPicture(tour, id, (one) => ({ ...one, ...files })));
    if (!this.isClosed && this.doing() === 'replace') this.choose(undefined);
  }

  async removePicture(): Promise<void> {
    const id = this.picture()?.id;
    if (id !== undefined) await this.edit((tour) => withoutPicture(tour, id));
  }

  async removeWay(): Promise<void> {
    const [here, to] = [this.picture()?.id, this.to()];
    if (here === undefined || to === undefined) return;
    await this.edit((tour) => editWay(tour, here, to, () => undefined));
    this.choose(undefined);
  }

  /** Shown at once, stored when it has come to rest. */
  changePicture(change: Partial<PanoramaSpace>): void {
    const id = this.picture()?.id;
    if (id !== undefined) this.adjust((tour) => editPicture(tour, id, (one) => ({ ...one, ...change })));
  }

  /** About the upright axis. */
  turnPicture(degrees: number): void {
    const picture = this.picture();
    const rotate = picture && { ...turnOf(picture), y: degrees / DEGREES };
    this.changePicture({ r: undefined, rotate });
  }

  changeWay(change: Partial<SpaceTransition>): void {
    const [here, to] = [this.picture()?.id, this.to()];
    if (here === undefined || to === undefined) return;
    this.adjust((tour) =>
      editWay(tour, here, to, (way) => {
        const { x, y, z, rx, ry, rz, sx, sy, sz, ...other } = { ...way, rz: way.rz || way.r, ...change };
        return movedTransition(other as SpaceTransition, {
          position: pointOf({ x, y, z }),
          rotation: pointOf({ x: rx, y: ry, z: rz }),
          scale: { x: sx || 1, y: sy || sx || 1, z: sz || sx || 1 },
        });
      }),
    );
  }

  /** For whoever can't point at the floor. */
  placeAhead(): void {
    this.desk.host.world.send('askLook');
  }

  /** Takes the user to where the way leads, to look about there. */
  beginLook(): void {
    this.from = this.picture()?.id;
    this.do('look');
    this.go(this.to());
  }

  endLook(keeps: boolean): void {
    if (keeps) this.desk.host.world.send('askLook');
    else this.comeBack();
  }

  async close(): Promise<void> {
    this.isClosed = true;
    unfinished.delete(this.flush);
    this.desk.host?.world.send('arrange', {});
    await this.flush();
  }

  /** What waits to be stored is stored now. */
  private readonly flush = async (): Promise<void> => {
    window.clearTimeout(this.timer);
    const edits = this.waiting;
    this.waiting = [];
    if (edits.length) await this.edit((tour) => inTurn(edits, tour));
  };

  private async keepLook(angle: number): Promise<void> {
    const [from, to] = [this.from, this.to()];
    if (from === undefined || to === undefined) return;
    // A double press keeps it once.
    this.doing.set('choose');
    const nextAngle = chosenAngle(angle);
    await this.edit((tour) => editWay(tour, from, to, (way) => ({ ...way, nextAngle })));
    this.desk.host.toasts.show(this.texts.instant('WAY_LOOK_SET'), 'check');
    this.comeBack();
  }

  private comeBack(): void {
    const to = this.to();
    this.go(this.from);
    this.from = undefined;
    this.choose(to);
  }

  private async place(position: Point3): Promise<void> {
    // A double click places it once.
    if (this.doing() !== 'place') return;
    this.doing.set('choose');
    const [here, target] = [this.picture(), this.find(this.to())];
    if (here?.id === undefined || target?.id === undefined) return this.choose(undefined);
    const { id } = here;
    const back = this.wayBack() && !target.transitions?.some(({ idx }) => sameSpace(idx, id));
    const { x, y } = position;
    await this.edit((tour) => {
      const there = withWay(tour, id, wayTo(target, position));
      // One comes back the way one went.
      return there && back ? withWay(there, target.id!, wayTo(here, { x: -x, y: -y, z: 0 })) : there;
    });
    this.choose(target.id);
  }

  private adjust(edit: Edit): void {
    const tour = edit(this.tour());
    if (!tour) return;
    this.tour.set(tour);
    const picture = this.picture();
    const { world } = this.desk.host;
    if (picture?.id !== undefined) world.send('updatePhotoBackground', { data: picture, idx: picture.id });
    this.waiting.push(edit);
    window.clearTimeout(this.timer);
    this.timer = window.setTimeout(() => void this.flush(), SETTLES);
  }

  private async edit(edit: Edit): Promise<boolean> {
    const { host } = this.desk;
    const done = await editLook(host, (stored) => edit(tourOf(stored))).catch((error: unknown) => {
      console.error('The pictures could not be stored.', error);
      void host.dialogs.fail(refusalText(error, host, 'SPACES_FAILED'));
      return false;
    });
    this.seen = undefined;
    this.refresh();
    return done;
  }
}

/** On the floor where somebody looks. */
const ahead = (angle: number): Point3 => ({ x: Math.sin(angle) * AHEAD, y: -Math.cos(angle) * AHEAD, z: 0 });

const wayTo = ({ id, name = '' }: PanoramaSpace, position: Point3): SpaceTransition =>
  movedTransition({ idx: id!, name, nextAngle: 0 }, { position, rotation: pointOf(null), scale: NEW_SIZE });

/** One edit after the other; those with nothing to do are left out. */
function inTurn(edits: readonly Edit[], tour: Tour): Tour | undefined {
  const edited = edits.reduce((now, edit) => edit(now) ?? now, tour);
  return edited === tour ? undefined : edited;
}
