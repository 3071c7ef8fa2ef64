import { guest } from './world';

/**
 * Who may store a file there, in place of the one that is there. `alone`: whom the hosted store's rules let do it, where
 * the server has to do the rest.
 */
export type FileWrite = [path: string, may: string[], mayNot: string[], alone?: string[]];

export const fileWrites: FileWrite[] = [
  ['userprofile/ana/film.mp4', ['ana'], ['rita', 'helena', '']],
  [`userprofile/${guest}/photo.png`, [guest], ['ana']],
  ['events/7/rooms/1/media/new.mp4', ['ana', 'eva'], [guest, '']],
  ['events/7/rooms/1/media/film.mp4', ['kai', 'rita', 'eva'], ['ana'], ['kai', 'eva']],
  ['events/7/rooms/npcs/face.png', ['kai', 'eva'], ['ana', 'ben']],
  ['events/7/banner.png', ['kai', 'eva', 'helena'], ['rita', 'ana']],
  ['companies/ACME/logo.png', ['carla', 'helena'], ['walter', 'ana', '']],
  ['avatars/h0.png', [], ['helena', 'ana', '']],
];

export const fileReads: [path: string, may: string[], mayNot: string[]][] = [
  ['events/7/banner.png', ['ana', guest], ['']],
  ['userprofile/ana/photos/1.png', ['ana', 'rita', guest], ['']],
  // Letters are read by their whole address alone.
  ['userprofile/ana/chatFiles/1.png', ['ana'], ['rita', '']],
];

/** Folders, of which somebody asks what is in them. */
export const fileLists: typeof fileReads = [
  ['events/7/rooms/', ['ana', guest], ['']],
  ['userprofile/ana/photos/', ['ana'], ['rita', '']],
  ['userprofile/', [], ['ana', 'helena']],
];
