import { roomAddress } from '../../backend/entrance';
import { reload } from '../../backend/server-back';
import { isHosted, listenToShell } from '../../bridge/world-side';
import { sameValue } from '../../model/merge';
import { inLanguage } from '../../model/npc-dialog';
import { SHOWN_AT_ONCE, viewOf, type DeliveredRoom, type RoomRecord } from '../../model/room';
import { languageOf, type UserRecord } from '../../model/user';
import type { Client } from '../client/client';
import type { WorldPart } from '../client/part';
import { pause } from '../client/pause';
import { arrivalIn } from '../../model/arrival';
import { besideOthers } from './beside';
import { keepElbowRoom } from './elbow-room';
import { afterFirstStep } from './first-step';
import { holdStill } from './hold-still';
import { tellHowToMove } from './how-to-move';
import { reportDepartures } from './departure';
import { takePeople } from './presence';
import { request, Refused } from './request';
import { takeLanguage } from './speak';
import { fetchThings, findSelf } from './standalone';

/** How long a page waits for the shell around it, which may still be loading, before it takes itself to be alone. */
const SHELL_ANSWERS_WITHIN = 15_000;
/** One that has said whom to expect is on its way, on however slow a line. */
const SHELL_COMES_WITHIN = 60_000;
/** How long for a room that nobody else knows. */
const SHELL_HAS_ROOM_WITHIN = 5000;

/** Finds the room and the own user, whoever brings them first: the address, the shell, or the page itself. */
export const enterPart: WorldPart = {
  name: 'entry',
  install(client) {
    const entry = new Entry(client);
    client.inbox.take('addMe', ({ people }, { user }) => {
      client.hasShell = true;
      people.alone = false;
      entry.addMe(user);
    });
    client.inbox.take('setRoom', (_client, { room }) => entry.setRoom(room));
    client.inbox.take('roomChanged', (_client, { fields }) => entry.change(fields));
    client.inbox.take('restartRoom', (_client, { param: { room } }) =>
      typeof room === 'string' ? void entry.runf(room) : entry.setRoom(room),
    );
    client.on('standing', () => entry.stand());
    takeLanguage(client);
    takePeople(client);
    reportDepartures(client);
    listenToShell((message) => client.inbox.processEvent(client, message));
    client.postMessage('worldReady');
    void client.page.expected?.then((user) => user && entry.expect(user));
    if (client.page.room) void entry.runf(client.page.room);
    const patience = client.page.expected ? SHELL_COMES_WITHIN : SHELL_ANSWERS_WITHIN;
    window.setTimeout(() => void entry.goAlone(), isHosted() ? patience : 0);
  },
};

class Entry {
  private user: UserRecord | undefined;
  /** The user walks ahead of the shell: nobody else knows of them yet. */
  private isExpected = false;
  /** Who tells what stands in the rooms. */
  private things: 'unknown' | 'shell' | 'store' = 'unknown';
  private fetching = '';
  /** The room is built, and then it can be seen. */
  private stands = false;
  private shown = false;
  /** The user has begun: things may come. */
  private begun = false;
  /** They have had their first step ahead of the shell, and the rest waits for its word on the room. */
  private awaitsRoom = false;
  private endWaiting = () => {};
  /** Ends the first moments in a room, when others may still turn out to stand on the same spot. */
  private settled = () => {};

  constructor(private readonly client: Client) {}

  /** Fetches a room and enters it. */
  async runf(room: string): Promise<void> {
    if (this.fetching === room) return;
    this.fetching = room;
    const { client } = this;
    client.visit.placed = false;
    try {
      const record = await this.fetchRecord(room);
      if (this.fetching === room) await this.enter({ ...record, textures: record.textures ?? {} });
    } catch (error) {
      // The shell may have a room that nobody else knows, from a server on the user's own machine.
      if (!client.room.id && isHosted()) await pause(SHELL_HAS_ROOM_WITHIN);
      if (this.fetching !== room) return;
      await client.notices.tell(error instanceof Refused ? 'roomMissing' : 'roomUnreachable');
      await reload();
    } finally {
      if (this.fetching === room) this.fetching = '';
    }
  }

  private async fetchRecord(room: string): Promise<RoomRecord> {
    const { page } = this.client;
    const { record } = page;
    page.record = undefined;
    const found = record?.id === room ? record : await request<RoomRecord>(roomAddress(page.config, room));
    return inLanguage(found, languageOf(page.lg));
  }

  /** The room as the shell has it, with its things. The room one is in already is only compared. */
  setRoom(room: DeliveredRoom): void {
    this.things = 'shell';
    const { client } = this;
    if (room.id === client.room.id) {
      client.room.mayEdit = room.mayEdit;
      // Somebody may have edited it since this page had its record.
      const shown = SHOWN_AT_ONCE.filter((name) => name in room);
      this.change(Object.fromEntries(shown.map((name) => [name, room[name]])));
      client.things.compare(room.userItens ?? []);
      if (this.awaitsRoom) this.begin();
    } else {
      this.fetching = '';
      // Nobody tells them all again.
      room.userItens ??= [];
      void this.enter(room);
    }
  }

