import { signal } from '@angular/core';
import { realtimePaths } from '../../catalogue';
import type { RoomLine } from '../../model/chat';
import type { Point3 } from '../../model/geometry';
import { isUrl } from '../../model/is-url';
import type { RoomRecord } from '../../model/room';
import { timeNow } from '../../model/time-now';
import type { Host } from '../host/core/host';
import { asWritten, nameFor } from '../services/names';
import { tellUndone } from '../services/unheard';

/** A line that is older when the chat begins is not shown over its writer's head any more. */
const JUST_SAID = 60_000;
const isFresh = ({ createdAt }: RoomLine) => timeNow() - createdAt < JUST_SAID;
/** In rooms that don't say how far people hear each other. */
const NEAR = 2;

/** Whoever has just been let into a locked room is known to the store in a moment. */
const AGAIN = 2000;
const TRIES = 5;

type Place = Partial<Point3>;

/** Whether a line was written so near that its reader would have heard it. */
export function isNear(
  channel: RoomLine['channel'],
  own: Place | undefined,
  { talkDistance, tileSize = 1 }: Pick<RoomRecord, 'talkDistance' | 'tileSize'>,
): boolean {
  if (typeof channel !== 'object' || !own) return false;
  const reach = talkDistance ? talkDistance * tileSize : NEAR;
  return (['x', 'y', 'z'] as const).every(
    (axis) => Math.abs((own[axis] ?? 0) - (channel[axis] ?? 0)) <= reach,
  );
}

/** What people write in a room. Whoever is in a conversation apart has another chat there. */
export class RoomChat {
  /** Those that can be read from here, as they came. */
  readonly messages = signal<readonly RoomLine[]>([]);
  /** The newest of all, read or not. */
  lastMessage?: { text: string; time: number };
  private room = '';
  private end = () => {};
  /** Nothing is read, as long as nobody lets the user into a locked room's conversation. */
  private isShut = false;

  constructor(
    private readonly host: Pick<Host, 'backend' | 'state' | 'talk' | 'text' | 'toasts' | 'world'>,
  ) {}

  /** Begins anew where the user is by now. */
  start(): void {
    const { place } = this;
    if (!place) return;
    this.stop();
    this.messages.set([]);
    this.room = place;
    this.isShut = this.isOutside;
    if (!this.isShut) this.listen(TRIES);
  }

  /** A call begins or ends: what is written in it is for those in it. */
  follow(): void {
    if (this.room && this.room !== this.place) this.start();
  }

  /** The user may take part from now on. */
  admit(): void {
    if (this.isShut) this.start();
  }

  private listen(tries: number): void {
    const lines = realtimePaths.proximityChat(this.room);
    const refused = (error: Error) => {
      // Whoever has come through a door learns only in the room that its conversation is locked.
      this.isShut = !tries || this.isOutside;
      if (this.isOutside) return;
      if (!tries) return console.error('What is written here is not read.', error);
      this.end();
      const timer = setTimeout(() => this.listen(tries - 1), AGAIN);
      this.end = () => clearTimeout(timer);
    };
    this.end = this.host.backend.feeds.hear(lines, (line) => this.take(line), refused);
  }

  stop(): void {
    this.end();
  }

  /** False when there was nothing to send, or the user stands nowhere yet. */
  say(text: string, more?: Pick<RoomLine, 'link' | 'recording'>): boolean {
    const { instagramUser, event } = this.host.state;
    const { x, y, z } = instagramUser?.position ?? {};
    this.follow();
    if (!text.trim() || x === undefined || this.isOutside) return false;
    const { uid, full_name: name = '', profile_picture: avatar = '' } = asWritten(instagramUser!);
    const now = timeNow();
    this.host.backend.feeds
      .add<RoomLine>(realtimePaths.proximityChat(this.room), {
        _id: now,
        createdAt: now,
        text,
        event: String(event?.id),
        channel: { x, y, z: z ?? 0 },
        link: isUrl(text),
        user: { _id: uid, avatar, name, token: '' },
        ...more,
      })
      .catch((error: unknown) => tellUndone(error, this.host));
    return true;
  }

  take(line: RoomLine): void {
    const { world, state } = this.host;
    const { _id, text, createdAt, channel } = line;
    const user = { ...line.user, name: nameFor(line.user._id, line.user.name, this.host) };
    // Who walks on while writing is far from their own words when these come back.
    const isOwn = user._id === state.instagramUser?.uid;
    const isHere = isOwn || this.isApart || channel === undefined;
    const heard = isHere || isNear(channel, state.instagramUser?.position, state.room!);
    const last = this.messages().at(-1);
    if (_id !== last?._id || user._id !== last.user._id) {
      if (heard) this.messages.update((lines) => [...lines, { ...line, user }]);
      this.lastMessage = { text, time: createdAt };
    }
    if (isFresh(line)) world.send('chat', { uid: user._id, message: text, isRead: heard });
  }

  /** Whether others here have their voices written down. One's own last words come back when one has just ended it. */
  isTranscribed(): boolean {
    const newest = this.messages().at(-1);
    return (
      Boolean(newest?.recording) &&
      newest!.user._id !== this.host.state.instagramUser?.uid &&
      isFresh(newest!)
    );
  }

  /** Before a locked room's conversation, which is for those inside. */
  get isOutside(): boolean {
    const { state, talk } = this.host;
    return !talk.callName() && Boolean(state.room?.locked) && !talk.admitted();
  }

  private get isApart(): boolean {
    return this.host.talk.callName() !== '' || typeof this.host.state.localConference === 'string';
  }

  /** Where the user writes now: in a call, at a thing to talk at, or in the room. */
  private get place(): string {
    const { state, talk } = this.host;
    const { room, localConference } = state;
    if (!room) return '';
    const around = typeof localConference === 'string' ? `${room.id}-${localConference}` : room.id;
    return talk.callName() || around;
  }
}
