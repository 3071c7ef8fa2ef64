export * from './conversation';
export * from './manners';
export * from './settled';
export * from './talk';
export * from '../texts/wording';
