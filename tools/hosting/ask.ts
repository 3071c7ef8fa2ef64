import { FolderInUse } from '../../server/store';
import { openBeside } from '../../server/store/beside';
import { settingsHere, stop } from './command';

/** Has the platform that runs here do something for somebody who has signed up. Answers with the id of what it made. */
export async function ask(path: string, question: { email: string; name?: string }): Promise<string> {
  const { dataDir, port, address } = settingsHere();
  const answer = await fetch(`http://127.0.0.1:${port}${path}`, {
    method: 'POST',
    headers: { Authorization: `Bearer ${await keyIn(dataDir)}` },
    body: JSON.stringify(question),
  }).catch(() => stop(`Nothing answers on port ${port}: start the platform first.`));
  if (answer.status === 404)
    stop(
      `Nobody has signed up as ${question.email}. Do that first, at ${address ?? `http://localhost:${port}`}`,
    );
  if (!answer.ok) stop(`The platform refused (${answer.status}): does it run on the data in ${dataDir}?`);
  return ((await answer.json()) as { id: string }).id;
}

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
