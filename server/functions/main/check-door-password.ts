/*
 * Lets users and guests try a door's password. `knock` is told both user and machine, and its
 * `wait` becomes a 429.
 */
import { knock } from '../../rooms/door-passwords';
import { HttpFault, machineOf } from '../../web/http';
import { defineFunction } from '../registry';

defineFunction('checkDoorPassword', async (door, { platform, request, signedIn }) => {
  const { uid } = signedIn('guests too');
  const answer = await knock(platform, { uid, machine: machineOf(request) }, door);
  if (answer === 'wait') throw new HttpFault(429, 'Too many wrong passwords.');
  return { open: answer === 'open' };
});
