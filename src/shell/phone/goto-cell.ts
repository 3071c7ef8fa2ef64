import { isGuest } from '../../model/ids';
import type { Page } from '../services/page';

/** Screens of conferences, where whoever takes the phone in hand is somebody with a name. */
const CONFERENCES = ['map', 'meeting', 'speakerroom', 'dashboard'];

/** Takes the phone out, or puts it away. */
export async function gotoCell({ open, state }: Pick<Page, 'open' | 'state'>): Promise<void> {
  const { instagramUser, page, toggleCellPhone } = state;
  if (!toggleCellPhone && CONFERENCES.includes(page) && isGuest(instagramUser?.uid))
    await open.open('registerSocialModal');
  else state.toggleCellPhone = !toggleCellPhone;
}
