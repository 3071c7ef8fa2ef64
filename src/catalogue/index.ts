export * from './documents';
export * from './files';
export * from './functions';
export { ofToday } from './of-today';
export * from './paths';
export * from './realtime';
