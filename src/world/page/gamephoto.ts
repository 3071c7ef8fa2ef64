import { controlPart } from '../control/part';
import { roomPart } from '../rooms/part';
import { bootWorld } from './boot';
import { loaderPart } from './loader';

void bootWorld([loaderPart, roomPart, controlPart]);
