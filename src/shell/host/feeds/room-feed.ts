/*
 * Carries out what records in the feed of the visited room ask for. During a visit each unread
 * record is marked as read and passed to `roomReactions`, which picks the reaction registered
 * below for its kind. The feed belongs to the room and not to one person, so reactions meant for
 * somebody compare a uid in the record with the user's own. Knocks share state: `rang` keeps the
 * latest question for each uid that rang, so that a later record or the end of the visit can close
 * it.
 */
import { markRead, notifyRoom } from '../../../backend/records/notices';
import { realtimePaths } from '../../../catalogue';
import { idText } from '../../../model/ids';
import { noticeFrom, type TalkMode } from '../../../model/notifications';
import type { RoomRecord } from '../../../model/room';
import type { Host } from '../core/host';
import { agrees } from '../../services/agree';
import { asWritten } from '../../services/names';
import { runsHere } from '../../services/rights';
import { roomSound } from '../core/settling';
import { duringVisits } from '../core/visit';
import { refused } from '../requests/knock';
import { refuses } from '../requests/reply';
import '../cover/door-bell.texts';
import type { OpenDialog } from '../../kit/dialogs/open-dialog';
import type { Toast } from '../../kit/toasts/toasts.service';
import './feeds.texts';
import { type Notice, type Reaction, Reactions } from './reactions';
import { jump, leaveRoom, offerLink, questionOf, showVideo, tell, UNASKED } from './shared';
import { wordsOf } from './words';

/** What records of the room's feed do. */
export const roomReactions = new Reactions('room');

duringVisits(({ room }, host) =>
  host.backend.feeds.hear(realtimePaths.roomNotifications(room.id), (record, key) => {
    const notice = { ...(record as Notice), key };
    if (notice.read) return;
    // Marking is not waited for: a dialog may stay open for long, and a failed mark only warns
    // while the reaction still runs.
    markRead(host.backend, realtimePaths.roomNotifications(room.id), key).catch((error: unknown) =>
      console.warn('The notification was not marked as read.', error),
    );
    void roomReactions.take(notice, host);
  }),
);

/** Some requests name the one they are for; without a name they are for everybody. */
const forMe =
  (reaction: Reaction): Reaction =>
  (notice, host) =>
    !idText(notice.link) || notice.link === host.state.instagramUser?.uid
      ? reaction(notice, host)
      : undefined;

roomReactions.on('text', tell);
roomReactions.on('video', showVideo);
roomReactions.on('seeLink', offerLink);
roomReactions.on('kick', forMe(leaveRoom));

// Here `subject` carries the uid of whoever is moved and `link` the place: `12-7` puts them at x
// 12, y 7. A link that names no place moves nobody.
roomReactions.on('forcedTeleport', ({ subject, link }, host) => {
  if (subject === host.state.instagramUser?.uid) jump(link, host);
});

roomReactions.on('gotoSite', async (notice, host) => {
  const words = {
    title: host.text('EVENT_COMPONENT_6'),
    text: notice.senderName + host.text('EVENT_COMPONENT_7'),
  };
  if (await agrees(host, { ...words, ...UNASKED })) host.go.link(notice.link);
});

roomReactions.on(
  'cameraFix',
  forMe(async (notice, host) => {
    const words = {
      title: host.text('EVENT_COMPONENT_8'),
      text: notice.senderName + host.text('EVENT_COMPONENT_9'),
    };
    if (!(await agrees(host, { ...words, ...UNASKED }))) return;
    // Read only after the user has agreed, so the address names the event and room that are
    // current by then.
    const { event, room } = host.state;
    host.go.link(`/welcome?${new URLSearchParams({ event: String(event!.id), room: room!.id })}`);
  }),
);

roomReactions.on(
  'registerNotification',
  forMe(async (notice, host) => {
    // The name is given by a function because `replace` would read signs such as `$&` in a plain
    // string as patterns.
    const text = host.text('FEED_REGISTER').replace('{name}', () => notice.senderName ?? '');
    if (await agrees(host, { ...questionOf(notice), text, ...UNASKED }))
      await host.open.open('registerSocialModal', { loginTab: 'register' });
  }),
);

roomReactions.on(
  'avatarChange',
  forMe(async (notice, host) => {
    if (!(await agrees(host, { ...questionOf(notice), ...UNASKED }))) return;
    const { instagramUser, room } = host.state;
    host.go.link(`/avatar?${new URLSearchParams({ uid: instagramUser!.uid, room: room!.id })}`, 'instead');
  }),
);

/** What one is asked about those who rang, by their ids: the first answer from inside goes for all. */
const rang = new Map<string, OpenDialog>();

/** From elsewhere nobody is let in. */
duringVisits(() => () => {
  // The map belongs to the module and outlives a visit, so open questions are ended and forgotten
  // here by hand.
  for (const question of rang.values()) question.end('replaced');
  rang.clear();
});

