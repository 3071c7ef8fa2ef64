import { Emitter } from '../../engine/core';
import type { ActionParam } from '../../model/actions';
import type { ItemDocument } from '../../model/item';
import { reword } from '../../model/npc-dialog';
import type { Decoration } from '../../model/room';
import type { ItemEntity } from '../items/item-entity';
import { kindShown } from '../items/kinds';
import type { End } from './part';
import type { PresentRoom } from './visit';

export interface ThingsEvents {
  /** What stands in the room is known and shown. The room itself may have been seen before. */
  shown: [];
  added: [record: ItemDocument];
  changed: [record: ItemDocument];
  removed: [record: ItemDocument];
  /** Somebody else has carried it into another space. */
  carried: [thing: ItemEntity];
  /** What is seen of them has all been made anew; these were away before. */
  rebuilt: [away: readonly string[]];
}

/** How the room that one is in shows its things. */
export interface ThingView {
  /** Makes and mounts what stands for a record; nothing for records that aren't shown here. */
  make(record: ItemDocument): ItemEntity | undefined;
  /** It is new, or its record is another one. */
  settle?(thing: ItemEntity): void;
  /** It is about to go. */
  forget?(thing: ItemEntity): void;
  /** Rooms that show their older decorations read them as things. */
  read?(decoration: Decoration): ItemDocument;
}

/** What says where a thing is. */
export type Placement = Pick<ItemDocument, 'orientation' | 'position' | 'rotation' | 'scale' | 'space'>;

/**
 * The things of the room, each by its `objectId`: whoever adds, changes, moves or removes one does it here, and what is
 * seen of them follows, in whatever kind of room and space. Storing it is the shell's.
 */
export class Things extends Emitter<ThingsEvents> {
  private readonly shown = new Map<string, ItemEntity>();
  private readonly held = new Set<string>();
  private view: ThingView | undefined;
  /** Rooms of which single things were told before all of them were. */
  private readonly partly = new WeakSet<object>();

  constructor(private readonly visit: PresentRoom) {
    super();
  }

  /** Their records, kept true whatever is added, changed, removed and put back. */
  get records(): readonly ItemDocument[] {
    return this.visit.userItens;
  }

  get areShown(): boolean {
    return this.view !== undefined && this.areKnown;
  }

  private get areKnown(): boolean {
    const { room } = this.visit;
    return room.userItens !== undefined && !this.partly.has(room);
  }

  /** What is seen of them. */
  get all(): Iterable<ItemEntity> {
    return this.shown.values();
  }

  find(objectId: string): ItemEntity | undefined {
    return this.shown.get(objectId);
  }

  /** Takes a thing's present state. Telling the same twice changes nothing. */
  put(record: ItemDocument): void {
    const { room } = this.visit;
    if (!room.userItens) this.partly.add(room);
    const items = (room.userItens ??= []);
    const at = items.findIndex(({ objectId }) => objectId === record.objectId);
    if (at < 0) items.push(record);
    else items[at] = record;
    this.display(record);
    this.emit(at < 0 ? 'added' : 'changed', record);
  }

  /** A thing that is told to be elsewhere now. Where that doesn't say in which space, it is the user's own. */
  change(record: ItemDocument): void {
    this.put(record.space === '' ? { ...record, space: this.visit.mySpace } : record);
  }

  move(objectId: string, placement: Placement): void {
    const record = this.records.find((one) => one.objectId === objectId);
    if (record) this.change({ ...record, ...placement });
  }

  remove(objectId: string | undefined): void {
    const { userItens: items = [], roomObjects: objects = [] } = this.visit.room;
    const at = items.findIndex((item) => item.objectId === objectId);
    const [item] = at < 0 ? [] : items.splice(at, 1);
    const place = objects.findIndex((object) => object.objectId === objectId);
    const [object] = place < 0 ? [] : objects.splice(place, 1);
    if (!item && !object) return;
    this.takeAway(objectId ?? '');
    this.emit('removed', item ?? { objectId });
  }

  /** Takes a decoration's present state. Decorations stand in the room's own record, where older ones were no items. */
  putObject(object: Decoration): void {
    const { room } = this.visit;
    const item = this.records.find(({ objectId }) => objectId === object.objectId);
    if (item) return this.put({ ...item, ...(object as ItemDocument) });
    const objects = (room.roomObjects ??= []);
    const at = objects.findIndex(({ objectId }) => objectId === object.objectId);
    if (at < 0) objects.push(object);
    else objects[at] = object;
    if (this.view?.read) this.display(this.view.read(object));
  }

