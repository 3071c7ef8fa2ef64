import { CapsuleGeometry, Mesh, MeshBasicMaterial } from 'three';
import type { ItemDocument } from '../../model/item';
import { pointOf } from '../../model/spacial';
import { Character3D } from '../characters/character-3d';
import { charactersOf } from '../characters/characters';
import { Label } from '../characters/labels/label';
import type { Client } from '../client/client';
import { turn, yawTo } from '../control/yaw';
import { ItemEntity } from '../items/item-entity';
import { defineItemKind } from '../items/kinds';

/** Nearer than this, in metres, an NPC looks at the user; further round than this, in radians, no neck turns. */
const NOTICES = 4.5;
const NECK = 1.1;
/** Milliseconds of a wave, and before whoever comes back gets another one. */
const WAVES = 2400;
const KNOWN = 60_000;

/** What the pointer hits: the crowd's bodies are drawn all at once and have no shape of their own. */
const touch = new CapsuleGeometry(0.3, 1.1).rotateX(Math.PI / 2).translate(0, 0, 0.85);
const unseen = new MeshBasicMaterial({ visible: false });

/** Somebody who belongs to the room. */
export class Npc extends ItemEntity {
  static override readonly classId: string = 'NPCContainer3D';
  private character: Character3D | undefined;
  private readonly label = new Label(false);
  private isNear = false;
  private wavedAt = -Infinity;

  constructor(
    private readonly client: Client,
    record: ItemDocument,
  ) {
    super();
    this.model(new Mesh(touch, unseen));
    this.updateItemFromDb(record);
    charactersOf(client).then(
      ({ crowd, labelled }) => {
        if (this.destroyed) return;
        const character = (this.character = new Character3D(crowd).mount(client.mainScene));
        const named = { label: this.label, figure: character.figure };
        labelled.add(named);
        this.keep(() => labelled.delete(named));
        this.stand();
      },
      () => undefined,
    );
  }

  override get isUseful(): boolean {
    return true;
  }

  override updateItemFromDb(record: ItemDocument): void {
    super.updateItemFromDb(record);
    const { npcId, nid, profile_picture } = record.param ?? {};
    this.label.call(this.name, typeof profile_picture === 'string' ? profile_picture : '');
    const id = npcId ?? nid;
    if (!this.triggers.onClick?.length && id)
      this.triggers.onClick = [{ kind: 'npcTalk', param: { npcId: id } }];
    const { x, y, z } = pointOf(record.position);
    this.translateTo(x, y, z);
    this.stand();
  }

  override update(_delta: number, time: number): void {
    const { character, client, translation } = this;
    if (!character) return;
    character.setVisibility(this.hidden || client.view.panelView);
    character.updatePosition(translation);
    const { stance } = character.figure;
    const { at } = client.pose;
    const near = Math.hypot(at.x - translation.x, at.y - translation.y) < NOTICES;
    const gaze = near ? turn(stance.yaw, yawTo(translation, at)) : 0;
    const goal = Math.abs(gaze) < NECK ? gaze : 0;
    stance.gaze += (goal - stance.gaze) * 0.08;
    // Nobody waves at somebody who can't see it yet.
    const meets = near && character.figure.isDrawn && character.figure.solidity === 1;
    if (meets && !this.isNear && time - this.wavedAt > KNOWN) this.wavedAt = time;
    this.isNear = meets;
    character.figure.acting.gesture('wave', time - this.wavedAt < WAVES);
  }

  override destroy(): void {
    super.destroy();
    this.character?.destroy();
  }

  private stand(): void {
    const { character, dbObject } = this;
    if (!character) return;
    character.setAvatar((dbObject.param?.model as string | undefined) || dbObject.model);
    character.updatePosition(this.translation);
    character.doAnimation('stop', -pointOf(dbObject.rotation).z);
  }
}

defineItemKind('npc', (client, _models, record) => new Npc(client, record));
