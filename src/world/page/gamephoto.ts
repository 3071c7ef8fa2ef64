import { charactersPart } from '../characters/part';
import { companyPart } from '../company/part';
import { controlPart } from '../control/part';
import { unseenPart } from '../entry/unseen';
import { flatPart } from '../flat/part';
import { itemsPart } from '../items/part';
import { keysPart } from '../keys/part';
import { roomPart } from '../rooms/part';
import { serverPart } from '../server/part';
import { shellPart } from '../shell/part';
import { spacesPart } from '../spaces/part';
import { talkPart } from '../talk/part';
import { bootWorld } from './boot';
import { loaderPart } from './loader';

void bootWorld([
  loaderPart,
  roomPart,
  flatPart,
  controlPart,
  charactersPart,
  itemsPart,
  keysPart,
  talkPart,
  serverPart,
  shellPart,
  spacesPart,
  companyPart,
  unseenPart,
]);
