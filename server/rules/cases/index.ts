export { mayRead } from './asking';
export { differencesBesideDoor, type BesideDoor } from './beside-door';
export { differences, type Played } from './differences';
export { hidden, reads, steps, tooHeavy, writes, type StepCase } from './documents';
export { fileLists, fileReads, fileWrites } from './files';
export { realtimeMerges, realtimeReads, realtimeTooHeavy, realtimeWrites } from './realtime';
export { callerOf, documentsThere, filesThere, realtimeThere, valueThere } from './world';
