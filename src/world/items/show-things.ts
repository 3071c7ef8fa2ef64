import { Nearby } from '../actions';
import type { Client } from '../client/client';
import type { End } from '../client/part';
import type { ThingView } from '../client/things';

/** Shows the room's things, and lets them do what they do for those who are near. */
export function showThings(client: Client, view: ThingView): End {
  const nearby = new Nearby(client);
  const end = client.things.show({
    ...view,
    settle(thing) {
      view.settle?.(thing);
      nearby.watch(thing);
    },
    forget(thing) {
      nearby.forget(thing);
      view.forget?.(thing);
    },
  });
  return () => {
    end();
    nearby.end();
  };
}