// Asks the user about somebody at the door and writes the answer back into the room's feed, where
// the reactions to `enterRoomRefused` and `enterRoomAuthorized` pick it up.
roomReactions.on('enterRoom', async (notice, host) => {
  const { instagramUser, room, event } = host.state;
  const user = asWritten(instagramUser!);
  // Whoever waits outside lets nobody in.
  const { senderUid } = notice;
  if (!host.talk.admitted() || !senderUid || senderUid === user.uid) return;
  // Whoever rings twice gets one question, not two: the earlier one is closed before the new one
  // takes its place in the map.
  rang.get(senderUid)?.end('replaced');
  const question = {
    ...questionOf(notice),
    ...UNASKED,
    title: host.text('FEED_KNOCKED'),
    confirm: host.text('YES'),
    cancel: host.text('NO'),
    close: true,
  };
  const asked = host.dialogs.show(question);
  // Stored before the answer is awaited, so that an authorization from somebody else can close
  // this question meanwhile.
  rang.set(senderUid, asked);
  const answer = await asked.answer;
  // `link` comes last and names whoever rang; their page compares it with its own uid to know that
  // the reply is meant for it.
  const reply = (kind: string, words = {}) =>
    notifyRoom(
      host.backend,
      room!,
      noticeFrom(user, { event: String(event?.id), kind, ...words, link: senderUid }),
    );
  // An answer that is neither a refusal nor a confirmation sends no reply at all.
  if (refuses(answer)) await reply('enterRoomRefused');
  if (!answer.confirmed) return;
  host.world.send('letIn', { params: { uid: senderUid } });
  const kind = 'enterRoomAuthorized';
  await reply(kind, wordsOf({ kind }, user.full_name));
});

// A refusal that arrives after somebody else has let the user in no longer counts.
roomReactions.on('enterRoomRefused', ({ link }, { state, talk, text, toasts }) => {
  if (link !== state.instagramUser?.uid || talk.admitted()) return;
  refused.update((times) => times + 1);
  toasts.show(text('BELL_REFUSED'), 'bell');
});

// Works on both sides of the door: pages that still ask about this person close their question,
// and the page of the person named opens `jitsiReload`.
roomReactions.on('enterRoomAuthorized', ({ link }, { state, open }) => {
  rang.get(String(link))?.end('replaced');
  return link === state.instagramUser?.uid ? open.open('jitsiReload') : undefined;
});

// This kind uses the common fields in its own way: `senderName` holds the meeting's name,
// `message` its objective, and a `link` with any truthy value means locked.
roomReactions.on('roomChange', async ({ senderName, message, link }, { state, backend, open }) => {
  const meeting = { meetingName: senderName, meetingObjective: message, locked: Boolean(link) };
  // Whoever looks after the room stores it for all.
  if (runsHere(state))
    void backend.rooms
      .change(state.room!, meeting)
      .catch((error: unknown) => console.warn('The meeting was not stored.', error));
  else backend.rooms.take(state.room!, meeting);
  await open.open('meetingRoomChangeForm');
});

// `changeVoices` is hoisted, so it can be registered above its definition; `VOICES` is only read
// once a record arrives.
roomReactions.on('talkMode', changeVoices);

/** The record and the room count differently: by proximity is −1 here and 0 there, silence is 0 here and −1 there. */
const VOICES = new Map<unknown, RoomRecord['voiceStatus']>([
  [-1, 0],
  [1, 1],
  [0, -1],
]);

/** Only the latest change is of interest. */
let voicesNote: Toast | undefined;

/** Who is heard in the room, and how far. Whoever changed it has stored it. */
export function changeVoices(
  { message, link, senderUid }: Notice,
  { toasts, state, backend, world }: Pick<Host, 'toasts' | 'state' | 'backend' | 'world'>,
): void {
  const { all, me = [] } = link as TalkMode;
  // Whoever changed it sees it in their own panel.
  if (voicesNote) toasts.remove(voicesNote);
  // Without a message, or for the user's own change, this becomes undefined, so the note removed
  // above is not removed again next time.
  voicesNote =
    message && senderUid !== state.instagramUser?.uid ? toasts.show(message, 'microphone') : undefined;
  const room = state.room!;
  // An `all` of −1 gives 0, which `??` keeps as a valid status. A value that the map lacks leaves
  // the room's status as it is.
  const voiceStatus = VOICES.get(all) ?? room.voiceStatus;
  // `me` may be one uid, a list or null: `'a'` and `['a']` both give `['a']`, null gives an empty
  // list.
  const microphone = ([] as string[]).concat(me || []);
  backend.rooms.take(room, { voiceStatus, microphone });
  // The sound is worked out from `room`, so the change is handed to `take` first.
  world.send('updateUserStatus', { params: roomSound(room, state.instagramUser!.uid)! });
}
