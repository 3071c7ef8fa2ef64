import type { Question, TokenBalance } from '../../../src/catalogue';
import type { Fields } from '../../contracts';
import { HttpFault } from '../../web/http';
import { defineFunction, type Call } from '../registry';

type Wallet = Question<'getWallet'>;

/** Whose wallets the owner alone may ask for. Those of worlds and companies are known to everybody. */
const isPersonal = ({ kind }: Wallet) => kind === 'user' || kind === 'skills';

/** Where a wallet's tokens are kept. No page reads or writes there: the functions are the only way in. */
function placeOf(wallet: Wallet, { caller }: Call): string {
  if (isPersonal(wallet) && caller?.uid !== wallet.id)
    throw new HttpFault(403, "This is somebody else's wallet.");
  return `wallets/${wallet.kind}_${wallet.id}`;
}

async function existing(wallet: Wallet, call: Call): Promise<Fields> {
  const found = await call.platform.documents.get(placeOf(wallet, call));
  if (!found) throw new HttpFault(404, 'There is no such wallet yet.');
  return found;
}

defineFunction('getWallet', async (wallet, call) => {
  await existing(wallet, call);
  return wallet;
});

defineFunction('createWallet', async (wallet, call) => {
  const { uid } = call.signedIn();
  if (wallet.id !== uid || !isPersonal(wallet))
    throw new HttpFault(403, 'You can only open a wallet of your own.');
  await call.platform.documents.transact(
    placeOf(wallet, call),
    (present) => present ?? { ...wallet, tokens: [] },
  );
  return wallet;
});

defineFunction('getWalletTokens', async (wallet, call) => {
  const { tokens } = await existing(wallet, call);
  return tokens as unknown as TokenBalance[];
});
