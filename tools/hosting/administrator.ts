/** `npm run administrator -- MAIL`: lets somebody who has signed up run the whole platform. It must be running. */
import { ADMINISTRATORS } from '../../server/accounts/administrators';
import { FolderInUse } from '../../server/store';
import { openBeside } from '../../server/store/beside';
import { settingsHere, stop } from './command';

const [email] = process.argv.slice(2);
if (!email) stop('Say whose address it is: npm run administrator -- ana@example.org');
const { dataDir, port, address } = settingsHere();

const answer = await fetch(`http://127.0.0.1:${port}${ADMINISTRATORS}`, {
  method: 'POST',
  headers: { Authorization: `Bearer ${await keyIn(dataDir)}` },
  body: JSON.stringify({ email }),
}).catch(() => stop(`Nothing answers on port ${port}: start the platform first.`));
if (answer.status === 404)
  stop(`Nobody has signed up as ${email}. Do that first, at ${address ?? `http://localhost:${port}`}`);
if (!answer.ok) stop(`The platform refused (${answer.status}): does it run on the data in ${dataDir}?`);
console.log(`${email} runs the platform now. Open pages show it when they are loaded again.`);

/** Reading it takes the right to read the folder, which is the right to name administrators. */
async function keyIn(folder: string): Promise<string> {
  try {
    const store = await openBeside(folder);
    return Buffer.from(store.openDB<Uint8Array, string>({ name: 'secrets' }).get('outbox')!).toString(
      'base64url',
    );
  } catch (error) {
    if (error instanceof FolderInUse) stop(error.message);
    return stop(`No platform has kept its data in ${folder} yet. Name its folder with DATA_DIR.`);
  }
}
