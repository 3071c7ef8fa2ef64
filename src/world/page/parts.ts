import { actionsPart } from '../actions/part';
import { arPart } from '../ar/part';
import { carryPart } from '../carry/part';
import { charactersPart } from '../characters/part';
import type { WorldPart } from '../client/part';
import { companyPart } from '../company/part';
import { controlPart } from '../control/part';
import { thingEditingPart } from '../editing/part';
import { flatPart } from '../flat/part';
import { copiesPart } from '../items/copies';
import { itemsPart } from '../items/part';
import { panoramasPart } from '../panoramas/part';
import { roomPart } from '../rooms/part';
import { serverPart } from '../server/part';
import { shellPart } from '../shell/part';
import { stepsPart } from '../sounds/steps';
import { spacesPart } from '../spaces/part';
import { xrPart } from '../xr/part';
import { loaderPart } from './loader';

/** What every page for all kinds of rooms has. A page adds its keys, and what it alone has. */
export const worldParts: readonly WorldPart[] = [
  loaderPart,
  roomPart,
  flatPart,
  panoramasPart,
  controlPart,
  charactersPart,
  itemsPart,
  thingEditingPart,
  carryPart,
  copiesPart,
  actionsPart,
  serverPart,
  shellPart,
  spacesPart,
  companyPart,
  stepsPart,
  xrPart,
  arPart,
];
