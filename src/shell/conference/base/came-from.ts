import { tabStorage } from '../../../backend/storage';

const KEY = 'before-event';
/** One comes to an event through these, and goes from one of its pages to the other. */
const ON_THE_WAY = /^\/(eventdashboard|speakerroom|welcome)(\/|$)/;

/** Where on this site the user was before they came to an event and its talks; its front page when they came from outside. */
export function cameFrom(): string {
  const before = URL.canParse(document.referrer) ? new URL(document.referrer) : undefined;
  if (before?.origin !== location.origin) tabStorage.removeItem(KEY);
  else if (!ON_THE_WAY.test(before.pathname)) tabStorage.setItem(KEY, before.pathname + before.search);
  return tabStorage.getItem(KEY) ?? '/';
}
