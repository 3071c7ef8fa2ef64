import type { Fields } from '../../contracts';
import { HttpFault } from '../../web/http';
import { isDocumentId } from '../ids';
import { defineFunction, type Call } from '../registry';

/** Whose wallets the owner alone may ask for. Those of worlds and companies are known to everybody. */
const personal = ['user', 'skills'];
const kinds = [...personal, 'event', 'company'];

/** Where a wallet's tokens are kept. No page reads or writes there: the functions are the only way in. */
function walletOf({ need, caller }: Call): string {
  const [id, kind] = [need('id'), need('kind')];
  if (!kinds.includes(kind) || !isDocumentId(id)) throw new HttpFault(400, 'There is no such wallet.');
  if (personal.includes(kind) && caller?.uid !== id)
    throw new HttpFault(403, "This is somebody else's wallet.");
  return `wallets/${kind}_${id}`;
}

async function existing(call: Call): Promise<Fields> {
  const wallet = await call.platform.documents.get(walletOf(call));
  if (!wallet) throw new HttpFault(404, 'There is no such wallet yet.');
  return wallet;
}

defineFunction('wallet', '/getWallet', {
  method: 'GET',
  async run(call) {
    const { id, kind } = await existing(call);
    return { id, kind };
  },
});

defineFunction('wallet', '/createWallet', {
  method: 'GET',
  async run(call) {
    const { uid } = call.signedIn();
    const [id, kind] = [call.need('id'), call.need('kind')];
    if (id !== uid || !personal.includes(kind))
      throw new HttpFault(403, 'You can only open a wallet of your own.');
    await call.platform.documents.transact(walletOf(call), (wallet) => wallet ?? { id, kind, tokens: [] });
    return { id, kind };
  },
});

defineFunction('wallet', '/getWalletTokens', {
  method: 'GET',
  run: async (call) => (await existing(call))['tokens'],
});
