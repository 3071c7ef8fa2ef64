import { notifyEvent } from '../../backend/records/notices';
import { takeFigure } from '../../backend/records/outside-services';
import type { Stores } from '../../backend/stores';
import { documents } from '../../catalogue';
import type { ItemAction, TriggerMap } from '../../model/actions';
import { newId } from '../../model/ids';
import type { ItemDocument } from '../../model/item';
import { DEFAULT_WORLD } from '../../model/platform';
import { timeNow } from '../../model/time-now';
import { storeFile } from '../services/files/store-file';
import type { Page } from '../services/page';
import { portraitOf } from './portrait';

type Progress = (percent: number) => void;
type Records = Pick<Stores, 'feeds' | 'items' | 'records'>;

/** Somebody who gets a new figure. */
export interface Wearer {
  /** Whose sheet the editor stores; a character's sheet comes back instead. */
  readonly uid?: string;
  /** Takes a model over from where people make theirs. */
  take(address: string): Promise<void>;
  /** Stores a model of one's own and gives its address. */
  store(model: File, progress: Progress): Promise<string>;
  /** All is drawn: tells everybody. */
  finish(sheet?: Blob): Promise<void>;
}

const keep = (file: Blob, name: string, folder: string, progress?: Progress): Promise<string> =>
  storeFile(file, folder, (part) => progress?.(Math.round(part * 100)), name);

const asModel = (file: Blob) => new Blob([file], { type: 'model/gltf-binary' });

/** The user's own figure. */
export class OwnFigure implements Wearer {
  constructor(
    readonly uid: string,
    private readonly room: string,
    private readonly page: Pick<Page, 'accounts' | 'backend' | 'state'>,
  ) {}

  async take(address: string): Promise<void> {
    const before = (await this.page.accounts.refresh())?.avatarUrl;
    await takeFigure(this.page.state, { uid: this.uid, url: address, avatarId: '' });
    // What goes wrong there is told by nobody: the record shows it.
    if ((await this.page.accounts.refresh())?.avatarUrl === before)
      throw new Error('The figure was not taken over.');
  }

  async store(model: File, progress: Progress): Promise<string> {
    const avatarUrl = await keep(asModel(model), 'model.glb', `userprofile/${this.uid}`, progress);
    await this.page.accounts.change({ avatarUrl });
    return avatarUrl;
  }

  async finish(): Promise<void> {
    const user = await this.page.accounts.refresh();
    const notice = { subject: this.uid, kind: 'updateUserAvatar', room: this.room, date: timeNow() };
    // Whoever has the room open in another window is seen with both, model and sheet.
    for (const [i, avatar] of [user?.avatarUrl, user?.avatar].entries())
      if (avatar)
        await notifyEvent(
          this.page.backend,
          { id: DEFAULT_WORLD },
          { ...notice, date: notice.date + i, avatar },
        );
  }
}

/** What changes when a piece of furniture becomes somebody: nobody sits on them any more. */
export function asCharacter({ kind, triggers }: ItemDocument, name: string | null): Partial<ItemDocument> {
  if (kind === 'npc') return {};
  const isSeat = (action: ItemAction) => action.kind === 'sittable';
  const lists = Object.entries(triggers ?? {}).map(([trigger, list]) => [
    trigger,
    list.filter((action) => !isSeat(action)),
  ]);
  // Nor does a visitor put them into a bag.
  return { triggers: Object.fromEntries(lists) as TriggerMap, static: true, ...(name && { name }) };
}

/** A character of a room. */
export class CharacterFigure implements Wearer {
  private model = '';

  constructor(
    private readonly objectId: string,
    private readonly room: string,
    private readonly records: Records,
    private readonly name: string | null,
  ) {}

  async take(address: string): Promise<void> {
    const answer = await fetch(address);
    if (!answer.ok) throw new Error(`The figure could not be fetched (${answer.status}).`);
    this.model = await this.keep(asModel(await answer.blob()), `${newId()}.glb`);
  }

  async store(model: File, progress: Progress): Promise<string> {
    this.model = await this.keep(asModel(model), `${newId()}.glb`, progress);
    return this.model;
  }

  async finish(sheet: Blob): Promise<void> {
    const thumbnail = await this.keep(sheet, 'avatar.png');
    const profile_picture = await this.keep(await portraitOf(sheet), 'face.png');
    const place = documents.roomItems(this.room);
    const character = await this.records.records.read(place.at(this.objectId));
    // What the character's record brought along would be seen in place of the new body.
    const look = { model: this.model, avatar: thumbnail, profile_picture };
    // Somebody new stays where they were put: on tiles whoever says nothing of it walks about.
    const param = { ...(character?.kind !== 'npc' && { radius: 0 }), ...character?.param, ...look };
    const changes = {
      ...(character && asCharacter(character, this.name)),
      ...{ model: this.model, thumbnail, kind: 'npc', param },
    };
    const changed = await this.records.items.change(place, { objectId: this.objectId }, changes);
    if (!changed) throw new Error('The character is no longer there.');
  }

  private keep(file: Blob, name: string, progress?: Progress): Promise<string> {
    return keep(file, name, `events/${DEFAULT_WORLD}/rooms/npcs/${this.objectId}`, progress);
  }
}
