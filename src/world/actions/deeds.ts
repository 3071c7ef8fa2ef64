import type { ToWorldMessage } from '../../bridge/messages';
import { sharedAction } from '../../model/actions/shared';
import type { TriggerName } from '../../model/actions';
import type { Client } from '../client/client';
import { doAction, runOf } from './trigger';

type Deed = Omit<Extract<ToWorldMessage, { kind: 'thingActed' }>, 'kind'>;

/** What others have had things do to the room, now and before one came. */
export class Deeds {
  /** Told before the room stood. */
  private waiting: Deed[] = [];
  private standsIn?: string;

  constructor(private readonly client: Client) {}

  hear(deed: Deed): void {
    if (this.standsIn === deed.room) this.show(deed);
    else this.waiting.push({ ...deed, past: true });
  }

  /** The room stands: it becomes what others have made of it. */
  catchUp(): void {
    this.standsIn = this.client.room.id;
    for (const deed of this.waiting.splice(0)) this.show(deed);
  }

  private show({ room, objectId, way, times, past }: Deed): void {
    const { client } = this;
    const target = client.things.find(objectId);
    const action = sharedAction(target?.triggers, way);
    if (!target || !action || client.room.id !== room) return;
    const trigger = way.split('-').at(-2) as TriggerName;
    const run = runOf(client, target, trigger, action, { told: past || times > 1 ? 'past' : 'now' });
    // There and back any number of times is the same as once.
    for (let time = 0; time < Math.min(times, 2 + (times % 2)); time++) doAction(run);
  }
}
