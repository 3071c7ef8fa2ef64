import {
  disableNetwork,
  enableNetwork,
  onSnapshot,
  query,
  where,
  type QuerySnapshot,
} from 'firebase/firestore';
import { documents } from '../catalogue';
import { askAgain } from '../backend/ask-again';
import { connectBackend } from '../backend/connect';
import { collectionRef } from '../backend/references';
import type { NetworkReturn } from '../model/network-return';
import type { PositionDocument, PositionReply, PositionRequest } from '../model/position';

/**
 * Watches the people of one presence channel who can be seen from one space, and passes every change on. It has its
 * own connection, so that a crowd's steps never hold up the page.
 */
let turn = 0;
let stop = () => {};

self.onmessage = ({ data }: MessageEvent<PositionRequest | NetworkReturn>) => {
  if (data.type === 'monitorPosition') void watch(data);
  else if (data.type === 'online') void comeBack();
};

/** After a long absence the SDK would wait for up to a minute and a half before it asks anew; in pages it doesn't. */
async function comeBack(): Promise<void> {
  const { documents } = await connectBackend();
  await disableNetwork(documents);
  await enableNetwork(documents);
}

async function watch({ room, space, channel }: PositionRequest): Promise<void> {
  stop();
  const mine = ++turn;
  const backend = await connectBackend();
  if (mine !== turn) return;
  const seen = query(
    collectionRef(backend, documents.positions(room.id)),
    where('spa', 'array-contains', space || 0),
    where('ch', '==', channel || 0),
  );
  stop = askAgain(
    (failed) => {
      // Whoever went while nobody was asked is known by it, too.
      let complete = false;
      const tell = (found: QuerySnapshot<PositionDocument>) => {
        for (const { type, doc } of found.docChanges()) reply({ ...doc.data(), type });
        if (complete || found.metadata.fromCache) return;
        complete = true;
        reply({ type: 'complete', uids: found.docs.map(({ id }) => id) });
      };
      return onSnapshot(seen, { includeMetadataChanges: true }, tell, failed);
    },
    (error) => console.error('The people in this room are not watched for a moment.', error),
  );
}

const reply = (message: PositionReply) => self.postMessage(message);
