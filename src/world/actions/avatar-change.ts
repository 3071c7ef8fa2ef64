import type { ParamOf } from '../../model/actions';
import { mediaAddress } from '../../model/media-reference';
import { safeUrl } from '../../model/safe-url';
import type { Client } from '../client/client';
import type { Person } from '../client/people';
import { complainOf } from './complain';
import { notHere } from './not-here';
import { defineAction } from './registry';

defineAction('avatarChange', (param, { client, target }) => become(client, param, target));

/** Whoever wears a body that a thing has lent them, and the one that is theirs. */
const lent = new WeakMap<Person, Record<'worn' | 'own', string | undefined>>();

/** Another body until one comes again, or does the same once more. It is seen by its wearer alone. */
export function become(
  client: Client,
  { model, url, kind, text }: ParamOf<'avatarChange'>,
  by: { objectId?: string },
): void {
  if (client.flat) return notHere(client, 'avatarChange');
  const address = safeUrl(model || mediaAddress(client.room, url, 'models'));
  const { self } = client.people;
  if (kind === 'video' || !address) return complainOf('avatarChange', by, 'there is no model to wear.');
  if (!self) return;
  const { uid, record } = self;
  const before = lent.get(self);
  const own = before && before.worn === record.avatarUrl ? before.own : record.avatarUrl;
  const worn = record.avatarUrl === address ? own : address;
  lent.set(self, { worn, own });
  client.people.meet({ uid, avatarUrl: worn });
  if (text && worn === address) client.people.say(uid, text);
}
