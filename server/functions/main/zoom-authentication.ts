import { createHmac } from 'node:crypto';
import { ownMeetings } from '../../standins/meetings';
import { HttpFault } from '../../web/http';
import { defineFunction } from '../registry';

/** How long one may take to join, in seconds. */
const HOLDS = 2 * 60 * 60;
const VISITOR = 0;

/** Lets the caller join one meeting as a visitor. The secret never leaves the server. */
defineFunction('zoomAuthentication', ({ meetingNumber }, { signedIn, platform }) => {
  signedIn('guests too');
  const mn = meetingNumber.replace(/[\s-]/g, '');
  if (!/^\d{9,12}$/.test(mn)) throw new HttpFault(400, 'This is no meeting number.');
  // Clocks differ a little.
  const iat = Math.floor(Date.now() / 1000) - 30;
  const exp = iat + HOLDS;
  const { key, secret } = platform.settings.meetings ?? ownMeetings;
  const signed = [
    { alg: 'HS256', typ: 'JWT' },
    { appKey: key, sdkKey: key, mn, role: VISITOR, iat, exp, tokenExp: exp },
  ]
    .map((part) => Buffer.from(JSON.stringify(part)).toString('base64url'))
    .join('.');
  const seal = createHmac('sha256', secret).update(signed).digest('base64url');
  return { signature: `${signed}.${seal}` };
});
