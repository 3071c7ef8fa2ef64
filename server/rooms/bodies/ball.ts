import type { Pace } from '../../../src/engine/core/network/streamed';
import { Path } from '../../../src/engine/core/path';
import { KICK_PAUSE, KICK_SPEED, pushedOff } from '../../../src/game/ball';
import type { Place } from '../../../src/game/records';
import { streamedClasses, type BallCreateData } from '../../../src/game/streamed-classes';
import type { Ground } from '../ground';
import { StreamedBody } from './streamed-body';

/** Messages may arrive so much closer together than they were sent, in milliseconds. */
const JITTER = 250;

/** Lies still until somebody kicks it. */
export class BallBody extends StreamedBody {
  private readonly path: Path;
  private kick: Place | undefined;
  private readonly kickedAt = new Map<string, number>();
  private lies: Place | undefined;

  constructor(
    ground: Ground,
    readonly bid: string,
    private readonly texture: string,
  ) {
    super(ground, streamedClasses.ball);
    this.path = this.addComponent(Path, ground, ground.finder);
    this.path.speed = KICK_SPEED;
  }

  /** Rolls to that tile with the next step, unless the same user has only just kicked it. */
  roll(to: Place, uid: string, now: number): void {
    if (now - (this.kickedAt.get(uid) ?? -Infinity) < KICK_PAUSE - JITTER) return;
    this.kickedAt.set(uid, now);
    this.kick = to;
  }

  override update(): void {
    if (this.kick && this.ground.maySearch) {
      this.path.clear().add(Math.trunc(this.kick.x), Math.trunc(this.kick.y));
      this.path.start();
      this.kick = undefined;
    }
    const tile = this.ground.tileOf(this.translation);
    if (tile.x !== this.lies?.x || tile.y !== this.lies.y) this.comeTo(tile);
  }

  /** It bounces off walls beside the tiles it comes to, but lies still beside them otherwise. */
  private comeTo(tile: Place): void {
    const pushed = this.lies && pushedOff(tile.x, tile.y, this.ground.blocked);
    this.lies = pushed ?? tile;
    if (!pushed) return;
    this.path.clear();
    this.translateToTile(pushed.x, pushed.y);
  }

  get pace(): Pace {
    return this.path.pace;
  }

  streamCreateData(): BallCreateData {
    return [this.id, this.bid, this.texture];
  }

  streamSectionData(section: string): string {
    return section === 'direction' ? (this.path.direction ?? '') : '';
  }
}
