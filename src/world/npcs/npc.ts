import { dialogOf } from '../../backend/dialog-of';
import { CapsuleGeometry, Mesh, MeshBasicMaterial } from 'three';
import { followEntity } from '../../engine/render/follow';
import type { ItemDocument } from '../../model/item';
import { mediaAddress } from '../../model/media-reference';
import { safeUrl } from '../../model/safe-url';
import { pointOf } from '../../model/spacial';
import { Character3D } from '../characters/character-3d';
import { charactersOf } from '../characters/characters';
import { Label } from '../characters/labels/label';
import type { Figure } from '../characters/crowd/figure';
import type { Client } from '../client/client';
import type { End } from '../client/part';
import { turn, yawTo } from '../control/yaw';
import { ItemEntity } from '../items/item-entity';
import { defineItemKind } from '../items/kinds';
import { use } from '../items/use';
import { Opponent } from './opponent';
import { Stroll, STROLLS } from './stroll';

/** Nearer than this, in metres, an NPC looks at the user; further round than this, in radians, no neck turns. */
const NOTICES = 4.5;
const NECK = 1.1;
const GLANCE = 0.6;
/** How quickly the body turns and the head, a second. */
const TURNS = 4;
const LOOKS = 5;
/** Milliseconds of a wave, and before whoever comes back gets another one. */
const WAVES = 2400;
const KNOWN = 60_000;
/** Whoever comes so near stops a character that walks about; farther than this from its place none goes. In metres. */
const STOPS = 2.4;
const FARTHEST = 20;
/** No farther than this from its feet, in metres, is its head. */
const SAME = 0.6;

/** What the pointer hits: the crowd's bodies are drawn all at once and have no shape of their own. */
const touch = new CapsuleGeometry(0.3, 1.1).rotateX(Math.PI / 2).translate(0, 0, 0.85);
const unseen = new MeshBasicMaterial({ visible: false });

/** Somebody who belongs to the room. */
export class Npc extends ItemEntity {
  static override readonly classId: string = 'NPCContainer3D';
  private character: Character3D | undefined;
  private readonly label = new Label(false);
  private isNear = false;
  private leaveGround: End | undefined;
  private wavedAt = -Infinity;
  /** The way it faces when nobody is near. */
  private yaw = 0;
  private turns = false;
  private stroll: Stroll | undefined;
  private walks = false;
  private isPrepared = false;
  /** Fights with people: the game server leads it. */
  opponent: Opponent | undefined;

  constructor(
    private readonly client: Client,
    record: ItemDocument,
  ) {
    super();
    this.model(new Mesh(touch, unseen));
    this.updateItemFromDb(record);
    const reworded = client.on('reworded', this.showName);
    this.keep(() => client.off(reworded));
    charactersOf(client).then(
      ({ crowd, labelled }) => {
        if (this.destroyed) return;
        const character = (this.character = new Character3D(crowd).mount(client.mainScene));
        const named = { label: this.label, figure: character.figure };
        labelled.add(named);
        this.keep(() => labelled.delete(named));
        this.keep(this.answerToName());
        this.stand();
      },
      () => undefined,
    );
  }

  override get isUseful(): boolean {
    return true;
  }

  get figure(): Figure | undefined {
    return this.character?.figure;
  }

  /** Its body has not been seen yet. */
  get isOnItsWay(): boolean {
    return this.figure?.isNew ?? true;
  }

  override updateItemFromDb(record: ItemDocument): void {
    super.updateItemFromDb(record);
    const { npcId, nid, company } = record.param ?? {};
    this.showName();
    const id = npcId ?? nid;
    if (this.client.room.combat && record.param?.hostile === true)
      this.opponent ??= new Opponent(this.client, this);
    else this.opponent = undefined;
    // One doesn't talk with whoever swings a sword.
    if (!this.triggers.onClick?.length && id && !this.opponent)
      this.triggers.onClick = [
        { kind: 'npcTalk', param: { npcId: id, ...(typeof company === 'string' && { company }) } },
      ];
    const home = pointOf(record.position);
    // Whoever is on a walk goes on, unless its place is another one now.
    if (!this.stroll?.isFrom(home)) {
      this.stroll = undefined;
      this.translateTo(home.x, home.y, home.z);
    }
    const { x, y, z } = pointOf(record.rotation);
    this.rotateTo(x, y, z);
    this.block();
    this.stand();
  }

