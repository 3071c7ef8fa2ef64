import { inject, Injectable } from '@angular/core';
import { documents } from '../../../../catalogue';
import type { OfferKind, Values } from '../../../../model/actions/fields/field';
import type { MediaPack, RoomRecord } from '../../../../model/room';
import { Page } from '../../../services/page';
import { MEDIA, PACKED } from './media';
import { sourceRoom, type Catalogue, type Offer } from './offer';
import { RECORDS } from './records';
import { ROOMS } from './rooms';

const CATALOGUE: Catalogue = { ...MEDIA, ...ROOMS, ...RECORDS };

/** More than anybody looks through. The others are found by how their name begins. */
const MOST_ROOMS = 100;
const FOUND = 20;
/** After every letter. */
const LAST = '\uf8ff';

/** What the pickers of one open editor have to offer. It goes with the editor. */
@Injectable()
export class Offers {
  private readonly page = inject(Page);
  readonly state = this.page.state;
  rooms: readonly RoomRecord[] = [];

  private world?: Promise<readonly RoomRecord[]>;

  /** Reads the rooms from which the user may take media and things: the company's, or the user's own. */
  async readRooms(): Promise<void> {
    const { company, instagramUser } = this.state;
    this.rooms = await this.page.backend.records.list(documents.rooms(), {
      where: [company ? ['company', '==', company.dbId] : ['user', '==', instagramUser?.uid ?? '']],
    });
  }

  /** Doors lead anywhere in the world: to the user's own rooms, and to those that stand open to everybody. */
  private async reachable(): Promise<readonly RoomRecord[]> {
    this.world ??= this.page.backend.records.list(documents.rooms(), {
      where: [['event', '==', String(this.state.event?.id ?? '')]],
      limit: MOST_ROOMS,
    });
    const own = new Set(this.rooms.map(({ id }) => String(id)));
    const others = await this.world.catch((error: unknown) => {
      this.world = undefined;
      console.warn('The rooms of this world could not be read.', error);
      return [];
    });
    return [...this.rooms, ...others.filter(({ id, father }) => !father && !own.has(String(id)))];
  }

  /** Looks for rooms that were not read with the others; true when there are more to choose from now. */
  async seek(from: OfferKind, text: string): Promise<boolean> {
    const known = from === 'rooms' && text.trim() ? await this.world : undefined;
    if (!known || known.length < MOST_ROOMS) return false;
    const begins = text.trim()[0]!.toLocaleUpperCase() + text.trim().slice(1);
    const found = await this.page.backend.records.list(documents.rooms(), {
      where: [
        ['roomName', '>=', begins],
        ['roomName', '<', begins + LAST],
      ],
      limit: FOUND,
    });
    return this.add(found.filter(({ event }) => String(event) === String(this.state.event?.id)));
  }

  private async add(rooms: readonly RoomRecord[]): Promise<boolean> {
    const known = (await this.world) ?? [];
    const fresh = rooms.filter(({ id }) => !known.some((room) => String(room.id) === String(id)));
    if (fresh.length) this.world = Promise.resolve([...known, ...fresh]);
    return fresh.length > 0;
  }

  /** A door may lead to one of those that were not read with the others. */
  private async knowTarget({ roomToGo }: Values): Promise<void> {
    const known = await this.reachable();
    if (!roomToGo || known.some(({ id }) => String(id) === String(roomToGo))) return;
    const [room] = (await this.page.backend.records.named(documents.rooms(), [String(roomToGo)])).values();
    if (room) await this.add([room]);
  }

  async list(from: OfferKind, values: Values, pack?: MediaPack): Promise<Offer[]> {
    const { state, backend } = this.page;
    const leads = from === 'rooms' || from === 'spaces';
    if (leads) await this.knowTarget(values).catch((error: unknown) => console.warn(error));
    const rooms = leads ? await this.reachable() : this.rooms;
    return (await CATALOGUE[from]?.({ state, backend, rooms }, values, pack)) ?? [];
  }

  /** The packs of the source room, for lists that packs have. */
  packs(from: OfferKind, values: Values): MediaPack[] {
    const packs = PACKED.has(from) ? sourceRoom(this, values)?.packs : undefined;
    return Object.entries(packs ?? {}).map(([id, pack]) => ({ ...pack, id }));
  }
}
