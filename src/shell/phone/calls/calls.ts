import { signal } from '@angular/core';
import { tabStorage } from '../../../backend/storage';
import { realtimePaths } from '../../../catalogue';
import { callRoom } from '../../../model/chat';
import { noticeFrom, type UserNotification } from '../../../model/notifications';
import { timeNow } from '../../../model/time-now';
import type { Host } from '../../host/core/host';
import type { Wanted } from '../../host/talk/talk';
import { tell } from '../../services/tell';
import type { Notice } from '../../host/feeds/reactions';
import type { Contact } from '../../services/app-data.service';
import { nameFor } from '../../services/names';
import { said } from '../../texts/said';
import { readable } from '../people/readable';
import { Missed } from './missed';

/** How a call came to its end. */
export type CallEnd = 'declined' | 'unanswered' | 'hungUp' | 'lost' | 'own';

export interface Call {
  other: Contact;
  /** `called`: the other one is ringing here. `ringing`: the user rings there. */
  phase: 'choosing' | 'ringing' | 'called' | 'talking' | 'over';
  since?: number;
  end?: CallEnd;
}

type Ports = Pick<Host, 'backend' | 'go' | 'state' | 'talk' | 'text' | 'toasts' | 'view'>;

/** Whom this tab has rung last, until that is over. */
const RANG = 'rang';
/** The call for which this tab is on its way into a room, or into which it comes back. */
const KEY = 'call';
interface Kept {
  other: Contact;
  wishes: Wanted;
  /** When this tab's page went away in the middle of it. */
  left?: number;
}

/** So long somebody's phone rings. A request that is older when it arrives is a call that was missed. */
const RINGS = 45_000;
/** A line that breaks comes back within this time, or not at all. */
const GRACE = 15_000;
const READING = 5000;
/** Whoever comes back later knows that the call is over. */
const RECENT = 10 * 60_000;
/** What the user's own pages tell each other of a call that nobody took, since the user was in another one. */
const UNHEARD = false;
/** Nobody calls back after this time. */
const OLD = 24 * 60 * 60_000;

/** The call between the user and somebody else: there is at most one. Picture and sound run in the world page. */
export class Calls {
  readonly call = signal<Call | undefined>(undefined);
  readonly missed = new Missed();
  /** How the user wants to begin. */
  readonly wishes = signal<Wanted>({ audio: true, video: true });
  private entered = false;
  private met = false;
  private timer?: ReturnType<typeof setTimeout>;

  /** `tab`: what this tab keeps from page to page. */
  constructor(
    private readonly tab: () => Pick<Storage, 'getItem' | 'setItem' | 'removeItem'> = () => tabStorage,
  ) {}

  /** Shows whom the user is about to call, unless they are in a call already. */
  prepare(other: Contact, host: Ports): void {
    if (this.isBusy) return;
    this.noteMissed(other, host);
    const full_name = readable(nameFor(other.uid, other.full_name ?? '', host));
    this.change({ other: { ...other, full_name }, phase: 'choosing' });
  }

  /** The user knows who has rung in vain: none of their pages says so any more. */
  noteMissed(other: Contact, host: Ports): void {
    if (!this.missed.has(other)) return;
    this.missed.remove(other);
    this.quiet(other, host);
  }

  ring(host: Ports): void {
    const { other } = this.call()!;
    if (host.view.withoutWorld) return this.goTo(other, host);
    this.change({ other, phase: 'ringing' });
    this.tab().setItem(RANG, other.uid);
    this.after(RINGS, () => this.end('unanswered', host));
    this.tell(other, host, {
      kind: 'newCellJitsi',
      subject: said('Pedido de videoconferência'),
      message: ' está te convidando para ir para conversar por videoconferência. Você aceita?',
      link: '',
      answer: false,
    });
  }

  accept(host: Ports): void {
    const { other } = this.call()!;
    if (host.view.withoutWorld) return this.goTo(other, host);
    this.answer(other, true, host);
    this.quiet(other, host);
    this.begin(other, host);
  }

  /** Whoever left a page without a world for a call rings at once: two who ring each other are in one call. */
  arrive(host: Ports): void {
    if (host.view.withoutWorld) return;
    const kept = this.tab().getItem(KEY);
    this.tab().removeItem(KEY);
    if (!kept) return;
    const { other, wishes, left } = JSON.parse(kept) as Kept;
    const away = left ? timeNow() - left : 0;
    if (away > GRACE) return away < RECENT ? this.tellOver(other) : undefined;
    this.wishes.set(wishes);
    // The other one is still there, and waits.
    if (left) return this.begin(other, host);
    this.prepare(other, host);
    this.ring(host);
  }

  /** The page goes, perhaps only to be loaded anew. */
  leavePage({ state, talk }: Pick<Ports, 'state' | 'talk'>): void {
    const call = this.call();
    if (call?.phase !== 'talking' || !state.instagramUser) return;
    this.keep({ other: call.other, wishes: { ...talk.wanted }, left: timeNow() });
  }

  decline(host: Ports): void {
    const { other } = this.call()!;
    this.answer(other, false, host);
    this.quiet(other, host);
    this.missed.remove(other);
    this.close();
  }

  /** Ends whatever is going on, and lets the other one know. */
  hangUp(host: Ports): void {
    this.end('own', host);
  }

  close(): void {
    clearTimeout(this.timer);
    this.tab().removeItem(RANG);
    this.call.set(undefined);
  }

