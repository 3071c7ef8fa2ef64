import type { Host } from '../host/core/host';

type Needs = Pick<Host, 'dialogs' | 'go' | 'state' | 'text'>;

/** Goes to where visitors of this room are received. */
export async function gotoReception({ dialogs, go, state, text }: Needs): Promise<void> {
  const { confirmed } = await dialogs.ask({
    title: text('EVENT_COMPONENT_2'),
    text: text('EVENT_COMPONENT_3'),
    confirm: text('YES'),
    cancel: text('NO'),
    close: true,
    focusConfirm: false,
  });
  if (confirmed) go.meeting(state.room!.reception!);
}

/** Goes to the page where one's own figure is made, which leads back into this room. */
export function gotoFashion({ go, state }: Pick<Host, 'go' | 'state'>): void {
  const { instagramUser, room } = state;
  go.link(`/avatar?${new URLSearchParams({ uid: instagramUser!.uid, room: room!.id })}`, 'instead');
}
