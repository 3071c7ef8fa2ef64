import { Emitter } from '../../engine/core';
import type { Member } from '../../game/signalling';
import type { LinkMessage } from './link';
import { AUDIBLE, chooseNearest, type Limits } from './nearest';
import { Neighbour } from './neighbour';
import type { OwnMedia } from './own-media';

const EVERY = 300;

interface CircleOptions {
  media: OwnMedia;
  iceServers: RTCIceServer[];
  most: Limits;
  tell(to: string, message: LinkMessage): void;
}

interface CircleEvents {
  /** Somebody's picture has come or gone. */
  changed: [];
  speaking: [uid: string, speaks: boolean];
  came: [neighbour: Neighbour];
  left: [neighbour: Neighbour];
}

/** The members of the present conference, and who of them is heard and seen. */
export class Circle extends Emitter<CircleEvents> {
  /** Everybody is heard alike, near or far. */
  together = false;
  /** The user wants to see the others' pictures. Those in a conversation apart are always seen. */
  pictures = true;
  /** The own name, for those who don't know the user. */
  name = '';
  /** The own id in this conference. */
  private id = '';
  private uid = '';
  private readonly members = new Map<string, Neighbour>();
  /** Kept for people who can be seen before they can be heard. */
  private readonly volumes = new Map<string, number>();
  private timer = 0;

  constructor(private readonly options: CircleOptions) {
    super();
    options.media.on('changed', () => {
      for (const neighbour of this.members.values()) neighbour.give();
    });
  }

  get neighbours(): Iterable<Neighbour> {
    return this.members.values();
  }

  enter(id: string, uid: string, members: readonly Member[]): void {
    this.leave();
    this.id = id;
    this.uid = uid;
    for (const member of members) this.add(member);
    this.timer = window.setInterval(() => this.review(performance.now()), EVERY);
  }

  leave(): void {
    window.clearInterval(this.timer);
    for (const { member } of [...this.members.values()]) this.remove(member);
  }

  add(member: Member): void {
    // One's own other device would only echo.
    if (member.uid === this.uid || this.members.has(member.id)) return;
    // Whoever is back after their network was gone comes as somebody new before the server misses them.
    for (const before of this.members.values())
      if (before.member.uid === member.uid && before.isCut) this.remove(before.member);
    const { media, iceServers, tell } = this.options;
    const neighbour = new Neighbour(member, {
      offers: this.id < member.id,
      iceServers,
      own: media.tracks,
      tell: (message) => tell(member.id, message),
    });
    neighbour.on('changed', () => this.refresh(neighbour));
    this.members.set(member.id, neighbour);
    this.emit('came', neighbour);
  }

  remove({ id }: Member): void {
    const neighbour = this.members.get(id);
    if (!neighbour) return;
    this.members.delete(id);
    neighbour.close();
    if (neighbour.speaks) this.emit('speaking', neighbour.member.uid, false);
    this.emit('left', neighbour);
    this.emit('changed');
  }

  hear(from: Member, data: unknown): void {
    this.members
      .get(from.id)
      ?.hear(data as LinkMessage)
      .catch((error: unknown) => console.warn('A message of a member could not be used.', error));
  }

  setVolume(uid: string, volume: number): void {
    this.volumes.set(uid, volume);
    for (const neighbour of this.members.values())
      if (neighbour.member.uid === uid) this.tune(neighbour, performance.now());
  }

  /** The user makes one member louder or softer, 0 to 1. */
  setOwnVolume(id: string, volume: number): void {
    const neighbour = this.members.get(id);
    if (!neighbour) return;
    neighbour.realVolume = Math.min(1, Math.max(0, volume));
    this.tune(neighbour, performance.now());
  }

  private review(now: number): void {
    for (const neighbour of this.members.values()) {
      this.tune(neighbour, now);
      neighbour.play();
      void this.listen(neighbour, now);
    }
    const watchers = [...this.members.values()].filter(({ watches }) => watches).length;
    for (const neighbour of this.members.values()) neighbour.shareWith(watchers);
    const { heard, seen } = this.options.most;
    const most = { heard, seen: this.pictures || this.together ? seen : 0 };
    const asked = chooseNearest(this.members.values(), now, most);
    for (const [neighbour, wanted] of asked) neighbour.want(wanted, this.name);
  }

  private async listen(neighbour: Neighbour, now: number): Promise<void> {
    const hasChanged = await neighbour.listen(now);
    const { id, uid } = neighbour.member;
    if (hasChanged && this.members.get(id) === neighbour) this.emit('speaking', uid, neighbour.speaks);
  }

  private tune(neighbour: Neighbour, now: number): void {
    const byDistance = this.together ? 1 : (this.volumes.get(neighbour.member.uid) ?? 0);
    neighbour.volume = byDistance * neighbour.realVolume;
    if (neighbour.volume > AUDIBLE) neighbour.nearAt = now;
  }

  private refresh(neighbour: Neighbour): void {
    neighbour.play();
    this.emit('changed');
  }
}
