import { canvas } from './canvas';
import { everyKey } from '../keys/tables';
import { keysPart } from '../keys/keys-part';
import { talkPart } from '../talk/talk-part';
import { bootWorld } from './boot';
import { worldParts } from './parts';

/** The page that the shell opens for all rooms. */
void bootWorld({ parts: [...worldParts, keysPart(everyKey), talkPart], look: { canvas } });
