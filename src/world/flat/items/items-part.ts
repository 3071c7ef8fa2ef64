import { showWithinReach } from '../../items/within-reach';
import type { FlatPart } from '../room';
import { Invitation } from './invitation';
import { defineStreamed } from './streamed';
import { showFlatThings } from './things';

/** The things, balls and NPCs of a flat room. */
export const showThings: FlatPart = (client, stage) => {
  defineStreamed(client.engine);
  showFlatThings(client, stage);
  new Invitation(client, stage);
  stage.keep(showWithinReach(client));
};
