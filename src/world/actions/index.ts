import './container';
import './in-page';
import './near-particles';
import './near-talk';
import './near-conversation';
import './near-text';
import './npc-talk';
import './over';
import './to-shell';

export { Nearby } from './nearby';
export { seatOf } from './seat';
export { doTrigger } from './trigger';
export type { Triggerable } from './registry';
