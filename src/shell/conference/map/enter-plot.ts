/*
 * Takes a user from a plot on the map into its room, or to the payment for it. Both ways ask for
 * consent and end quietly without it. The first finishes with a change of address, the second with
 * a dialog.
 */
import { isGuest } from '../../../model/ids';
import type { MapPoint } from '../../../model/map-point';
import { getsInto } from '../../host/core/entry';
import { loadRoom } from '../../host/core/room-load';
import { roomAddress } from '../../services/address';
import { agrees } from '../../services/agree';
import { offerAccount } from '../../services/offer-account';
import type { Page } from '../../services/page';
import '../conference.texts';

type Needs = Pick<Page, 'backend' | 'dialogs' | 'go' | 'open' | 'state' | 'text'>;

/** A place with a room, as the map and its list show it. */
export type Place = Pick<MapPoint, 'name' | 'room'> & Partial<MapPoint>;

/** Into the room of a plot that belongs to somebody. */
export async function enterPlot({ room, built, owner }: Place, page: Needs): Promise<void> {
  const { backend, dialogs, go, state, text } = page;
  const sure = await agrees(page, {
    title: text('PURCHASE_TERRAIN_MODAL_06'),
    text: text('PURCHASE_TERRAIN_MODAL_07'),
    cancel: text('CANCEL'),
  });
  if (!sure) return;
  const { uid } = state.instagramUser!;
  const event = String(state.event?.id);
  // An unfinished plot is open to its owner alone. Others get a notice, and the room isn't loaded
  // for them.
  if (!built && owner !== uid) {
    await dialogs.ask({ title: text('MAP_BUILDING'), text: text('MAP_BUILDING_TEXT') });
    return;
  }
  // Entry is settled before the address changes, so a refusal leaves the user on the map.
  if (!(await getsInto(await loadRoom(room, backend, false), page))) return;
  // Guests pass through the welcome page, which gets the target along: event 7 and room 9 give
  // /welcome?event=7&room=9.
  go.link(isGuest(uid) ? `/welcome?${new URLSearchParams({ event, room })}` : roomAddress(event, room));
}

/** One that is for sale. */
export async function buyPlot(terrain: MapPoint, page: Needs): Promise<void> {
  const { open, state, text } = page;
  // Comes before the question about the price, so a guest is never asked to agree to a purchase.
  if (isGuest(state.instagramUser?.uid)) return offerAccount(page, 'MAP_GUEST_TEXT', 'MAP_GUEST');
  const sure = await agrees(page, {
    title: text('PURCHASE_TERRAIN_MODAL_01'),
    text: text('PURCHASE_TERRAIN_MODAL_02') + terrain.price + text('PURCHASE_TERRAIN_MODAL_03'),
    confirm: text('PURCHASE_TERRAIN_MODAL_04'),
    cancel: text('CANCEL'),
  });
  if (sure) await open.open('payTerrainModal', { param: { kind: 'purchase', terrain } });
}
