import { openOutside } from '../../../backend/records/outside-links';
import type { DialogAnswer, DialogOptions } from '../../kit/dialogs/dialog-options';
import { agrees } from '../../services/agree';
import { goOut } from '../../services/go';
import { said } from '../../texts/said';
import type { Host } from '../core/host';
import type { Page } from '../../services/page';
import { placeIn } from './place-link';
import { pictureIn } from '../things/share-thing';
import type { Notice } from './reactions';
import { wordsOf } from './words';

/** What records of more than one feed ask for. */

/** A dialog that says something for a moment and goes by itself. */
export const FOR_A_MOMENT = { timer: 10_000, confirm: null } as const;

/** Others ask while the user may be writing: the key that ends a line answers nothing. */
export const UNASKED = { focusConfirm: false } as const;

export function tell(
  { subject, message, image }: Pick<Notice, 'subject' | 'message' | 'image'>,
  { dialogs }: Pick<Page, 'dialogs'>,
): Promise<DialogAnswer> {
  return dialogs.ask({
    title: subject,
    text: message,
    ...(image && { picture: { src: image } }),
    confirm: 'OK',
    close: true,
  });
}

/** What a request says, as a question. */
export function questionOf(notice: Notice) {
  const { subject, message } = wordsOf(notice, notice.senderName);
  return { title: subject, text: message };
}

export function showVideo(
  { subject, video }: Notice,
  { dialogs }: Pick<Page, 'dialogs'>,
): Promise<DialogAnswer> {
  return dialogs.ask({
    title: subject,
    frame: { id: 'frameNotification', src: video },
    confirm: said('Fechar Vídeo'),
  });
}

/** Somebody shares an address, or shows a thing. */
export async function offerLink(notice: Notice, host: Host, buttons?: DialogOptions): Promise<void> {
  if (!(await agrees(host, { ...questionOf(notice), ...UNASKED, ...buttons }))) return;
  const link = String(notice.link);
  const thing = pictureIn(link);
  if (thing) await host.dialogs.ask({ title: thing.name, picture: { src: thing.src, alt: thing.name } });
  else openOutside(link, host);
}

/** The user is removed, and goes to the room that this one belongs to. */
export async function leaveRoom(
  notice: Notice,
  host: Pick<Host, 'dialogs' | 'go' | 'state' | 'talk'>,
): Promise<void> {
  // Whoever is in a call with them needn't wait for somebody who is gone.
  host.talk.hangUp();
  await host.dialogs.ask({ ...questionOf(notice), ...FOR_A_MOMENT });
  goOut(host);
}

/** Puts the user where the link says. False when it names no place in this room. */
export function jump(link: Notice['link'], { world, state }: Pick<Host, 'world' | 'state'>): boolean {
  const location = placeIn(link);
  if (location)
    world.send('updateUserStatus', { params: { walking: false, uid: state.instagramUser!.uid, location } });
  return location !== undefined;
}
