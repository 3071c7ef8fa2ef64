export * from './conversation';
export * from './manners';
export * from './talk';
export * from '../texts/wording';
