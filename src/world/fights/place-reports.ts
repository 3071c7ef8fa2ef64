import { GROUND_REACH } from '../../game/ground';
import type { Client } from '../client/client';

/** Milliseconds between two reports. */
const EVERY = 150;

/** Where people fight the game server has to know where they stand. Elsewhere nobody tells it. */
export class PlaceReports {
  private sent = '';
  private sentAt = -Infinity;

  constructor(private readonly client: Client) {}

  step(time: number): void {
    const { game, pose, visit } = this.client;
    // A server that comes back has forgotten everything.
    if (!game?.connected) this.sent = '';
    if (!game?.connected || !visit.placed || time - this.sentAt < EVERY) return;
    const [x, y] = [round(pose.at.x), round(pose.at.y)];
    const place = `${x} ${y}`;
    if (place === this.sent || Math.max(Math.abs(x), Math.abs(y)) > GROUND_REACH) return;
    this.sent = place;
    this.sentAt = time;
    game.send('updateUserStatus', { location: { x, y } });
  }
}

const round = (metres: number) => Math.round(metres * 100) / 100;
