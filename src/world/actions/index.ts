import './in-page';
import './to-shell';

export { seatOf } from './seat';
export { doTrigger } from './trigger';
export type { Triggerable } from './registry';
