export { siteRelative } from './addresses';
export type { Fields, Lost } from './forms';
export * from './people';
export * from './quests';
export { mediaPackOfToday, roomOfToday } from './rooms';
export { BEFORE_LISTS, thingOfToday, type OlderThing } from './things';
export * from './worlds';
