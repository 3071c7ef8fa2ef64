import { folders, realtimePaths } from '../../src/catalogue';
import { DEFAULT_WORLD } from '../../src/model/platform';
import { clock } from './clock';
import type { Fields, Json } from '../contracts';
import { documentRules } from '../rules/documents';

/** What the names in a place's pattern stand for where Vera has something. */
const known: { [name: string]: string } = {
  ...{ event: DEFAULT_WORLD, room: 'veraroom', company: 'praca', npc: 'nilo', category: 'floor' },
  ...{ list: 'vera_1', wheel: 'horizonte', group: 'boas-vindas', uid: 'vera', owner: 'vera' },
};

/** Where she has something in the realtime store. What stands at `letIn` and `attendance` is the server's word. */
const values = {
  userNotifications: ['vera'],
  roomNotifications: ['veraroom'],
  eventNotifications: [DEFAULT_WORLD],
  roomChat: ['veraroom'],
  userChat: ['vera_amara'],
  readChats: ['vera'],
  proximityChat: ['veraroom'],
  eventQuestions: ['veraday'],
  eventEmojis: ['veraday'],
  gallery: ['vera'],
  photoWall: ['veraday'],
  roomLog: ['veraroom'],
  dailyPresence: ['veraroom'],
  roomReport: ['veraroom'],
  eventReport: [DEFAULT_WORLD, 'veraroom', '20270105'],
  tokenMetadata: ['vera1'],
  attendance: [],
  letIn: [],
  inHand: [],
  leftInHand: [],
  acted: [],
  participants: ['veraroom'],
  negotiations: ['veraroom', 'vera'],
} satisfies Record<keyof typeof realtimePaths, string[]>;

const files = {
  profile: ['vera'],
  avatar: ['vera'],
  chatFiles: ['vera'],
  voiceMessages: ['vera'],
  gallery: ['vera'],
  arriving: ['vera'],
  paintedItem: ['vera', 'vera1'],
  objectImages: [DEFAULT_WORLD, 'floor'],
  terrainImages: [DEFAULT_WORLD],
  roomTextures: [DEFAULT_WORLD, 'veraroom'],
  npcSheets: [DEFAULT_WORLD, 'nilo'],
  panoramas: [DEFAULT_WORLD, 'veraroom'],
  scenes: [DEFAULT_WORLD, 'veraroom'],
  recolouredItems: ['veraroom'],
  roomMedia: ['veraroom'],
  companyBackgrounds: ['praca'],
} satisfies Record<keyof typeof folders, string[]>;

type Place = (...ids: string[]) => string | { path: string };

const placesOf = (ids: Record<string, string[]>, makers: object) =>
  Object.entries(ids).flatMap(([name, some]) => {
    const place = some.length ? (makers as Record<string, Place>)[name]!(...some) : [];
    return typeof place === 'object' && 'path' in place ? place.path : place;
  });

let marks = 0;
/** A word that is nowhere else. */
const mark = () => `MARK${++marks}z`;
export const marksIn = (text: string): string[] => [...new Set(text.match(/MARK\w+?z/g))];

const words = () => ({
  ...{ text: mark(), name: mark(), email: `${mark()}@x.example`, phone: mark() },
  ...{ comment: mark(), description: mark() },
});

/** A record of Vera's in each place of the documents' rules. */
export const plantedDocuments = (): [path: string, fields: Fields][] =>
  Object.keys(documentRules.families).map((pattern) => [
    pattern.replace(/\{(\w+)\}/g, (_, name: string) => known[name] ?? 'vera1'),
    { id: 'vera1', uid: 'vera', objectId: 'vera1', owner: 'vera', user: { uid: 'vera' }, ...words() },
  ]);

/** Under this name lies what she has left in a list. */
export const FIRST = '-V1';

/** Two of the locked room talk apart. */
const APART = realtimePaths.roomChat('veraroom-1').path;

/** A list of hers at each path of the realtime store. */
export const plantedValues = (): [path: string, value: Json][] =>
  [...placesOf(values, realtimePaths), APART].map((path) => {
    const user = { _id: 'vera', name: 'vera' };
    const entry = { _id: 'vera', uid: 'vera', senderUid: 'vera', kind: 'text', user, ...words() };
    // Names are secrets there: of those who came.
    const logged = { [mark()]: { [FIRST]: { logoff: clock.now, duration: 90 } } };
    return [path, path.startsWith('roomLog/') ? logged : { [FIRST]: entry }];
  });

/** A picture of hers in each folder. */
export const plantedFiles = (): string[] => placesOf(files, folders).map((folder) => `${folder}/face.png`);
