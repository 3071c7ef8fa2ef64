import { computed, signal } from '@angular/core';
import { documents } from '../../../../catalogue';
import type { Placement } from '../../../../bridge/from-world';
import { handle } from '../../../host/core/dispatcher';
import { askServer } from '../../../services/ask-server';
import type { Host } from '../../../host/core/host';
import { placeIn } from '../../../host/core/places';
import { editsHere } from '../../../services/rights';
import { freeSpots, heightOf, widthOf } from '../../things/free-spot';
import { standing, type Furnishing } from './shelf';

/** Before the user first, then to their sides and behind them. */
const TURNS = [0, Math.PI / 2, -Math.PI / 2, Math.PI];

interface Placed {
  room: string;
  /** Whoever takes it back before it is stored means this one. */
  objectId: Promise<string | undefined>;
  company?: string;
}

/** Puts what the user has chosen from the shelf where they point in the world, and takes the last of it back. */
export class Placing {
  readonly chosen = signal<Furnishing | undefined>(undefined);
  /** Counts what has left the company's stock or come back. */
  readonly stockMoves = signal(0);
  readonly canUndo = computed(() => this.placed().length > 0);
  private readonly placed = signal<readonly Placed[]>([]);

  constructor(private readonly host: Host) {}

  choose(furnishing: Furnishing | undefined): void {
    this.chosen.set(furnishing);
    this.host.world.send('placeThing', { ...(furnishing && { thing: furnishing.thing }) });
  }

  turn(): void {
    this.host.world.send('turnPlaced');
  }

  /** Where there is room beside the user. */
  putBeside(): void {
    const { backend, state, world } = this.host;
    const thing = this.chosen()?.thing;
    if (!thing || !state.room) return;
    const things = backend.items.present(documents.roomItems(state.room.id));
    const { facing } = placeIn(state.room.id) ?? {};
    const width = widthOf(thing);
    const spots = (way?: number) =>
      freeSpots(state.instagramUser?.position, things, way, width, heightOf(thing));
    // Whoever looks at a wall has room behind them.
    const positions = facing === undefined ? spots() : TURNS.flatMap((turn) => spots(facing + turn));
    world.send('putPlaced', { positions, width });
  }

  /** In another room one begins anew. */
  begin(): void {
    const { room } = this.host.state;
    this.placed.update((all) => all.filter((one) => one.room === room?.id));
  }

  async put(placement: Placement): Promise<void> {
    const { state } = this.host;
    const furnishing = this.chosen();
    if (!furnishing || !state.room || !editsHere(state)) return;
    const room = state.room.id;
    const company = furnishing.stock?.company;
    const putting = furnishing.stock
      ? this.putFromStock(furnishing, placement)
      : this.putNew(furnishing, placement);
    const placed: Placed = {
      room,
      objectId: putting.catch(() => undefined),
      ...(company && { company }),
    };
    this.placed.update((all) => [...all, placed]);
    if (!(await placed.objectId)) this.forget(placed);
    if ((await putting) && furnishing.once) this.choose(undefined);
  }

  async undo(): Promise<void> {
    const last = this.placed().at(-1);
    if (!last) return;
    this.forget(last);
    const { room, company } = last;
    const objectId = await last.objectId;
    // If nothing came of it, nothing else is meant.
    if (!objectId) return;
    if (!company) return void (await this.host.backend.items.remove(documents.roomItems(room), { objectId }));
    await askServer(this.host, 'returnStock', { company, room, item: objectId });
    this.stockMoves.update((count) => count + 1);
  }

  private forget(placed: Placed): void {
    this.placed.update((all) => all.filter((one) => one !== placed));
  }

  private async putNew({ thing }: Furnishing, placement: Placement): Promise<string> {
    const { backend, state } = this.host;
    const room = state.room!;
    const item = standing(thing, placement, room, state.instagramUser!.uid);
    await backend.items.add(documents.roomItems(room.id), item);
    return item.objectId;
  }

  private async putFromStock(
    { thing, stock }: Furnishing,
    placement: Placement,
  ): Promise<string | undefined> {
    const { position, rotation, orientation, space } = placement;
    const point = ({ x = 0, y = 0, z = 0 } = {}) => ({ x, y, z });
    const placed = await askServer(this.host, 'placeStock', {
      company: stock!.company,
      item: thing.objectId!,
      room: this.host.state.room!.id,
      position: point(position),
      space: String(space ?? 0),
      ...(rotation && { rotation: point(rotation) }),
      ...(orientation !== undefined && { orientation: Number(orientation) }),
    });
    this.stockMoves.update((count) => count + 1);
    return placed?.answer.objectId;
  }
}

const tools = new WeakMap<Host, Placing>();

/** The one of an open world: the shelf chooses, and the world says where. */
export function placingIn(host: Host): Placing {
  let tool = tools.get(host);
  if (!tool) tools.set(host, (tool = new Placing(host)));
  return tool;
}

handle('thingPlaced', ({ place }, host) =>
  place ? placingIn(host).put(place) : placingIn(host).choose(undefined),
);
