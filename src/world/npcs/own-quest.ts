import { documents } from '../../catalogue';
import type { QuestDocument } from '../../model/quests/records';

/** The user's copy of a quest; undefined for whoever has none. The backend's SDK comes only now: few talks ask. */
export async function ownQuest(group: string): Promise<QuestDocument | undefined> {
  const [{ connectBackend }, { openStores }] = await Promise.all([
    import('../../backend/connect'),
    import('../../backend/stores'),
  ]);
  const backend = await connectBackend();
  await backend.auth.authStateReady();
  const uid = backend.auth.currentUser?.uid;
  return uid ? openStores(backend).records.read(documents.userQuests(uid).at(group)) : undefined;
}
