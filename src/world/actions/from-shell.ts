import { readParam } from '../../model/actions';
import type { Client } from '../client/client';
import { become } from './avatar-change';
import { doAction, runOf } from './trigger';

/** What the shell has the user's things do: those in their bag, and those that an editor tries out. */
export function takeShellActions({ inbox, things }: Client): void {
  inbox.take('avatarChange', (client, { params }) => become(client, readParam('avatarChange', params), {}));
  inbox.take('updateItemAnimation', (client, { params: param }) => {
    const thing = things.find(String(param['objectId'] ?? ''));
    if (thing) doAction(runOf(client, thing, 'onClick', { kind: 'animation', param }, { told: 'now' }));
  });
}
