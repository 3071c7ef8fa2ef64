export * from './actions-of-copy';
export * from './menus';
export * from './params';
export * from './reach';
export * from './resolve';
export * from './result-button';
export * from './types';
export * from './task-lists';
