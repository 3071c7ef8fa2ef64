export * from './documents';
export * from './door';
export * from './files';
export * from './functions';
export { besides, restOf } from './halves';
export { asStored, changesAsStored, ofToday, renewed, valueOfToday } from './of-today';
export * from './paths';
export * from './realtime';
