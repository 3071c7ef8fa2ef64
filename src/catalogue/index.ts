export * from './documents';
export * from './files';
export * from './functions';
export * from './paths';
export * from './realtime';
