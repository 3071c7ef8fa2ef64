/*
 * Answers `askToTalk` by opening the dialog about the person named, passing on just their uid,
 * name and picture.
 */
import type { Contact } from '../../services/app-data.service';
import { handle } from '../core/dispatcher';
import type { Page } from '../../services/page';

handle('askToTalk', ({ uid, full_name, profile_picture }, host) =>
  seeProfile({ uid, full_name, profile_picture }, host),
);

/** Opens the dialog about somebody in the world. */
export async function seeProfile(friendOnEvent: Contact, { open }: Pick<Page, 'open'>): Promise<void> {
  await open.open('userInteractionModal', { friendOnEvent });
}
