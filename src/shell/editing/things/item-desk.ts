import { computed, inject, Injectable, type OnDestroy, signal } from '@angular/core';
import { documents } from '../../../catalogue';
import { hasLook, ItemBean, itemOf, type ItemDocument } from '../../../model/item';
import { copyOf, sameValue } from '../../../model/merge';
import { originOf, withOrigin } from '../../../model/origin';
import { ownsItem } from '../../../model/rights';
import { sameSpace } from '../../../model/same-space';
import { CurrentWorld } from '../../host/core/current-world';
import type { Host } from '../../host/core/host';
import { placeIn } from '../../host/core/places';
import { forgetHalfStored, keepHalfStored } from '../../host/things/half-stored';
import { atLeaving } from '../../host/core/visit';
import { Typed } from '../../kit/forms/typed';
import { Page } from '../../services/page';
import { editsHere } from '../../services/rights';
import { noteMove } from '../../host/core/steps';
import { refusalText } from '../../services/refusals.texts';
import { olderThings } from './decorations';
import type { Unfinished } from '../actions/unfinished';
import { unfinished } from '../rooms/edits';
import { freeSpot } from './free-spot';

/** What changes within this time is stored together: others see how something is moved or written. */
const PAUSE = 100;

/**
 * The thing whose editor is open: the copy that its forms work on. What they change is seen in the room at once and
 * stored a moment later; what others change meanwhile comes in beside it.
 */
@Injectable()
export class ItemDesk implements OnDestroy {
  readonly item = signal<ItemDocument | undefined>(undefined, { equal: () => false });
  readonly mayEdit = computed(() => {
    const item = this.item();
    return item !== undefined && (editsHere(this.state) || ownsItem(this.state.instagramUser, item));
  });
  readonly unsaved = signal(false);
  /** Of a form that is still open: it finishes while the thing is there. */
  finish = () => {};
  private readonly current = inject(CurrentWorld);
  private readonly page = inject(Page);
  private readonly state = this.page.state;
  /** What was typed into its actions and could not be stored, by the actions' names. */
  readonly unfinished = new Typed<Record<string, Unfinished>>(
    () => `actions/${this.state.room?.id ?? ''}/${this.item()?.objectId ?? ''}`,
    () => ({}),
  );
  /** The last one that was made here. */
  private added?: string;
  /** As it was when it was closed. */
  private left?: ItemDocument | undefined;
  /** Where the last step has put it. */
  private moved: Partial<ItemDocument> = {};
  private timer?: ReturnType<typeof setTimeout>;
  private unwatch = () => {};
  private saving = 0;
  private missed = false;
  private storing: Promise<unknown> = Promise.resolve();

  constructor() {
    unfinished.add(this.stored);
    atLeaving.add(this.leave);
  }

  get host(): Host {
    return this.current.host!;
  }

  /** The things of the room, those of the user's own space first. */
  things(): ItemDocument[] {
    const space = this.state.instagramUser?.space;
    const all = [...(this.host.backend.items.present(this.place) ?? []), ...olderThings(this.state.room!)];
    return all.sort((a, b) => Number(sameSpace(b.space, space)) - Number(sameSpace(a.space, space)));
  }

  open(item: ItemDocument | ItemBean): void {
    this.close();
    this.missed = false;
    this.moved = {};
    const { items, records } = this.host.backend;
    const isIt = ({ objectId }: Pick<ItemDocument, 'objectId'>) => objectId === item.objectId;
    // Whoever opens it again at once finds it as they left it, though that isn't stored yet.
    const left = this.saving && this.left && isIt(this.left) ? copyOf(this.left) : undefined;
    const working = left ?? this.things().find(isIt) ?? (item instanceof ItemBean ? item.storedForm() : item);
    working.triggers ??= {};
    if (editsHere(this.state))
      records
        .renew(this.place.at(working.objectId!))
        .catch((error: unknown) => console.warn('The thing stays in its older form.', error));
    items.adopt(this.place, working);
    // The editors of single actions find it there.
    this.state.object = working;
    this.item.set(working);
    this.unwatch = records.watch(this.place.at(working.objectId!), (fresh) => this.follow(working, fresh));
    this.tellWorld(true);
  }

  /** The dialog shuts, or another thing comes: what was changed is stored now. */
  close(): void {
    this.finish();
    this.unwatch();
    this.unwatch = () => {};
    const item = this.item();
    if (item && item.objectId === this.added && this.isBlank(item)) void this.forget(item);
    else if (this.timer) void this.save();
    this.left = item ?? this.left;
    this.item.set(undefined);
  }

  tellWorld(value: boolean): void {
    const objectId = this.item()?.objectId;
    this.current.host?.world.send('itemEdit', { value, ...(value && objectId && { objectId }) });
  }

  /** Undefined takes a field away. */
  change(patch: Partial<ItemDocument>): void {
    const item = this.item();
    if (!item || !this.mayEdit()) return;
    for (const [field, value] of Object.entries(patch) as [keyof ItemDocument, never][])
      if (value === undefined) delete item[field];
      else item[field] = value;
    // Whoever goes on typing goes on with the same step.
    for (const field of Object.keys(patch) as (keyof ItemDocument)[])
      if (field in this.moved) this.moved[field] = patch[field] as never;
    this.changed();
  }

