/*
 * Lets whoever runs a character's company, or its event when it has none, set or clear the key
 * stored for it under `npc-secrets`. The right is checked before anything is written; then an
 * older copy in the character's own record goes, and last the separate record is set or removed.
 */
import { documents } from '../../../src/catalogue';
import { idText } from '../../../src/model/ids';
import { DEFAULT_WORLD } from '../../../src/model/platform';
import { runsCompany, runsEvent, worldOf } from '../../../src/model/rights';
import { HttpFault } from '../../web/http';
import { defineFunction } from '../registry';

defineFunction('keepCharacterKey', async ({ npc: id, key }, { platform, read, signedIn }) => {
  const caller = signedIn();
  const npc = await read(documents.npcs().at(id));
  if (!npc) throw new HttpFault(404, 'There is no such character.');
  const home = await read(documents.events().at(DEFAULT_WORLD));
  const company = idText(npc.company);
  const runs = company
    ? runsCompany(caller, { company: await read(documents.companies().at(company)), home })
    : runsEvent(caller, { event: await read(documents.events().at(worldOf(npc))), home });
  if (!runs) throw new HttpFault(403, 'You do not run this character.');
  const place = `npc-secrets/${id}`;
  const own = key.trim();
  // The older place of the key, where it would go on counting.
  if ('AIKey' in npc)
    await platform.documents.transact(documents.npcs().at(id).path, ({ AIKey: _, ...rest } = {}) => rest);
  // Spaces alone trim to nothing and so clear the key. Otherwise `abc` is stored as `Bearer abc`,
  // while `Basic abc` stays as it is.
  if (!own) return platform.documents.remove(place);
  // Some services want another word before it.
  return platform.documents.set(place, { AIKey: own.includes(' ') ? own : `Bearer ${own}` });
});
