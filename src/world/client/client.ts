import { Emitter, Engine, Scene, Viewport } from '../../engine/core';
import { ROOM_3D, ThreeRenderComponent, type RenderOptions } from '../../engine/render';
import { reload, serverBack } from '../../backend/server-back';
import type { FieldsOf, FromWorldKind } from '../../bridge/messages';
import type { FromWorldKinds } from '../../bridge/from-world';
import { sendToShell } from '../../bridge/world-side';
import { viewOf, type DeliveredRoom } from '../../model/room';
import type { FlatStage } from '../flat/stage';
import { KeyCommands } from '../keys/key-commands';
import { Notices } from '../notices/notices';
import { playSound } from '../notices/sounds';
import { Editing } from './editing';
import type { GameLine } from './game';
import { openGround, type Ground } from './ground';
import { Hands } from './hands';
import type { Headset } from './headset';
import { Inbox } from './inbox';
import type { Legs } from './legs';
import { Loads } from './loads';
import type { Page } from './page';
import { Panels } from './panels';
import type { End, WorldPart } from './part';
import { People } from './people';
import { Pointer } from './pointer';
import { Pose } from './pose';
import type { VoiceTalk } from './talk';
import { Things } from './things';
import { View } from './view';
import { PresentRoom } from './visit';

export interface ClientEvents {
  /** The old room is about to go. */
  leaving: [];
  /** Everything of the new one is in its place, nothing of it drawn yet. */
  standing: [];
  /** The new one can be seen. */
  entered: [];
  /** The own user stands in it. */
  arrived: [];
  /** They have begun to walk, or have looked on for a moment: now comes what nobody needs for the first step. */
  settled: [];
  /** The user reads another language: the records say it in its words already. */
  reworded: [];
}

/** How often to look whether anybody sees the page that waits for its first picture, and how many times at most. */
const LOOKS_EVERY = 3000;
const LOOKS = 10;

/**
 * The page's one client: a face over small owners, and the order in which a room is entered and left. A new
 * piece of state goes to the owner it belongs to, or to the part that needs it, never here.
 */
export class Client extends Emitter<ClientEvents> {
  static readonly classId = 'Client';

  readonly engine = new Engine();
  readonly display: ThreeRenderComponent;
  readonly mainScene: Scene;
  readonly vp1: Viewport;

  readonly loads = new Loads();
  readonly visit = new PresentRoom();
  readonly things = new Things(this.visit);
  readonly people = new People();
  readonly pose = new Pose();
  readonly view = new View();
  readonly editing = new Editing();
  readonly pointer = new Pointer();
  readonly panels = new Panels();
  readonly hands = new Hands();
  readonly inbox = new Inbox();
  readonly keys = new KeyCommands(() => performance.now());
  readonly notices: Notices;
  ground: Ground = openGround;
  /** A shell stands around the page and has told who the user is. */
  hasShell = false;
  /** The own user's legs, where one walks. */
  walk?: Legs;
  /** While the user wears one. */
  headset?: Headset;
  /** The conference, on pages that have one. */
  talk?: VoiceTalk;
  /** What rooms of tiles are drawn on. */
  flat?: FlatStage;
  /** The game server, in rooms that have one. */
  game?: GameLine;

  /** By the place of their parts. */
  private ends: (End | undefined)[] = [];
  private entering = 0;

  constructor(
    readonly page: Page,
    canvasParent: HTMLElement,
    private readonly parts: readonly WorldPart[],
    look: Partial<RenderOptions> = {},
  ) {
    super();
    this.people.uid = page.uid;
    this.notices = new Notices(page, () => this.headset !== undefined);
    this.display = this.engine.addComponent(ThreeRenderComponent, {
      ...ROOM_3D,
      ...look,
      parent: canvasParent,
    });
    this.display.covered = true;
    this.mainScene = new Scene('mainScene');
    this.vp1 = new Viewport('vp1').mount(this.engine);
    this.vp1.scene = this.mainScene;
    for (const part of parts) part.install?.(this);
    this.engine.start();
  }

  get uid(): string {
    return this.people.uid;
  }

  get room(): DeliveredRoom {
    return this.visit.room;
  }

  get userContainer() {
    return this.people.self;
  }

  /** Builds the world for a room. Another call meanwhile wins: what still comes of the earlier room is taken back. */
  async processRoom(room: DeliveredRoom): Promise<void> {
    this.leaveRoom();
    const turn = ++this.entering;
    this.visit.room = room;
    const view = viewOf(room);
    const parts = this.parts.filter(({ views }) => !views || views.includes(view));
    const ends: (End | undefined)[] = (this.ends = []);
    const enter = async (part: WorldPart, place: number) => {
      const end = await this.enterPart(part, room);
      if (turn === this.entering) ends[place] = end;
      else end?.();
    };
    await Promise.all(parts.map(enter));
    if (turn !== this.entering) return;
    this.emit('standing');
    await this.firstPicture();
    if (turn !== this.entering) return;
    this.emit('entered');
  }

  /** Changes the room inside the page. */
  restartRoom(room: DeliveredRoom): Promise<void> {
    return this.processRoom(room);
  }

  postMessage<Kind extends FromWorldKind>(kind: Kind, ...fields: FieldsOf<FromWorldKinds[Kind]>): void {
    sendToShell(kind, ...fields);
  }

  /** The line to the game server has been gone for long: says so until it is back, or begins anew for whoever wants to. */
  async onConnectionError(back?: AbortSignal): Promise<void> {
    playSound('disconnected');
    await this.notices.tell('connectionLost', back);
    await serverBack();
    if (back?.aborted) return;
    this.talk?.api?.dispose();
    await reload();
  }

  /** Until the room is drawn. A page in the background draws nothing. */
  private firstPicture(): Promise<void> {
    this.display.learnPrograms();
    this.display.covered = false;
    return new Promise((resolve) => {
      const end = () => {
        window.clearInterval(limit);
        this.display.off(drawn);
        resolve();
      };
      // A slow graphics card takes long for its first one: until then there is nothing to see.
      let looks = 0;
      const limit = window.setInterval(() => {
        if (document.hidden || ++looks === LOOKS) end();
      }, LOOKS_EVERY);
      const drawn = this.display.on('drawn', end);
    });
  }

  private async enterPart(part: WorldPart, room: DeliveredRoom): Promise<End | undefined> {
    try {
      return (await part.enter?.(this, room)) ?? undefined;
    } catch (error) {
      console.error(`"${part.name}" could not enter the room.`, error);
      return undefined;
    }
  }

  private leaveRoom(): void {
    this.display.covered = true;
    this.panels.putAway();
    this.emit('leaving');
    for (const end of this.ends.reverse()) end?.();
    this.ends = [];
    this.people.leaveOthers();
    this.ground = openGround;
  }
}
