/*
 * Ties messages about carried things to the user's hands, and sets up carrying for a room between
 * entering and leaving it. Messages are taken apart from that, so one may come while nobody else's
 * hands are tracked or the thing isn't in motion here; it is dropped then.
 */
import { orderOf } from '../actions/quest-order';
import type { WorldPart } from '../client/part';
import { showHands } from './bar';
import './ladder';
import './movable';
import './move-back';
import { OthersHands } from './others';
import { takeUp } from './take-up';
import { useTools } from './tool';
import './wear';
import '../cloth/actions';

/** What people have in their hands and on their bodies. */
export const carryPart: WorldPart = {
  name: 'carry',
  install({ inbox }) {
    inbox.take('jobTriggers', ({ hands }, { params: { job } }) => (hands.order = orderOf(job)));
    inbox.take('thingHeld', ({ hands }, { objectId, held }) => hands.others?.take(objectId, held));
    // With `true` the end of the carrying is told to the others as taken, and nothing is stored
    // from here.
    inbox.take('putDownElsewhere', ({ hands }, { objectId }) => hands.moving.get(objectId)?.(true));
  },
  enter(client) {
    const { engine, hands } = client;
    const others = new OthersHands(client);
    hands.others = others;
    const ends = [showHands(client), ...(client.flat ? [] : [useTools(client), takeUp(client)])];
    // Others' hands count in seconds: a step of 16 arrives as 0.016.
    const stepped = engine.on('stepped', (delta) => others.step(delta / 1000));
    return () => {
      hands.letGo();
      engine.off(stepped);
      others.clear();
      hands.others = undefined;
      for (const end of ends) end();
    };
  },
};
