export { siteRelative } from './addresses';
export { asStored, renewed } from './as-stored';
export { formsOfId, type Fields, type Lost } from './forms';
export * from './feeds';
export * from './people';
export * from './quests';
export { mediaPackOfToday, roomOfToday } from './rooms';
export { thingOfToday, type OlderThing } from './things';
export * from './worlds';
