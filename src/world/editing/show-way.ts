import { readParam, type ActionParam } from '../../model/actions';
import { courseOf } from '../actions/moves/walk-animation';
import { pose } from '../actions/moves/pose';
import { doAction, runOf } from '../actions/trigger';
import type { Client } from '../client/client';
import type { End } from '../client/part';

/** Milliseconds at the end of the way, to see where that is. */
const REST = 700;

/**
 * Lets whoever edits a thing see the way that they have made for it, once. Then it stands where it belongs. Without a way
 * it shows what its model does by itself.
 */
export function showWays(client: Client): End {
  const { engine, inbox, things } = client;
  let stop = () => {};
  const end = inbox.take('updateItemAnimation', (_, { params }) => {
    stop();
    const thing = things.find(String(params['objectId'] ?? ''));
    const way = readParam('walkAnimation', params as ActionParam);
    if (!thing) return;
    if (!way.keyFrames.length) {
      const action = { kind: 'animation', param: params as ActionParam };
      return doAction(runOf(client, thing, 'onClick', action, { told: 'now' }));
    }
    const course = courseOf(client, thing, way);
    let time = 0;
    const stepped = engine.on('stepped', (delta) => {
      time += delta;
      if (thing.destroyed) return stop();
      pose(client, thing, course.at(time / 1000));
      if (time > course.seconds * 1000 + REST) stop();
    });
    stop = () => {
      stop = () => {};
      engine.off(stepped);
      if (!thing.destroyed) thing.updateItemFromDb(thing.dbObject);
    };
  });
  return () => {
    end();
    stop();
  };
}
