import { Location } from '@angular/common';
import { effect, inject, Injectable, NgZone, untracked } from '@angular/core';
import { fetchFigureAhead } from '../../../backend/entrance';
import { watchEvent } from '../../../backend/records/events';
import { EventBean, type EventDocument } from '../../../model/event';
import { DEFAULT_WORLD } from '../../../model/platform';
import type { DeliveredRoom } from '../../../model/room';
import { Page } from '../../services/page';
import { MessagingService } from '../../services/messaging.service';
import { TranslationService } from '../../texts/translation.service';
import { SiteLanguage } from '../../services/site-language';
import '../../texts/host-phrases';
import { phraseIn } from '../../texts/phrases';
import '../../texts/host.texts';
import { Talk } from '../talk/talk';
import type { HostAddress } from '../../services/address';
import { CurrentWorld } from './current-world';
import { deviceOf } from '../../services/device';
import type { Host } from './host';
import { whoIsHere } from '../../services/session/identity';
import { isServerThere, reload } from '../../../backend/server-back';
import { deviceStorage } from '../../../backend/storage';
import { tellOffline } from '../../services/offline';
import { putBackIntoBag } from '../things/out-of-bag';
import { listenToPage } from './page-events';
import { receivePush } from '../../services/push';
import { worldOf } from '../../../model/rights';
import { RoomHistory } from './room-history';
import { loadLocalRoom, loadRoom } from './room-load';
import { speak } from './speak';
import { Stay } from './stay';
import { HostView, type EntryFault } from './view';
import { WorldFrame } from './world-frame';
import { WORLD_SCREEN } from './world-screen';
import '../parts';

/** Milliseconds for a note of two sentences. */
const TO_BE_READ = 15_000;
const EVENT_ANSWERS_WITHIN = 10_000;

/**
 * Takes a user from an address into a room: who they are, the event, the room, the world page, and the visit with all
 * that runs during it. Each concern has a file of its own; this is the order in which they follow.
 */
@Injectable()
export class WorldHost {
  private readonly view = inject(HostView);
  readonly host: Host;
  private readonly page = inject(Page);
  private readonly state = this.page.state;
  private readonly records = this.page.backend;
  private readonly texts = inject(TranslationService);
  private readonly language = inject(SiteLanguage);
  private readonly current = inject(CurrentWorld);
  private readonly messaging = inject(MessagingService);
  private readonly zone = inject(NgZone);
  private readonly screen = inject(WORLD_SCREEN);
  private readonly frame: WorldFrame;
  private readonly stay: Stay;
  private readonly history = new RoomHistory(inject(Location), (room) => this.comeBack(room));
  private readonly device = deviceOf(navigator.userAgent);
  private address!: HostAddress;
  private lastRoom?: string;
  /** The room that the address names: it is read beside the event's record. */
  private asked?: Promise<DeliveredRoom | undefined>;
  private ends: (() => void)[] = [];
  private turn = 0;
  private over = false;

  constructor() {
    const { page, zone } = this;
    const { world } = this.screen;
    this.host = {
      ...page,
      go: { ...page.go, room: (id) => void putBackIntoBag(this.host).finally(() => page.go.room(id)) },
      world,
      talk: new Talk(world, this.state),
      view: this.view,
      change: (room) => zone.run(() => this.change(room)),
      follow: (room) => this.follow(room),
      turnAway: (fault) => zone.run(() => this.turnAway(fault)),
      quietly: (task) => zone.runOutsideAngular(task),
    };
    this.frame = new WorldFrame(this.host, zone);
    this.stay = new Stay(this.host, this.frame, this.texts, this.device.ios);
    effect(() => {
      const language = this.texts.inUse;
      if (this.stay.room) untracked(() => void speak(language, this.host).catch(console.warn));
    });
  }

  /** Opens the world that the address names. Who walks in it already has their `firstStep` before the visit begins. */
  async start(address: HostAddress, firstStep?: Promise<void>): Promise<void> {
    this.address = { ...address };
    const { vr, photo, latLng } = address;
    const { mobile: isMobile, android } = this.device;
    Object.assign(this.state, { vr, photo, latLng, isMobile, android });
    const { page, keys, withoutWorld = false } = this.screen;
    if (page) this.state.page = page;
    this.view.withoutWorld = withoutWorld;
    this.view.withoutTalk = vr;
    // Nor is anybody asked whether they want to be heard.
    if (vr) this.host.talk.decided.set(true);
    this.current.host = this.host;
    this.ends = [
      this.frame.listen(),
      listenToPage(this.host, (room) => void this.host.change(room)),
      this.history.listen(),
      keys(this.host.world, this.state, this.view.inPage),
    ];
    try {
      await this.findUser();
      await firstStep;
      if (this.view.inPage) await this.findEvent();
      if (this.over) return;
      this.ends.push(
        this.view.inPage || withoutWorld ? () => undefined : this.view.fullScreen.begin(),
        receivePush(this.state.instagramUser!, this.messaging, this.page.toasts, (text) =>
          phraseIn(this.texts.inUse, text),
        ),
        tellOffline(this.page.toasts, this.host.text('KIT_OFFLINE'), this.records.feeds),
      );
      if (deviceStorage.isBlocked)
        this.page.toasts.show(this.host.text('COOKIES_BLOCKED'), 'warning', TO_BE_READ);
      if (address.runAndroid) await this.enterLocal(address.room);
      else this.followEvent();
    } catch (error) {
      this.fail('backend', error);
    }
  }

