import { mediaAddress } from '../../model/media-reference';
import { safeUrl } from '../../model/safe-url';
import { complainOf } from './complain';
import { notHere } from './not-here';
import { defineAction } from './registry';

// Another body until one comes again, seen by its wearer alone.
defineAction('avatarChange', ({ model, url, kind }, { client, target }) => {
  if (client.flat) return notHere(client, 'avatarChange');
  const address = safeUrl(model || mediaAddress(client.room, url, 'models'));
  const { self } = client.people;
  if (kind === 'video' || !address) return complainOf('avatarChange', target, 'there is no model to wear.');
  if (self) client.people.meet({ uid: self.uid, avatarUrl: address });
});
