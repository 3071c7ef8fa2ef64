import { gridOf, gridSpaces } from '../../model/room';
import type { WorldPart } from '../client/part';
import { companyPart } from '../company/company-part';
import { keysPart } from '../keys/keys-part';
import { debugKey, paceKeys, zoomKeys } from '../keys/tables';
import { shellPart } from '../shell/shell-part';
import { stepsPart } from '../sounds/steps';
import { talkPart } from '../talk/talk-part';
import { bootWorld } from './boot';
import { flatParts } from './flat-parts';

/** The room's spaces are the cells of its grid, whatever else is stored: each has a conversation of its own. */
const gridPart: WorldPart = {
  name: 'grid',
  views: ['flat'],
  enter(_client, room) {
    room.spaces = gridSpaces(gridOf(room));
  },
};

/** Here people are small, and the room is what one looks at. */
const NEAREST = 0.9;
const distancePart: WorldPart = {
  name: 'distance',
  install: ({ view }) => void (view.globalZoom = view.nearest = NEAREST),
};

/** The page that shows rooms of tiles only. */
void bootWorld({
  parts: [
    gridPart,
    distancePart,
    ...flatParts,
    shellPart,
    stepsPart,
    companyPart,
    talkPart,
    keysPart(zoomKeys, debugKey, paceKeys),
  ],
});
