export { siteRelative } from './addresses';
export { formsOfId, type Fields, type Lost } from './forms';
export * from './people';
export * from './quests';
export { mediaPackOfToday, roomOfToday } from './rooms';
export { BEFORE_LISTS, thingOfToday, type OlderThing } from './things';
export * from './worlds';
