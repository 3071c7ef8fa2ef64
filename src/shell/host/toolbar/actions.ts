import { EventBean } from '../../../model/event';
import type { PresentUser } from '../../../bridge/to-world';
import { wantsToLogOut } from '../../services/log-out';
import { roomAddress } from '../../services/address';
import { goOut } from '../../services/go';
import { agrees } from '../../services/agree';
import type { Host } from '../core/host';
import type { Page } from '../../services/page';
import type { TextKey } from '../../texts/keys';

/** Copies the link that opens exactly this room. */
export const copyLink = (page: Pick<Page, 'dialogs' | 'state' | 'text'>): Promise<void> =>
  copyAddress(page, roomAddress(page.state.event?.id, page.state.room!.id), 'LINK_COPIED');

/** Copies the link that opens an address of this site, and says so. */
export async function copyAddress(
  { dialogs, text }: Pick<Page, 'dialogs' | 'text'>,
  address: string,
  copied: TextKey,
): Promise<void> {
  const link = location.origin + address;
  try {
    await navigator.clipboard.writeText(link);
    // A phone has no keys to paste it with.
    const isTouched = matchMedia('(pointer: coarse)').matches;
    await dialogs.ask({ title: text('SUCCESS'), text: text(isTouched ? 'LINK_COPIED_TOUCH' : copied) });
  } catch {
    // The browser keeps its clipboard from this page.
    await dialogs.ask({
      title: text('BAR_LINK'),
      inputs: [{ name: 'link', label: text('LINK_BY_HAND'), value: link }],
    });
  }
}

/** Puts the user beside somebody, after a question. */
export async function goTo(
  { position }: Pick<PresentUser, 'position'>,
  { dialogs, world, state, text }: Pick<Host, 'dialogs' | 'world' | 'state' | 'text'>,
): Promise<void> {
  const confirmed = await agrees(
    { dialogs, text },
    {
      title: text('CONTACT_SCREEN_COMPONENT_14'),
      text: text('CONTACT_SCREEN_COMPONENT_15a'),
    },
  );
  if (!confirmed) return;
  const { x, y, z, sp: space } = position;
  const location = { x, y, ...(z !== undefined && { z }), ...(space !== undefined && { space }) };
  world.send('updateUserStatus', { params: { uid: state.instagramUser!.uid, state: 'stop', location } });
}

/** Leaves the room and stays logged in. The others see the user go at once. */
export async function leave(host: Host): Promise<void> {
  await host.presence?.leave().catch(() => undefined);
  goOut(host);
}

/** Logs the user out and leaves the platform. */
export async function logOut({ accounts, dialogs, go, open, presence, state, text }: Host): Promise<void> {
  if (!(await wantsToLogOut(dialogs, text))) return;
  open.close('profileModal');
  await presence?.leave().catch(() => undefined);
  await accounts.logOut();
  state.event = new EventBean();
  go.link('/');
}
