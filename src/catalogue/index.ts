export * from './documents';
export * from './door';
export * from './files';
export * from './functions';
export { besides, restOf } from './halves';
export { ofToday } from './of-today';
export * from './paths';
export * from './realtime';
