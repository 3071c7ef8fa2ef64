import type { FlatPart } from '../room';
import { Pointing } from './pointing';
import { defineStreamed } from './streamed';
import { FlatThings } from './things';

/** The things, balls and NPCs of a flat room. */
export const showThings: FlatPart = (client, stage, room) => {
  defineStreamed(client.engine);
  new Pointing(client, stage, new FlatThings(client, stage, room));
};