  /** Other parameters for a thing, or for what a decoration does. */
  putParam(id: string, param: ActionParam): void {
    const item = this.records.find(({ objectId }) => objectId === id);
    const object = this.visit.room.roomObjects?.find(({ objectId }) => objectId === id);
    if (item) this.put({ ...item, param });
    if (item || !object) return;
    const [click, ...more] = object.triggers?.onClick ?? [];
    if (click)
      this.putObject({
        ...object,
        triggers: { ...object.triggers, onClick: [{ ...click, param }, ...more] },
      });
  }

  /** The things of a whole room told anew: only the differences are told on. */
  compare(items: readonly ItemDocument[]): void {
    const isFirst = !this.areKnown;
    const ids = new Set(items.map(({ objectId }) => objectId));
    for (const { objectId } of [...this.records]) if (!ids.has(objectId)) this.remove(objectId);
    for (const item of items) {
      const known = this.records.find(({ objectId }) => objectId === item.objectId);
      if (!known || JSON.stringify(known) !== JSON.stringify(item)) this.put(item);
    }
    if (!isFirst) return;
    this.visit.room.userItens ??= [];
    this.partly.delete(this.visit.room);
    if (this.areShown) this.emit('shown');
  }

  /** The same things, for whoever reads another language. They stay where and as they are. */
  reword(language: string): void {
    for (const record of this.records) reword(record, language);
    for (const thing of this.shown.values()) {
      reword(thing.dbObject, language);
      // What is written over it is made anew.
      if (thing.triggers.onClose?.some(({ kind }) => kind === 'text')) this.view?.settle?.(thing);
    }
  }

  /** The user moves it: where others tell it to be counts when it is let go. */
  hold(objectId: string): End {
    this.held.add(objectId);
    return () => {
      if (!this.held.delete(objectId)) return;
      const record = this.records.find((one) => one.objectId === objectId);
      if (record) this.display(record);
    };
  }

  /** Shows all of them from now on. */
  show(view: ThingView): End {
    this.view = view;
    this.showAll();
    if (this.areShown) this.emit('shown');
    return () => {
      this.clear();
      this.view = undefined;
    };
  }

  /** Makes all anew, after what they are made of has changed. */
  rebuild(change: () => void): void {
    const away = [...this.shown].flatMap(([objectId, thing]) => (thing.forceInvisible ? [objectId] : []));
    this.clear();
    change();
    this.showAll();
    this.emit('rebuilt', away);
  }

  private showAll(): void {
    const { roomObjects = [] } = this.visit.room;
    const { view } = this;
    // An entry without a name holds nothing but its place.
    if (view?.read) for (const object of roomObjects) if (object.objectId) this.display(view.read(object));
    for (const record of this.records) this.display(record);
  }

  private clear(): void {
    for (const objectId of [...this.shown.keys()]) this.takeAway(objectId);
  }

  /** One record that can't be shown leaves the others alone. */
  private display(record: ItemDocument): void {
    const { view, shown } = this;
    if (!view) return;
    const objectId = record.objectId ?? record.id ?? '';
    try {
      let thing = shown.get(objectId);
      // Of another kind it is another thing.
      if (thing && kindShown(thing.dbObject) === kindShown(record)) this.renew(thing, record);
      else {
        this.takeAway(objectId);
        thing = view.make(record);
        if (thing) shown.set(objectId, thing);
      }
      if (thing) view.settle?.(thing);
    } catch (error) {
      console.error('This thing could not be shown.', record, error);
    }
  }

  private renew(thing: ItemEntity, record: ItemDocument): void {
    if (!this.held.has(record.objectId ?? '')) return thing.updateItemFromDb(record);
    const { position, rotation, scale, orientation, space } = thing.dbObject;
    const now = thing.placeNow;
    thing.updateItemFromDb({ ...record, position, rotation, scale, orientation, space });
    thing.placeAt(now);
  }

  private takeAway(objectId: string): void {
    const thing = this.shown.get(objectId);
    if (!thing) return;
    this.shown.delete(objectId);
    this.view?.forget?.(thing);
    thing.destroy();
  }
}
