import type { Tile } from '../../engine/core';
import { covers, SILENT_ZONE, STREAM_ZONE, zoneConference, type GridRectangle } from '../../model/room';
import type { Client } from '../client/client';
import { quietAt } from './quiet-places';

/** Painted places with a conference of their own, or with none. The own user is in one of them at most. */
export class Zones {
  private present: GridRectangle | undefined;
  /** Nobody knew of the user when they came into it. */
  private isUnheard = false;

  constructor(
    private readonly client: Pick<Client, 'game' | 'people' | 'postMessage' | 'room' | 'talk' | 'things'>,
    /** Tints the floor of the zones of this value, or of none. */
    private readonly tint: (value?: number) => void,
  ) {}

  /** The user stands on a tile, or is about to. */
  positionAdjust(tile: Tile): void {
    const { room, things } = this.client;
    const { id, localTalks } = room;
    const zone = quietAt(things.all, tile) ?? localTalks?.find((one) => one && covers(one, tile.x, tile.y));
    if (nameOf(id, zone) === nameOf(id, this.present)) return;
    const before = this.present;
    this.present = zone;
    this.tell(zone, before);
    this.tint(zone?.v);
  }

  /** Tints the present zone anew: it has another shape now. */
  show(): void {
    this.tint(this.present?.v);
  }

  /** From now on others hear the user, who may stand in a zone already. */
  arrive(): void {
    if (this.present && this.isUnheard) this.tell(this.present, undefined);
  }

  /** The game server knows the user anew, and nothing of the zone. */
  showSign(): void {
    const { present, client } = this;
    if (!present) return;
    const sign = isSilent(present) ? { action: 'noword' } : { speech: 'localChat' };
    client.game?.send('updateUserStatus', { ...sign, keepit: true });
  }

  private tell(zone: GridRectangle | undefined, before: GridRectangle | undefined): void {
    const { client } = this;
    const { game, people } = client;
    // Nobody hears a page without a shell, or one whose user isn't signed in yet.
    this.isUnheard = people.alone;
    const talk = people.alone ? undefined : client.talk;
    if (zone && isSilent(zone)) {
      game?.send('updateUserStatus', { action: 'noword', ...(before && { speech: 'empty' }), keepit: true });
      talk?.enterLocal(null);
      client.postMessage('muteYoutube');
      if (zone.v === STREAM_ZONE) client.postMessage('streamArea');
      return;
    }
    // The closed mouth goes with the silence.
    const action = before && isSilent(before) ? { action: 'empty' } : {};
    game?.send('updateUserStatus', { ...action, speech: zone ? 'localChat' : 'empty', keepit: true });
    if (zone) talk?.enterLocal({ id: zoneConference(client.room.id, zone), jitsiServer: null });
    else talk?.leaveLocal();
  }
}

const isSilent = ({ v }: GridRectangle) => v === SILENT_ZONE || v === STREAM_ZONE;

const nameOf = (room: string, zone: GridRectangle | undefined) => zone && zoneConference(room, zone);
