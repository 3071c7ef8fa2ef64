import { randomBytes } from 'node:crypto';
import type { Settings } from '../contracts';

/** The platform's own account where no meeting service is set: browsers then talk directly (`src/pages/meet/service/`). */
export const ownMeetings = { key: 'MundareuLocalMeetings1', secret: randomBytes(32).toString('hex') };

/** The meeting that everybody joins by the same link. */
export const meetingOf = ({ meetings }: Pick<Settings, 'meetings'>) => ({
  ...(meetings?.sdk && { sdk: meetings.sdk }),
  key: (meetings ?? ownMeetings).key,
  number: meetings?.number || '10000000001',
  password: '',
  leave: '/meeting.html',
  language: 'en-US',
});