  /** Places it anew, as a step that can be taken back. */
  move(patch: Partial<ItemDocument>): void {
    const item = this.item();
    if (item && this.mayEdit()) noteMove(this.state.room!.id, item, (this.moved = { ...patch }));
    this.change(patch);
  }

  /** The item was changed in place. */
  changed(): void {
    const item = this.item();
    if (!item || !this.mayEdit()) return;
    this.item.set(item);
    this.host.world.send('updateItem', { item: copyOf(item) });
    this.unsaved.set(true);
    keepHalfStored(this.state.instagramUser!.uid, this.state.room!.id, item);
    this.timer ??= setTimeout(() => void this.save(), PAUSE);
  }

  /** All that was changed so far lies in the store. */
  readonly stored = async (): Promise<void> => {
    if (this.timer) void this.save();
    await this.storing;
  };

  /** A new thing beside the user, who would hide it. */
  async add(): Promise<void> {
    const { position, space = 0, uid } = this.state.instagramUser!;
    const item = new ItemBean();
    Object.assign(item, {
      name: this.page.text('ITEM_NEW'),
      location: 'ground',
      owner: uid,
      space,
      quantity: 1,
    });
    item.room = this.state.room!.id;
    item.position.parse(freeSpot(position, this.things(), placeIn(item.room)?.facing));
    item.scale.parse({ x: 1, y: 1, z: 1 });
    await this.host.backend.items.add(this.place, item);
    this.open(itemOf(item.storedForm()));
    this.added = item.objectId;
  }

  /** Nobody has given it a look, a name or anything to do: nobody would ever find it. */
  private isBlank(item: ItemDocument): boolean {
    const does =
      Object.values(item.triggers ?? {}).some((actions) => actions?.length) ||
      Object.keys(this.unfinished.changes()).length > 0;
    return !hasLook(item) && !does && item.name === this.page.text('ITEM_NEW');
  }

  private async forget(item: ItemDocument): Promise<void> {
    clearTimeout(this.timer);
    this.timer = undefined;
    const { host, place } = this;
    host.world.send('removeItem', { item: copyOf(item) });
    await this.storing;
    await host.backend.items
      .remove(place, { objectId: item.objectId })
      .catch((error: unknown) => console.warn('An empty thing stays in the room.', error));
  }

  async remove(): Promise<void> {
    const item = this.item();
    if (!item) return;
    clearTimeout(this.timer);
    this.timer = undefined;
    this.unwatch();
    await this.host.backend.items.remove(this.place, { objectId: item.objectId });
    this.host.world.send('removeItem', { item: copyOf(item) });
    this.item.set(undefined);
  }

  /** A thing stays in its room. */
  private readonly leave = (): void => this.close();

  ngOnDestroy(): void {
    unfinished.delete(this.stored);
    atLeaving.delete(this.leave);
    this.close();
  }

  private get place() {
    return documents.roomItems(this.state.room!.id);
  }

  private async save(): Promise<void> {
    const item = this.item();
    clearTimeout(this.timer);
    this.timer = undefined;
    if (!item) return;
    const { place } = this;
    const { items } = this.host.backend;
    this.saving++;
    try {
      // One after the other: a slow one must not come in last.
      const [uid, room] = [this.state.instagramUser!.uid, this.state.room!.id];
      const stored = this.storing.then(() => {
        keepHalfStored(uid, room, item, true);
        return items.save(place, item);
      });
      this.storing = stored.catch(() => undefined);
      const isThere = await stored;
      if (!isThere) this.page.toasts.show(this.page.text('ITEM_GONE'), 'warning');
    } catch (error) {
      console.error('The thing could not be saved.', error);
      this.page.toasts.show(refusalText(error, this.page, 'ITEM_NOT_SAVED'), 'warning');
    }
    this.saving--;
    this.unsaved.set(this.isBusy());
    if (!this.isBusy()) forgetHalfStored();
    if (this.missed && !this.isBusy()) await this.catchUp();
  }

  /** What others changed while this page was storing something. */
  private async catchUp(): Promise<void> {
    const item = this.item();
    this.missed = false;
    if (!item) return;
    try {
      this.follow(item, await this.host.backend.records.read(this.place.at(item.objectId!)));
    } catch (error) {
      console.warn('What others changed is not known.', error);
    }
  }

  private isBusy(): boolean {
    return this.timer !== undefined || this.saving > 0;
  }

  /** Takes what others have changed, once nothing of the user's own waits to be stored. */
  private follow(working: ItemDocument, fresh: ItemDocument | undefined): void {
    if (this.item() !== working) return;
    if (this.isBusy()) {
      this.missed = true;
      return;
    }
    if (!fresh) {
      this.page.toasts.show(this.page.text('ITEM_GONE'), 'warning');
      this.item.set(undefined);
      return;
    }
    const theirs = { triggers: {}, ...copyOf(fresh) };
    const now = { ...theirs, ...(this.state.action && { triggers: working.triggers }) };
    if (sameValue(now, copyOf(working))) return;
    for (const field of Object.keys(working) as (keyof ItemDocument)[])
      if (!(field in now)) delete working[field];
    Object.assign(working, now);
    // What was typed into an open action, but isn't stored yet, still counts as the user's change.
    const { triggers } = originOf(working)!.fields() as ItemDocument;
    const agreed = { ...theirs, ...(this.state.action && { triggers }) };
    withOrigin(working, originOf(this.host.backend.items.adopt(this.place, agreed)));
    this.item.set(working);
  }
}
