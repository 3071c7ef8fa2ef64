/*
 * Carries out the MeetingSdk contract with the platform's own Meeting. The language and the leave
 * address wait in module variables, because join receives neither; i18n and init therefore have to
 * run before join.
 */
import { connectBackend } from '../../../backend/connect';
import type { MeetingSdk } from '../sdk';
import { Meeting } from './meeting';

let language = 'en';
let leaveUrl = '/';

/** The platform's own meetings, for deployments without a service for them: browsers send to each other. */
export const ownMeetings: MeetingSdk = {
  preLoadWasm: () => undefined,
  prepareWebSDK: () => void connectBackend().catch(() => undefined),
  i18n: {
    // A pack such as 'pt-BR' becomes 'pt'.
    load: (pack) => void (language = pack.slice(0, 2)),
    reload: (pack) => void (language = pack.slice(0, 2)),
  },
  init({ success, error, ...options }) {
    leaveUrl = options.leaveUrl;
    connectBackend().then(() => success({ status: 'ready' }), error);
  },
  join({ success, error, signature, meetingNumber, userName }) {
    if (!signature) return error(new Error('Nobody joins without a signature.'));
    const meeting = new Meeting(meetingNumber, userName, language, leaveUrl);
    meeting.begin().then(() => success({ status: 'joined' }), error);
  },
};
