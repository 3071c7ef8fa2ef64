import { formOf } from './form';
import { defineAction } from './registry';

defineAction('npcTalk', ({ npcId, ...param }, run) => {
  const { client, target } = run;
  if (!npcId) return;
  // Who is talked with, and not what was clicked.
  const toShell = () =>
    client.postMessage('npcTalk', { ...formOf({ ...param, npcId }, run), id: String(npcId) });
  // Rooms of tiles are seen from too far above for panels.
  if (client.flat) toShell();
  else
    void import('../npcs/conversation').then(({ converse }) =>
      converse(client, { npcId, company: param.company, target, toShell }),
    );
});