  /** Leaves the room and takes back everything that was set up. */
  stop(): void {
    this.over = true;
    this.turn++;
    this.stay.end();
    for (const end of this.ends.reverse()) end();
    this.state.gameUrl = '';
    this.current.host = undefined;
  }

  /** A room of a server on the user's own machine belongs to no event that could be followed. */
  private async enterLocal(id: string): Promise<void> {
    const { room, activeWrits } = await loadLocalRoom(id);
    const event = Object.assign(new EventBean(), { id: DEFAULT_WORLD });
    Object.assign(this.state, { event, activeWrits });
    await this.stay.enter(room);
  }

  private async findUser(): Promise<void> {
    this.language.speak();
    const user = await whoIsHere(this.address.uid, {
      accounts: this.host.accounts,
      backend: this.records,
      guestName: this.host.text('EVENT_COMPONENT_16'),
    });
    if (!this.view.withoutWorld && this.view.covered()) void fetchFigureAhead(user.avatarUrl);
    this.state.instagramUser = user;
    if (user.profile_picture) this.state.profilePicture = user.profile_picture;
    this.lastRoom = user.room;
    this.view.advance(0.1);
  }

  /** A page that shows a world names its room alone. */
  private async findEvent(): Promise<void> {
    const { room: id } = this.address;
    const room = id && (await loadRoom(id, this.records, this.device.ios));
    if (room) this.address.event = worldOf(room);
  }

  /** Follows the event's record: whoever edits it changes the world for the people in it, but sends nobody away. */
  private followEvent(): void {
    const { room } = this.address;
    if (room) this.asked = loadRoom(room, this.records, this.device.ios);
    // Whoever waits for it hears of a failure.
    this.asked?.catch(() => undefined);
    const events = watchEvent(this.records, this.address.event).subscribe((event) => {
      window.clearTimeout(missing);
      if (event) this.takeEvent(event).catch((error: unknown) => this.fail('backend', error));
      else this.fail('event');
    });
    // A code that no event has is never answered.
    const missing = window.setTimeout(() => this.fail('event'), EVENT_ANSWERS_WITHIN);
    this.ends.push(() => {
      window.clearTimeout(missing);
      events.unsubscribe();
    });
  }

  private async takeEvent(event: EventDocument): Promise<void> {
    const turn = ++this.turn;
    this.state.event = event;
    const room = await this.findRoom(event);
    if (turn !== this.turn) return;
    if (!room) this.fail('missing');
    else if (this.stay.room === room.id) await this.stay.refresh(room);
    else await this.stay.enter(room);
  }

  /**
   * The room that the user is in, and on arrival the one that the address names, else the one they were last in, else
   * the event's own. A page that only belongs to a room outlasts it.
   */
  private async findRoom(event: EventDocument): Promise<DeliveredRoom | undefined> {
    if (this.stay.room) return loadRoom(this.stay.room, this.records, false);
    const { room } = this.address;
    const asked = room ? await (this.asked ?? loadRoom(room, this.records, this.device.ios)) : undefined;
    if (asked || (room && !this.view.withoutWorld)) return asked;
    for (const id of [this.lastRoom, event.room]) {
      const found = id && (await loadRoom(id, this.records, this.device.ios));
      // A meeting has a screen of its own, to which nobody wants to be led from a map.
      if (found && !(this.view.withoutWorld && found.meeting)) return found;
    }
    return undefined;
  }

  /** The browser's buttons lead back to a room of before. */
  private comeBack(room: string): void {
    if (this.stay.room && this.stay.room !== room) void this.change(room);
  }

  private async change(next: DeliveredRoom | string): Promise<void> {
    const turn = ++this.turn;
    const room = typeof next === 'string' ? await loadRoom(next, this.records, this.device.ios) : next;
    if (turn !== this.turn) return;
    if (!room) {
      await putBackIntoBag(this.host);
      return this.turnAway('missing');
    }
    this.host.world.send('restartRoom', { param: { room: next } });
    await this.follow(room);
  }

  /** The open world page goes over to another room: the visit goes with it. */
  private async follow(next: DeliveredRoom | string): Promise<void> {
    const turn = ++this.turn;
    await putBackIntoBag(this.host);
    const room = typeof next === 'string' ? await loadRoom(next, this.records, this.device.ios) : next;
    if (!room || turn !== this.turn) return;
    const newPage = this.stay.needsAnotherPage(room);
    if (newPage && !this.view.inPage) {
      this.host.go.room(room.id);
      return;
    }
    if (this.stay.room) this.history.move(this.stay.room, room.id);
    await this.stay.enter(room, newPage);
  }

  private turnAway(fault: EntryFault): void {
    // Whoever may come back finds the room as it is then.
    this.asked = undefined;
    this.stay.turnAway(fault);
  }

  private fail(fault: EntryFault, error?: unknown): void {
    if (error) console.error('The world could not be opened.', error);
    if (this.stay.room) {
      if (!error) this.turnAway(fault);
      return;
    }
    if (this.view.ahead()) {
      this.state.gameUrl = '';
      this.view.covered.set(true);
    }
    this.view.ahead.set(undefined);
    this.view.fault.set(fault);
    void this.comeAgain();
  }

  /** Whoever came while the server was away comes in as soon as it is back. */
  private async comeAgain(): Promise<void> {
    if (await isServerThere()) return;
    this.view.fault.set('backend');
    await reload();
  }
}
