import { realtimePaths } from '../../src/catalogue';
import { chatLink, type ChatMessage } from '../../src/model/chat';
import type { Json, Platform } from '../contracts';
import { turnOf } from '../fairness/turns';

/** Of each conversation as much as somebody reads back. */
const NEWEST = 500;
/** Pages name people by ids of documents, which the realtime store doesn't all take. */
const NAMES_TALK = /^[^./#$[\]\p{Cc}]+$/u;

interface Taken {
  guest: string;
  uid: string;
  talkedTo: readonly string[];
}

/** What somebody has written with others as a guest stands among their account's conversations too. */
export async function keepTalks(
  { realtime }: Pick<Platform, 'realtime'>,
  { guest, uid, talkedTo }: Taken,
): Promise<void> {
  const others = [...new Set(talkedTo)].filter((one) => ![guest, uid].includes(one) && NAMES_TALK.test(one));
  for (const other of others) {
    // Others have their turn between two of them.
    await turnOf(uid);
    const [from, to] = [guest, uid].map((own) => realtimePaths.userChat(chatLink(own, other)).path);
    const talk = ((await realtime.get(from!)) ?? {}) as unknown as Record<string, ChatMessage>;
    const newest = Object.keys(talk).sort().slice(-NEWEST);
    const own = newest.map((key) => [key, { ...talk[key], user: signed(talk[key]!.user, guest, uid) }]);
    if (own.length) await realtime.update(to!, Object.fromEntries(own) as Record<string, Json>);
  }
}

const signed = (user: ChatMessage['user'], guest: string, uid: string): ChatMessage['user'] =>
  user._id === guest ? { ...user, _id: uid } : user;
