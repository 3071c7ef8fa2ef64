import type { Client } from '../client/client';
import type { ItemDocument } from '../../model/item';
import type { UserRecord } from '../../model/user';

/**
 * Without a host around it the page fetches the room's objects itself and lets the visitor in as a guest. The
 * backend's SDK comes only then: the host has one already.
 */
export async function enterAlone(client: Client, room: string): Promise<void> {
  const [{ connectBackend }, { collection, getDocs }] = await Promise.all([
    import('../../backend/connect'),
    import('firebase/firestore'),
  ]);
  const { documents } = await connectBackend();
  const found = await getDocs(collection(documents, 'roomObjects', room, 'itens'));
  client.visit.compareItems(found.docs.map((document) => document.data() as ItemDocument));
}

/** Somebody of this page only: nobody else sees them. */
export function passerBy(): UserRecord {
  return { uid: String(-Date.now()), full_name: 'Visitante', tutorial: false };
}
