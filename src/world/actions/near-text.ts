import type { Entity } from '../../engine/core';
import { defineNear } from './registry';
import { hang, readOut } from './hang';
import { textPanel } from './text-panel';

/** What is written over things now. */
const written = new WeakMap<Entity, string>();

/** One reads a thing's name over it: nobody needs it beside the pointer as well. */
export const showsName = (thing: Entity & { name: string }): boolean => written.get(thing) === thing.name;

// A panel over the thing for those who come near.
defineNear('text', (param, client, target) => {
  let takeDown = () => {};
  return {
    enter() {
      takeDown = hang(textPanel(client, target, param), target);
      readOut(client, target, param.text);
      written.set(target, param.text);
    },
    leave() {
      takeDown();
      written.delete(target);
    },
  };
});
