/*
 * Offers a link to a thing to other people by one of three ways, tried in order: one notice for
 * the whole room in a meeting, a notification to each member of a local conference, or else a
 * message to the world page with the link inside the thing. Only the conference asks the sender
 * whether to open it too.
 */
import type { ItemDocument } from '../../../model/item';
import type { RoomNotification } from '../../../model/notifications';
import { addTexts } from '../../texts/dictionary';
import type { Host } from './host';

export const texts = addTexts({
  CONTAINER_MODAL_25: {
    pt: 'Convite para ver um item',
    es: 'Invitación a ver un objeto',
    en: 'An item to look at',
  },
  /** After the sender's name. */
  CONTAINER_MODAL_26: {
    pt: ' quer mostrar uma coisa. Quer ver?',
    es: ' quiere mostrarte algo. ¿Quieres verlo?',
    en: ' wants to show you something. Take a look?',
  },
  CONTAINER_MODAL_27: { pt: 'Item compartilhado', es: 'Objeto compartido', en: 'Item shared' },
  CONTAINER_MODAL_28: {
    pt: 'Quer abrir você também?',
    es: '¿Quieres abrirlo también?',
    en: 'Open it yourself too?',
  },
});

/**
 * Makes these keys known to the type of `text`, which the function below uses.
 */
declare module '../../texts/keys' {
  interface FeatureTexts {
    shareThing: typeof texts;
  }
}

/** Shows a thing's page to whoever is near: those of the meeting, of the conversation, or around the figure. */
export async function share(thing: ItemDocument, link: string, host: Host): Promise<void> {
  // The state is read once, at the start: whoever joins the conference during the sending is told
  // only if they were added to this same list.
  const { backend, dialogs, state, text, world } = host;
  const { event, instagramUser: user, localConference, room } = state;
  if (!user) return;
  const subject = text('CONTAINER_MODAL_25');
  // Put together in the sender's language, whatever the receiver reads. The text begins with its
  // own space, so “Ana” gives “Ana wants to show you something. Take a look?”.
  const message = `${user.full_name ?? ''}${text('CONTAINER_MODAL_26')}`;
  if (state.page === 'meeting') {
    const notice: RoomNotification = {
      event: String(event?.id ?? ''),
      time: Date.now(),
      senderUid: user.uid,
      senderName: user.full_name ?? '',
      senderThumbnail: '',
      subject,
      message,
      kind: 'seeLink',
      link,
      read: false,
      action: '',
      answer: '',
    };
    // A failure to store the notice reaches the caller.
    await backend.addRoomNotification(room!, notice);
  } else if (Array.isArray(localConference) && localConference.length) {
    // One after the other, leaving out the sender. If one sending fails, the rest are not tried
    // and the question below isn't asked.
    for (const { uid } of localConference)
      if (uid !== user.uid)
        await backend.sendNotificationToSomeoneElse(
          event,
          user,
          { uid },
          subject,
          message,
          'seeLink',
          link,
          false,
        );
    const { confirmed } = await dialogs.ask({
      title: text('CONTAINER_MODAL_27'),
      text: text('CONTAINER_MODAL_28'),
      confirm: text('YES'),
      cancel: text('NO'),
    });
    // The answer concerns the sender's own screen only; the others have been notified by now.
    if (confirmed) backend.openExternalLink(link);
  } else world.send('shareItemToUsers', { item: { ...thing, param: { ...thing.param, link } } });
}
