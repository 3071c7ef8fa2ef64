import { actionsPart } from '../actions/actions-part';
import { arPart } from '../ar/ar-part';
import { carryPart } from '../carry/carry-part';
import { charactersPart } from '../characters/characters-part';
import type { WorldPart } from '../client/part';
import { companyPart } from '../company/company-part';
import { controlPart } from '../control/control-part';
import { placingPart } from '../editing/placing-part';
import { thingEditingPart } from '../editing/thing-editing-part';
import { undoPart } from '../editing/undo-part';
import { fightsPart } from '../fights/fights-part';
import { flatPart } from '../flat/flat-part';
import { stillPart } from '../items/still-things';
import { itemsPart } from '../items/items-part';
import { pastimesPart } from '../items/pastimes';
import { paintingPart } from '../painting/painting-part';
import { panoramasPart } from '../panoramas/panoramas-part';
import { roomPart } from '../rooms/room-part';
import { serverPart } from '../server/server-part';
import { shellPart } from '../shell/shell-part';
import { stepsPart } from '../sounds/steps';
import { spacesPart } from '../spaces/spaces-part';
import { xrPart } from '../xr/xr-part';
import { loaderPart } from './loader';

/** What every page for all kinds of rooms has. A page adds its keys, and what it alone has. */
export const worldParts: readonly WorldPart[] = [
  loaderPart,
  roomPart,
  flatPart,
  paintingPart,
  panoramasPart,
  controlPart,
  charactersPart,
  itemsPart,
  pastimesPart,
  thingEditingPart,
  placingPart,
  undoPart,
  carryPart,
  stillPart,
  actionsPart,
  serverPart,
  fightsPart,
  shellPart,
  spacesPart,
  companyPart,
  stepsPart,
  xrPart,
  arPart,
];
