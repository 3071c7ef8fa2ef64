import type { ParamOf } from '../../model/actions';
import { mediaAddress } from '../../model/media-reference';
import { safeUrl } from '../../model/safe-url';
import type { Client } from '../client/client';
import type { End } from '../client/part';
import type { Person } from '../client/people';
import { complainOf } from './complain';
import { becomeFilm } from './film-body';
import { notHere } from './not-here';
import { defineAction } from './registry';

defineAction('avatarChange', (param, { client, target }) => become(client, param, target));

/** Whoever wears a body that a thing has lent them: its address, and how they are themselves again. */
const lent = new WeakMap<Person, { worn: string; end: End }>();

/** Another body, or a film, until one comes again, or does the same once more. It is seen by its wearer alone. */
export function become(
  client: Client,
  { model, video, url, kind, text }: ParamOf<'avatarChange'>,
  by: { objectId?: string },
): void {
  if (client.flat) return notHere(client, 'avatarChange');
  const isFilm = kind === 'video';
  const named = isFilm ? video || mediaAddress(client.room, url, 'videos') : model;
  const address = safeUrl(named || mediaAddress(client.room, url, 'models'));
  const { self } = client.people;
  if (!address) return complainOf('avatarChange', by, 'there is no model to wear.');
  if (!self) return;
  const before = lent.get(self);
  lent.delete(self);
  before?.end();
  if (before?.worn === address) return;
  const end = isFilm ? becomeFilm(client, self, address) : dress(client, self, address, by);
  lent.set(self, { worn: address, end });
  if (text) client.people.say(self.uid, text);
}

function dress(client: Client, self: Person, address: string, by: { objectId?: string }): End {
  const { uid, record } = self;
  const wear = (avatarUrl: string | undefined) => client.people.meet({ uid, avatarUrl });
  wear(address);
  // Whoever has chosen another figure meanwhile keeps that.
  const end = () => void (self.record.avatarUrl === address && wear(record.avatarUrl));
  void canBeWorn(client, address).then((isFigure) => {
    if (isFigure || lent.get(self)?.end !== end) return;
    lent.delete(self);
    end();
    client.notices.toast('noFigure');
    complainOf('avatarChange', by, `${address} is nobody's figure.`);
  });
  return end;
}

async function canBeWorn(client: Client, address: string): Promise<boolean> {
  const { charactersOf } = await import('../characters/characters');
  return (await charactersOf(client)).crowd.fetch(address);
}
