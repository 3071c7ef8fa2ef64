import type { ParamOf } from '../../model/actions';
import { mediaAddress } from '../../model/media-reference';
import { safeUrl } from '../../model/safe-url';
import type { Client } from '../client/client';
import { complainOf } from './complain';
import { notHere } from './not-here';
import { defineAction } from './registry';

defineAction('avatarChange', (param, { client, target }) => become(client, param, target));

/** Another body until one comes again, seen by its wearer alone. */
export function become(
  client: Client,
  { model, url, kind }: ParamOf<'avatarChange'>,
  by: { objectId?: string },
): void {
  if (client.flat) return notHere(client, 'avatarChange');
  const address = safeUrl(model || mediaAddress(client.room, url, 'models'));
  const { self } = client.people;
  if (kind === 'video' || !address) return complainOf('avatarChange', by, 'there is no model to wear.');
  if (self) client.people.meet({ uid: self.uid, avatarUrl: address });
}