  override update(delta: number, time: number): void {
    const { character, client, translation } = this;
    if (!character) return;
    character.setVisibility(this.hidden || client.view.panelView);
    character.updatePosition(translation);
    const { stance } = character.figure;
    const { at } = client.pose;
    const far = Math.hypot(at.x - translation.x, at.y - translation.y);
    const near = far < NOTICES || this.isFaced;
    const seconds = delta / 1000;
    if (this.opponent?.lead(character.figure, this.label, seconds)) return this.makeWay();
    if (near && !this.isPrepared) this.prepare();
    // The handles turn it too, whoever stands before it.
    if (client.editing.held === this.objectId) return character.doAnimation('stop', -this.rotation.z);
    if (this.goesOn(seconds, far)) return;
    const wanted = near ? yawTo(translation, at) : this.yaw;
    const aside = turn(stance.yaw, wanted);
    // A glance first; whoever stands further round is turned to.
    if (!near || Math.abs(aside) > GLANCE || this.turns) {
      this.turns = Math.abs(aside) > 0.05;
      stance.yaw += aside * (1 - Math.exp(-TURNS * seconds));
    }
    const gaze = near && Math.abs(aside) < NECK ? aside : 0;
    stance.gaze += (gaze - stance.gaze) * (1 - Math.exp(-LOOKS * seconds));
    // Nobody waves at somebody who can't see it yet.
    const faces = Math.abs(aside) < NECK;
    const meets =
      near && (faces || this.isNear) && character.figure.isDrawn && character.figure.solidity === 1;
    if (meets && !this.isNear && time - this.wavedAt > KNOWN) this.wavedAt = time;
    this.isNear = meets;
    character.figure.acting.gesture('wave', time - this.wavedAt < WAVES);
  }

  override destroy(): void {
    super.destroy();
    this.leaveGround?.();
    this.character?.destroy();
  }

  private readonly showName = () => {
    const { profile_picture } = this.dbObject.param ?? {};
    this.label.call(this.name, typeof profile_picture === 'string' ? profile_picture : '');
  };

  /** From afar a thumb meets the name over the head more easily than the body. */
  private answerToName(): End {
    const { client, label } = this;
    return client.pointer.add<Npc>('thing', {
      find: ({ by, x, y }) => {
        const { box, visible } = label;
        const up = client.vp1.height - y - box.y;
        const isOn = x > box.x && x < box.x + box.width && up > 0 && up < box.height;
        return isOn && by !== 'hand' && visible > 0.5 ? this : undefined;
      },
      name: () => this.name,
      far: ({ figure }) => figure?.distance ?? 0,
      click: (_npc, gesture) => use(client, this, gesture),
    });
  }

  /** The user has spoken to it, maybe from afar, and looks it in the face. */
  private get isFaced(): boolean {
    const { at } = this.client.view.shot ?? {};
    const { x, y } = this.translation;
    return at !== undefined && Math.hypot(at.x - x, at.y - y) < SAME;
  }

  /** Whoever comes near may want to talk: the first word is there at once. */
  private prepare(): void {
    this.isPrepared = true;
    const { npcId, company } = this.triggers.onClick?.find(({ kind }) => kind === 'npcTalk')?.param ?? {};
    if (typeof npcId !== 'string') return;
    void import('./conversation').then(() => dialogOf(npcId, company)).catch(() => undefined);
  }

  /** Walks about, unless somebody stands before it or has it in hand. */
  private goesOn(seconds: number, far: number): boolean {
    const { character, client } = this;
    const radius = Math.min(Number(this.dbObject.param?.radius) || 0, FARTHEST);
    if (radius <= 0) return false;
    const isHeld = far < STOPS || client.panels.open;
    const stroll = (this.stroll ??= new Stroll(client, this.objectId, { ...this.translation }, radius));
    const yaw = isHeld ? undefined : stroll.step(seconds);
    const walks = yaw !== undefined;
    character!.figure.speed = walks ? STROLLS : 0;
    if (walks) {
      const { x, y, z } = stroll.at;
      this.translateTo(x, y, z);
      const { stance } = character!.figure;
      stance.yaw += turn(stance.yaw, yaw) * (1 - Math.exp(-2 * TURNS * seconds));
      stance.gaze = 0;
      this.yaw = yaw;
      this.makeWay();
    } else if (this.walks) this.block();
    this.walks = walks;
    return walks;
  }

  /** Nobody stumbles over somebody who is on the way. */
  private makeWay(): void {
    this.leaveGround?.();
    this.leaveGround = undefined;
  }

  private block(): void {
    followEntity(this, false);
    this.leaveGround?.();
    // The camera looks through characters, which fade before it.
    this.leaveGround = this.client.ground.block({
      object: this.model()!,
      stopsFeet: true,
      stopsLooks: false,
    });
  }

  private stand(): void {
    const { character, client, dbObject } = this;
    if (!character) return;
    const { param, model } = dbObject;
    const body = typeof param?.model === 'string' && param.model ? param.model : model;
    // Without an address it is the platform's own figure.
    character.setAvatar(safeUrl(mediaAddress(client.room, body, 'models')));
    character.updatePosition(this.translation);
    character.doAnimation('stop', -pointOf(dbObject.rotation).z);
    this.yaw = character.figure.stance.yaw;
  }
}

defineItemKind('npc', (client, _models, record) => new Npc(client, record));
