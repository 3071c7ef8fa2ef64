export * from './menus';
export * from './params';
export * from './resolve';
export * from './types';
