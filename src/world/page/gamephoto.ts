import { charactersPart } from '../characters/part';
import { controlPart } from '../control/part';
import { roomPart } from '../rooms/part';
import { talkPart } from '../talk/part';
import { bootWorld } from './boot';
import { loaderPart } from './loader';

void bootWorld([loaderPart, roomPart, controlPart, charactersPart, talkPart]);
