/*
 * Leads the user out of the world to other pages, by links, paper and the camera's help. Links on
 * things are checked with `safeUrl` first and may need the user's consent; then they open either
 * outside or in place of the current page. `state.clicking` is shared by all calls of `openLink`
 * and lets one question stand at a time.
 */
import type { FromWorldMessage } from '../../../bridge/messages';
import { openOutside, outsideAddress } from '../../../backend/records/outside-links';
import { isGuest } from '../../../model/ids';
import { safeUrl } from '../../../model/safe-url';
import { handle } from '../core/dispatcher';
import type { Page } from '../../services/page';

handle('gotoLink', goToLink);
handle('openLink', openLink);
// The same under its older name.
handle('link', openLink);

/** Paper that leads nowhere yet is there to be written on. */
handle('writable', ({ param, id }, { state, dialogs, open }) => {
  // Set for both ways below, whether the paper opens a link or a note.
  state.param = { ...param, id };
  // Without a usable link, a guest gets nothing, and a note opens only where its modal is known.
  if (safeUrl(param.link)) openOutside(param.link, { state, dialogs });
  else if (!isGuest(state.instagramUser?.uid) && open.knows('noteModal'))
    void open.open('noteModal', { param: { id } });
});

handle('cameraFix', async (_message, { dialogs, go, state, text }) => {
  const { confirmed } = await dialogs.ask({
    title: text('EVENT_COMPONENT_18'),
    text: text('EVENT_COMPONENT_19'),
    confirm: 'OK',
    cancel: text('NO'),
    close: true,
    focusConfirm: false,
  });
  // Read after the answer, so the address names the event and room of that moment.
  const { event, room } = state;
  if (confirmed) go.link(`/welcome?${new URLSearchParams({ event: String(event!.id), room: room!.id })}`);
});

/** Leaves for a page, and tells the next world where in a room the user arrives. */
export async function goToLink(
  { link, space, room }: Omit<FromWorldMessage<'gotoLink'>, 'kind'>,
  { accounts, go }: Pick<Page, 'accounts' | 'go'>,
): Promise<void> {
  // Awaited before leaving, since going to another page could cut the change short. Both space and
  // room are needed to name a place.
  if (space && room) await accounts.change({ positionDoor: { room, space } });
  go.link(link);
}

/** One question at a time: whoever clicks twice is asked once. */
export async function openLink(
  { param: { link, reload }, name }: Pick<FromWorldMessage<'openLink'>, 'param' | 'name'>,
  { state, dialogs, go, text }: Pick<Page, 'state' | 'dialogs' | 'go' | 'text'>,
): Promise<void> {
  // An unusable link returns before the flag is set, so it can't block later clicks.
  if (state.clicking || !safeUrl(link)) return;
  // Set before the first await; a second click during the question then finds it.
  state.clicking = true;
  const { confirmed } = await dialogs.ask({
    title: name ? text('EVENT_COMPONENT_42') + name : text('EVENT_COMPONENT_40'),
    text: name ? text('EVENT_COMPONENT_43') + name + text('EVENT_COMPONENT_44') : text('EVENT_COMPONENT_41'),
    confirm: text('YES'),
    cancel: text('NO'),
    close: true,
  });
  // Cleared on yes and no alike, so the next link can ask again.
  state.clicking = false;
  if (!confirmed) return;
  if (reload) go.link(outsideAddress(link, state.instagramUser?.uid));
  else openOutside(link, { state, dialogs });
}
