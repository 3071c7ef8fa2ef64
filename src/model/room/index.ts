export * from './grids';
export * from './media';
export * from './new-rooms';
export * from './pictures';
export * from './record';
export * from './space-grid';
export * from './spaces';
export * from './view';
