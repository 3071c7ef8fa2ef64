import type { FromWorldMessage } from '../../bridge/messages';
import { isGuest } from '../../model/ids';
import type { Host } from '../host/core/host';
import { said } from '../texts/said';

/** The world has told who stands near: they are asked whether they want to see what the thing leads to. */
export async function shareItemToUsers(
  { users, item }: Pick<FromWorldMessage<'shareItemToUsers'>, 'users' | 'item'>,
  { backend, dialogs, state, text }: Host,
): Promise<void> {
  const user = state.instagramUser!;
  const link = String(item.param?.['link'] ?? '');
  const subject = said('Compartilhamento de item');
  const message = said(`${user.full_name ?? ''} quer te mostrar um item. Você aceita ver?`);
  const others = Object.keys(users).filter((uid) => uid !== user.uid && !isGuest(uid));
  await Promise.all(
    others.map((uid) =>
      backend.sendNotificationToSomeoneElse(
        state.event,
        user,
        { uid },
        subject,
        message,
        'seeLink',
        link,
        false,
      ),
    ),
  );
  const { confirmed } = await dialogs.ask({
    title: text('EVENT_COMPONENT_49'),
    text: text('EVENT_COMPONENT_50'),
    confirm: text('YES'),
    cancel: text('NO'),
  });
  if (confirmed) backend.openExternalLink(link);
}
