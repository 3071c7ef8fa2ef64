import { mapAddress } from '../services/address';
import { agrees } from '../services/agree';
import type { Host } from '../host/core/host';
import type { Page } from '../services/page';

type Needs = Pick<Page, 'dialogs' | 'go' | 'state' | 'text'>;

/** Goes to where visitors of this room are received. */
export async function gotoReception({ dialogs, go, state, text }: Needs): Promise<void> {
  const confirmed = await agrees(
    { dialogs, text },
    {
      title: text('EVENT_COMPONENT_2'),
      text: text('EVENT_COMPONENT_3'),
      focusConfirm: false,
    },
  );
  if (confirmed) go.meeting(state.room!.reception!);
}

/** Goes to where the room stands on the world map, or to the map that the room has instead. */
export async function gotoMap({ dialogs, go, state, text }: Needs): Promise<void> {
  const { map, menuConfig } = state.room!;
  const { confirmed } = await dialogs.ask({
    title: text('EVENT_COMPONENT_20'),
    text: text('EVENT_COMPONENT_21'),
    confirm: text('YES'),
    cancel: text('CANCEL'),
    close: true,
    focusConfirm: false,
  });
  if (!confirmed) return;
  go.link(menuConfig?.noMap || mapAddress(state.event?.id, map!));
}

/** Shows the street on which the room stands, or closes it again. */
export async function streamToggle({
  open,
  state,
  world,
}: Pick<Host, 'open' | 'state' | 'world'>): Promise<void> {
  const { lat, lng } = state.room!.map!;
  const stream = `/streetview/@${lat},${lng}`;
  world.send('toggleMap', { params: 'toggleMap' });
  if (!state.streamClose && state.stream === stream) {
    await open.open('youtubeClose');
    return;
  }
  await open.open('youtubeReload', { stream });
  await open.open('youtubeOpen');
}

/** Shows the room on its tiles or in depth, to this user alone. */
export function gameToggle({ state, world }: Pick<Host, 'state' | 'world'>, isFlat: boolean): void {
  state.webGl = !isFlat;
  world.send('roomChanged', { fields: { view: isFlat ? '2D' : undefined } });
}

/** Goes to the page where one's own figure is made, which leads back into this room. */
export function gotoFashion({ go, state }: Pick<Page, 'go' | 'state'>): void {
  const { instagramUser, room } = state;
  go.link(`/avatar?${new URLSearchParams({ uid: instagramUser!.uid, room: room!.id })}`, 'instead');
}
