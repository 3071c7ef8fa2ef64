/*
 * Owns the figures of a room's users and runs what concerns them together. Meeting somebody makes
 * a container, each step moves all of them, and drawing hands them with the room's NPCs to the
 * names. The user id is the key throughout, and a container lives from meet to part.
 */
import { pointOnPlane } from '../../../engine/render/quads/cover';
import { placeOnScreen, vector } from '../../../engine/core';
import { isGuest } from '../../../model/ids';
import { ask } from '../../client/ask';
import type { Client } from '../../client/client';
import type { Person } from '../../client/people';
import { NPCContainer2D } from '../npcs/npc-2d';
import type { FlatStage } from '../stage';
import { CharacterContainer2D } from './container-2d';
import { Names, type Named } from './names';
import { ThroughCover } from './through-cover';

/** Presence mostly brings the records of those whom the game server shows. After so long they are asked for. */
const RECORD_WITHIN = 1200;

/** Everybody's figures in a room of tiles, by user id. */
export class FlatPeople {
  readonly containers = new Map<string, CharacterContainer2D>();
  private readonly names: Names;
  private readonly throughCover: ThroughCover;

  constructor(
    private readonly client: Client,
    private readonly stage: FlatStage,
  ) {
    this.names = new Names(client, stage);
    this.throughCover = new ThroughCover(client, stage);
  }

  /**
   * A second call for the same user changes nothing. The timer isn't stopped when the user leaves,
   * so readRecord checks for that itself.
   */
  meet(person: Person): void {
    if (this.containers.has(person.uid)) return;
    this.containers.set(person.uid, new CharacterContainer2D(this.client, this.stage, person));
    if (!person.record.avatar && !isGuest(person.uid))
      window.setTimeout(() => void this.readRecord(person), RECORD_WITHIN);
  }

  part(uid: string): void {
    this.containers.get(uid)?.destroy();
    this.containers.delete(uid);
  }

  /**
   * Containers go first: the figure shown through cover copies the place and pose that the own one
   * has after this step.
   */
  step(seconds: number): void {
    for (const container of this.containers.values()) container.step(seconds);
    this.throughCover.step(this.containers.get(this.client.uid), seconds);
  }

  /** Whoever is pointed at shows their name first of all. */
  point(person: CharacterContainer2D | undefined): void {
    this.names.pointed = person;
  }

  draw(): void {
    this.names.draw(this.named());
  }

  /** Users, and the characters of the room. */
  private *named(): Iterable<Named> {
    yield* this.containers.values();
    for (const thing of this.client.things.all) if (thing instanceof NPCContainer2D) yield thing;
  }

  /** The foremost of the others under the pointer. */
  underPointer(): CharacterContainer2D | undefined {
    // The pointer is brought into the plane in which placeOnScreen gives the soles, so their
    // difference is what covers expects.
    const { clipX, clipY } = this.client.engine.input.pointer;
    const pointer = pointOnPlane(this.stage.view, false, clipX, clipY, vector());
    const found = [...this.containers.values()].filter((one) => {
      const soles = placeOnScreen(one.character, vector());
      return !one.hidden && !one.isSelf && one.character.covers(pointer.x - soles.x, pointer.y - soles.y);
    });
    // Larger is nearer to the viewer. In isometric rooms (3, 4) gives 7 and stands before (5, 1)
    // with 6; otherwise y alone decides.
    const front = ({ translation: { x, y } }: CharacterContainer2D) => (this.stage.isometric ? x + y : y);
    return found.sort((a, b) => front(b) - front(a))[0];
  }

  private async readRecord({ uid, record }: Person): Promise<void> {
    const { people } = this.client;
    // While the timer ran, the avatar may have come by itself or the user may have left.
    if (people.find(uid)?.record.avatar || !this.containers.has(uid)) return;
    // A request that fails gives undefined, which the next check drops.
    const read = await ask(this.client, 'getUser', { uid }).catch(() => undefined);
    // Looked up again, as the user may have gone during the request. Fields already in the record
    // win over those read.
    if (read?.uid === uid && people.find(uid)) people.meet({ ...read, ...record });
  }
}
