import { pointOf } from '../../model/spacial';
import { defineAction } from '../actions/registry';
import { Carried } from './carried';

// Everybody sees things go back to where they belong. What others carry at the moment stays with them.
defineAction('moveback', ({ itens }, { client }) => {
  for (const id of itens) {
    const thing = client.things.find(id);
    const { home } = thing?.dbObject ?? {};
    if (!thing || !home || client.hands.others?.has(id)) continue;
    const { x, y, z } = pointOf(home.position);
    const { x: rx, y: ry, z: rz } = pointOf(home.rotation);
    const carried = new Carried(client, thing, () => undefined);
    carried.moveTo({ x, y, z, rx, ry, rz });
    carried.keep();
  }
});
