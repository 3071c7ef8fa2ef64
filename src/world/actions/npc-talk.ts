import { Entity } from '../../engine/core';
import type { Client } from '../client/client';
import { formOf } from './form';
import { hang, makePanel } from './panel';
import { defineAction } from './registry';

/** A line stands so many milliseconds, and so many more for each of its letters. */
const LEAST = 2500;
const A_LETTER = 60;

/** Whom the user has spoken to last, and what ends their present line. */
interface Partner {
  id: string;
  entity: Entity;
  silence(): void;
}

/** In metres. On tiles the hand and the name of what is pointed at have their place below the line. */
const DEEP = { size: 0.135, width: 3.3, above: 2.25 };
const FLAT = { size: 0.195, width: 4.4, above: 3.75 };

const partners = new WeakMap<Client, Partner>();

defineAction('npcTalk', ({ npcId, ...param }, run) => {
  const { client, target } = run;
  if (!npcId) return;
  // The shell knows what they have to say, and tells it back where it has no dialog for it.
  const toShell = () => {
    if (target instanceof Entity) listenTo(client, target.objectId ?? '', target);
    client.postMessage('npcTalk', formOf({ ...param, npcId }, run));
  };
  // Rooms of tiles are seen from too far above for panels.
  if (client.flat) toShell();
  else
    void import('../npcs/conversation').then(({ converse }) =>
      converse(client, { npcId, company: param.company, target, toShell }),
    );
});

function listenTo(client: Client, id: string, entity: Entity): void {
  const before = partners.get(client);
  if (!before)
    client.inbox.take('npcSays', (_client, message) => {
      const partner = partners.get(client);
      if (partner?.id === message.id && !partner.entity.destroyed) say(client, partner, message.text);
    });
  if (before?.entity === entity) return;
  before?.silence();
  partners.set(client, { id, entity, silence: () => undefined });
}

function say(client: Client, partner: Partner, text: string): void {
  partner.silence();
  const { size, width, above } = client.flat ? FLAT : DEEP;
  const panel = makePanel(client, partner.entity, {
    text,
    size,
    padding: size * 0.8,
    width,
    place: { x: 0, y: 0, z: above },
    standing: true,
    look: { colour: '#1b2036', backgroundColour: '#ffffff', align: 'left' },
  });
  const takeDown = hang(panel, partner.entity, true);
  const timer = window.setTimeout(takeDown, LEAST + A_LETTER * text.length);
  partner.silence = () => {
    window.clearTimeout(timer);
    takeDown();
  };
}
