/** Lives wildly on the data folder it is given until somebody kills it, and tells each request that was carried out. */
import type { OwnAccounts } from '../../contracts';
import { createDocuments } from '../../documents';
import { openStore } from '../../store';
import { WildTown } from './town';

const [folder, luck] = process.argv.slice(2) as [string, string];
const rules = { mayRead: () => true, mayWrite: () => true };
const { api } = createDocuments({ store: openStore(folder), accounts: {} as OwnAccounts, rules });
const town = new WildTown(api, 20, Number(luck));
if (!(await api.list('wallets')).size) await town.found();
process.stdout.write('founded\n');
await town.live(Infinity, (request) => process.stdout.write(`${request}\n`));
