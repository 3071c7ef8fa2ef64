import { readParam } from '../../model/actions';
import type { Client } from '../client/client';
import { become } from './avatar-change';

/** What the shell has the things in the user's bag do. */
export function takeShellActions({ inbox }: Client): void {
  inbox.take('avatarChange', (client, { params }) => become(client, readParam('avatarChange', params), {}));
}