  /** Somebody has edited the room. What makes another kind of room of it builds it anew, around the things that stand there. */
  change(fields: Partial<RoomRecord>): void {
    const { room, visit } = this.client;
    const names = Object.keys(fields) as (keyof RoomRecord)[];
    const news = names.filter((name) => !sameValue(room[name], fields[name]));
    if (!news.length) return;
    const before = viewOf(room);
    const changes = Object.fromEntries(news.map((name) => [name, fields[name]]));
    Object.assign(room, changes);
    if (viewOf(room) !== before) void this.enter({ ...room });
    else visit.emit('edited', changes);
  }

  /** The own user. The people known so far are told again by whoever knows them. */
  addMe(user: UserRecord): void {
    const walksAlready = this.isExpected && this.stands;
    this.isExpected = false;
    this.take(user, walksAlready);
  }

  /** Whom the shell expects may walk at once. */
  expect(user: UserRecord): void {
    if (this.user) return;
    this.isExpected = this.client.people.alone = true;
    this.take(user, false);
  }

  private take(user: UserRecord, walksAlready: boolean): void {
    const { people, room } = this.client;
    this.user = user;
    if (!walksAlready || user.uid !== people.uid) people.clear();
    people.uid = user.uid;
    if (room.id) people.meet(user);
    // Whoever was expected goes on where they are by now.
    if (walksAlready) this.makeRoom();
    else if (this.stands) this.place();
    if (this.shown) this.arrive();
  }

  /** Without a shell, or with one that says nothing, the page finds out by itself who is here and what stands here. */
  async goAlone(): Promise<void> {
    const { client } = this;
    if (this.things === 'unknown') {
      this.things = 'store';
      if (this.begun) void this.askForThings();
      else if (this.awaitsRoom) this.begin();
    }
    if (this.user) return;
    const { user, hasSession } = await (client.page.self ?? findSelf(client.page));
    if (this.user) return;
    user.full_name ||= client.notices.text('visitor');
    client.people.alone = !hasSession;
    this.addMe(user);
  }

  private async askForThings(): Promise<void> {
    const { client } = this;
    const { id } = client.room;
    const things = await fetchThings(id).catch(() => undefined);
    // A shell that has answered meanwhile knows better.
    if (things && client.room.id === id && this.things === 'store') client.things.compare(things);
  }

  private async enter(room: DeliveredRoom): Promise<void> {
    const { client, user } = this;
    this.endWaiting();
    this.stands = this.shown = this.begun = this.awaitsRoom = false;
    client.visit.placed = false;
    // Where one looked in the last room means nothing here: one arrives as by a link, or as the door says.
    if (room.id !== client.room.id) client.pose.yaw = client.view.cameraAngleX = 0;
    client.visit.mySpace = user ? arrivalIn(room, user).space : (room.defaultSpace ?? 0);
    // The own figure is fetched along with the room.
    if (user) client.people.meet(user);
    await client.processRoom(room);
    if (client.room !== room) return;
    this.shown = true;
    if (this.user) this.arrive();
  }

  private arrive(): void {
    const { client } = this;
    const { isExpected } = this;
    if (!isExpected) client.emit('arrived');
    client.postMessage('characterDone');
    if (!isExpected) client.postMessage('roomReady');
    if (this.begun || this.awaitsRoom) return;
    this.endWaiting();
    const goOn = isExpected ? holdStill(client.display) : undefined;
    if (isExpected) void client.display.whenDone().then(() => client.postMessage('pictureDone'));
    const end = afterFirstStep(client, (hasWalked) => {
      goOn?.();
      if (isExpected) tellHowToMove(client, hasWalked);
      this.awaitsRoom = isExpected && this.things === 'unknown';
      if (this.awaitsRoom) client.postMessage('firstStep');
      else this.begin();
    });
    this.endWaiting = () => {
      goOn?.();
      end();
    };
  }

  private begin(): void {
    this.begun = true;
    this.awaitsRoom = false;
    if (this.things === 'store') void this.askForThings();
    this.client.emit('settled');
  }

  /** The own figure is to be in the first picture. A user who becomes known later is placed at once. */
  stand(): void {
    this.stands = true;
    this.place();
  }

  /** Puts the own user where they begin in the room. */
  private place(): void {
    const { client, user } = this;
    if (!user) return;
    const { place, space, yaw } = arrivalIn(client.room, user);
    client.visit.mySpace = space;
    const { x, y, z } = besideOthers(client, place);
    client.visit.placed = true;
    if (yaw && viewOf(client.room) !== 'flat') client.pose.yaw = client.view.cameraAngleX = yaw;
    client.pose.jump(x, y, z);
    this.makeRoom();
  }

  private makeRoom(): void {
    this.settled();
    this.settled = keepElbowRoom(this.client);
  }
}
