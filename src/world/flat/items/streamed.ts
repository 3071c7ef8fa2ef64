import { Entity, type Engine } from '../../../engine/core';
import type { Fighter, Skill } from '../../../game/combat';
import { streamedClasses, type BallCreateData, type NpcCreateData } from '../../../game/streamed-classes';

/** Milliseconds until a page asks the game server again for what hasn't come. */
const AGAIN = 3000;

/** What the game server moves in a flat room. It can't be seen: the thing that it stands for goes where it goes. */
abstract class Streamed extends Entity {
  /** The pose shown, such as "SE", "PSE" or "stop". */
  direction = '';
  hitPoints: number | undefined;
  staminaPoints = 0;

  constructor(
    id: string,
    readonly standsFor: string,
  ) {
    super(id);
  }

  streamSectionData(section: string, data: string): void {
    if (section === 'direction') this.direction = data;
    else if ((section === 'hitPoints' || section === 'staminaPoints') && data) this[section] = Number(data);
  }
}

export class StreamedNpc extends Streamed implements Fighter {
  static override readonly classId: string = streamedClasses.npc.classId;
  readonly streamSections = streamedClasses.npc.sections;
  readonly skills: readonly Skill[];
  readonly hostile: boolean;

  constructor([id, , , nid, , skills, , hostile]: NpcCreateData) {
    super(id, nid);
    this.skills = skills;
    this.hostile = hostile;
  }
}

export class StreamedBall extends Streamed {
  static override readonly classId: string = streamedClasses.ball.classId;
  readonly streamSections = streamedClasses.ball.sections;

  constructor([id, bid]: BallCreateData) {
    super(id, bid);
  }
}

export function defineStreamed(engine: Engine): void {
  for (const kind of [StreamedNpc, StreamedBall]) if (!engine.defines(kind.classId)) engine.define(kind);
}

/** Finds what the game server moves for a thing, and has the server asked for it while there is none. */
export class Lead {
  private found: Streamed | undefined;
  private askedAt = -Infinity;

  constructor(
    private readonly stage: { readonly foreground: Entity | null },
    private readonly kind: typeof StreamedNpc | typeof StreamedBall,
    private readonly ask: () => void,
  ) {}

  /** `connected` says whether there is a server to ask. */
  get(standsFor: string, connected: boolean, time: number): Streamed | undefined {
    if (this.found && !this.found.destroyed) return this.found;
    const isIt = (one: Entity): one is Streamed => one instanceof this.kind && one.standsFor === standsFor;
    this.found = this.stage.foreground?.children.find(isIt);
    if (!this.found && connected && time - this.askedAt > AGAIN) {
      this.askedAt = time;
      this.ask();
    }
    return this.found;
  }
}