  /** Somebody calls, answers or hangs up. */
  take({ kind, senderUid, senderName, senderThumbnail, link, answer, time }: Notice, host: Ports): void {
    const full_name = nameFor(senderUid, senderName ?? '', host);
    const other = { uid: senderUid!, full_name, profile_picture: senderThumbnail };
    const call = this.call();
    if (senderUid === host.state.instagramUser!.uid) {
      if (answer !== UNHEARD) this.missed.remove({ uid: String(link) });
      if (call?.phase === 'called' && call.other.uid === link) this.close();
      return;
    }
    const same = call?.other.uid === other.uid ? call : undefined;
    if (kind === 'endCellJitsi') {
      if (same?.phase === 'called') this.close();
      else if (same && same.phase !== 'over') this.end('hungUp', host);
    } else if (answer) {
      // Both rang at once, and each took the other's ring for the answer.
      if (same?.phase === 'talking') return;
      if (same?.phase !== 'ringing') {
        // The user has given up meanwhile: nobody shall wait. Other pages of theirs may be the ones that rang.
        if (link && this.tab().getItem(RANG) === other.uid) this.tellEnd(other, host);
        if (same?.phase === 'called') this.close();
      } else if (link) this.begin(other, host);
      else this.end('declined', host);
    } else {
      const age = timeNow() - (time ?? 0);
      if (age < RINGS) this.hearRing(other, host);
      else if (age < OLD) this.missed.add(other);
    }
  }

  /** Who is in the conversation apart by now. */
  heed(members: readonly { uid: string }[] | null, host: Ports): void {
    const call = this.call();
    if (call?.phase !== 'talking') return;
    if (!members) {
      if (this.entered) this.end('own', host);
      return;
    }
    this.entered = true;
    if (members.some(({ uid }) => uid === call.other.uid)) {
      this.met = true;
      clearTimeout(this.timer);
    } else if (this.met) this.after(GRACE, () => this.end('lost', host));
  }

  /** The page came back too late: the other one has gone. */
  private tellOver(other: Contact): void {
    this.change({ other, phase: 'over', end: 'lost' });
    this.after(READING, () => this.close());
  }

  private get isBusy(): boolean {
    const phase = this.call()?.phase;
    return phase === 'ringing' || phase === 'called' || phase === 'talking';
  }

  private hearRing(other: Contact, host: Ports): void {
    const call = this.call();
    const same = call?.other.uid === other.uid ? call : undefined;
    // Whoever rings again has loaded their page anew: the earlier call is over.
    if (same?.phase === 'talking') this.end('hungUp', host);
    if (same?.phase === 'ringing') return this.accept(host);
    this.missed.add(other);
    if (this.isBusy && same?.phase !== 'called') {
      this.answer(other, false, host);
      this.quiet(other, host, UNHEARD);
      host.toasts.show(`${other.full_name}: ${host.text('CALL_END_MISSED')}`, 'call');
    } else {
      this.change({ other, phase: 'called' });
      this.after(RINGS, () => this.close());
    }
  }

  /** Picture and sound need a world page: the room in which the user is has one. */
  private goTo(other: Contact, { go, state }: Ports): void {
    this.keep({ other, wishes: this.wishes() });
    go.room(state.room!.id);
  }

  private keep(call: Kept): void {
    this.tab().setItem(KEY, JSON.stringify(call));
  }

  private begin(other: Contact, host: Ports): void {
    const { talk, state } = host;
    this.entered = this.met = false;
    this.missed.remove(other);
    talk.call(callRoom(state.instagramUser!.uid, other.uid), this.wishes());
    state.toggleCellPhone = false;
    this.change({ other, phase: 'talking', since: performance.now() });
    this.after(RINGS, () => this.end('lost', host));
  }

  private end(end: CallEnd, host: Ports): void {
    const { other, phase, since } = this.call()!;
    if (end !== 'hungUp' && end !== 'declined') this.tellEnd(other, host);
    this.change({ other, phase: 'over', since, end });
    if (phase === 'talking') host.talk.hangUp();
    this.after(READING, () => this.close());
  }

  private tellEnd(other: Contact, host: Ports): void {
    this.tell(other, host, {
      kind: 'endCellJitsi',
      subject: said('Ligação encerrada'),
      message: ' desligou.',
      link: '',
      answer: true,
    });
  }

  private answer(other: Contact, accepts: boolean, host: Ports): void {
    this.tell(other, host, {
      kind: 'newCellJitsi',
      subject: accepts
        ? said('Pedido de videoconferência aceito')
        : said('Pedido de videoconferência recusado'),
      message: accepts
        ? ' aceitou seu pedido de videoconferência.'
        : ' recusou seu pedido de videoconferência.',
      link: accepts,
      answer: true,
    });
  }

  /** The user's other pages and devices ring as well: they learn that it is dealt with, or that the line was busy. */
  private quiet({ uid: link }: Contact, { backend: { feeds }, state }: Ports, answer = true): void {
    const user = state.instagramUser!;
    const place = realtimePaths.userNotifications(user.uid);
    feeds
      .put<UserNotification>(
        { path: `${place.path}/${feeds.newKey(place)}` },
        noticeFrom(user, { kind: 'endCellJitsi', link, answer }),
      )
      .catch((error: unknown) => console.warn('Other pages go on ringing.', error));
  }

  private tell(other: Contact, ports: Ports, told: Parameters<typeof tell>[2]): void {
    tell(ports, other, { ...told, byName: true }).catch((error: unknown) =>
      console.warn('The other one was not told.', error),
    );
  }

  private change(call: Call): void {
    clearTimeout(this.timer);
    this.call.set(call);
  }

  private after(milliseconds: number, task: () => void): void {
    clearTimeout(this.timer);
    this.timer = setTimeout(task, milliseconds);
  }
}

export const calls = new Calls();
