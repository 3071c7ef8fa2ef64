import type { ProfileChange } from '../../bridge/to-world';
import { shownName } from '../../model/user';
import type { Client } from '../client/client';

/** So far away, in metres or tiles, heads still have names and lines. */
const READABLE = 24;

/** A new look is told by one address: of the model, or of the sheet of poses. */
const isModel = (address: string) => /\.glb(\?|$)/.test(address);

/** The people that the host sees in the room. */
export function takePeople({ inbox, people }: Client): void {
  inbox.take('addUser', (_client, { user }) => {
    const { position, ...record } = user;
    // The own record has come with the own user; others know a guest by another name.
    if (record.uid === people.uid) people.move(position);
    else people.meet({ ...record, full_name: shownName(record) }, position);
  });
  inbox.take('updateUser', (_client, message) => {
    if ('user' in message) people.move(message.user);
    else change(message.params);
  });
  inbox.take('removeUser', (client, { user: { uid } }) => {
    const person = people.find(uid);
    if (!person || uid === people.uid) return;
    const streamed = people.streamed.get(uid);
    // In rooms of tiles the game server knows better who is here.
    if (client.flat && streamed) person.position = undefined;
    // They have gone on to a page without a shell.
    else if (streamed?.standing?.hasShell === false) streamed.standThere?.();
    else people.leave(uid);
  });
  inbox.take('updateUserAvatar', (_client, { params }) => change(params));
  inbox.take('chat', (client, { uid, message, isRead }) => {
    people.say(uid, message);
    if (!isRead) overhear(client, uid, message);
  });

  /** What is empty stays as it is. */
  function change({ uid, full_name, avatar, picture }: ProfileChange): void {
    if (!people.find(uid)) return;
    people.meet({
      uid,
      ...(full_name && { full_name }),
      ...(avatar && (isModel(avatar) ? { avatarUrl: avatar } : { avatar })),
      ...(picture && { profile_picture: picture }),
    });
  }
}

/** Lines from afar stand over their speaker's head and nowhere else. */
function overhear({ notices, people, pose }: Client, uid: string, line: string): void {
  const { record, seenAt } = people.find(uid) ?? {};
  if (seenAt && Math.hypot(seenAt.x - pose.at.x, seenAt.y - pose.at.y) < READABLE)
    notices.read(`${record?.full_name ?? ''}: ${line}`);
}
