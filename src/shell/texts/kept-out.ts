import type { KeptOut } from '../../model/entry';
import './doors.texts';
import type { TextKey } from './keys';
import './world-screen.texts';

/** What somebody is told who may not come in: the same at doors and signs, on the map, by phone and by link. */
export const KEPT_OUT: Readonly<Record<KeptOut, { title: TextKey; text: TextKey }>> = {
  missing: { title: 'COVER_NO_ROOM', text: 'COVER_OTHER_ROOM' },
  banned: { title: 'COVER_BANNED', text: 'COVER_BANNED_TEXT' },
  locked: { title: 'DOOR_IS_LOCKED', text: 'DOOR_NEEDS_KEY' },
  full: { title: 'DOOR_BEAN_1', text: 'DOOR_BEAN_3' },
};
