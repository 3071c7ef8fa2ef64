import type { FromWorldMessage } from '../../bridge/messages';
import type { Host } from '../host/core/host';
import { offerLink, openToo } from '../host/things/share-thing';
import './bag.texts';

/** The world has told who stands near: they are asked whether they want to see what the thing leads to. */
export async function shareItemToUsers(
  { users, item }: Pick<FromWorldMessage<'shareItemToUsers'>, 'users' | 'item'>,
  host: Host,
): Promise<void> {
  const { text } = host;
  const link = String(item.param?.['link'] ?? '');
  const uids = Object.keys(users);
  await offerLink(uids, link, host);
  host.toasts.show(text(uids.length ? 'BAG_SHOWN' : 'BAG_SHOWN_TO_NOBODY'), 'share');
  if (uids.length) await openToo(link, text('EVENT_COMPONENT_49'), text('EVENT_COMPONENT_50'), host);
}
