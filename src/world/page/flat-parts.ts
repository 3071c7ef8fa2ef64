import { streamedPerson } from '../characters/streamed-person';
import type { WorldPart } from '../client/part';
import { controlPart } from '../control/control-part';
import { onlyFlatPart } from '../entry/only-flat';
import { flatPart } from '../flat/flat-part';
import { serverPart } from '../server/server-part';
import { loaderPart } from './loader';

/** Others as the game server shows them. Pages for all rooms have that with their characters. */
const othersPart: WorldPart = {
  name: 'others',
  install: (client) => client.engine.define(streamedPerson(client)),
};

/** What pages have that show rooms of tiles only. */
export const flatParts: readonly WorldPart[] = [
  loaderPart,
  flatPart,
  controlPart,
  othersPart,
  serverPart,
  onlyFlatPart,
];
