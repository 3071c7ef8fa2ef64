/*
 * Maps the document store to typed paths, so that callers name a place by a function and ids
 * instead of spelling its segments. The type argument tells the compiler what records lie there;
 * nothing in this table compares it with stored data. Names and ids alternate along a path, which
 * is why `collection` is given an odd number of segments and `document` an even one. The literals
 * are the names that data is filed under: a corrected spelling would point to another, separate
 * place.
 */
import type { EventOnAppBean } from '../model/agenda';
import type { CompanyDocument } from '../model/company';
import type { EventDocument } from '../model/event';
import type { ItemDocument } from '../model/item';
import type { CompanyLandingBean } from '../model/landing';
import type { MapPoint } from '../model/map-point';
import type { EventMember, Follow, GuestListEntry, Participants } from '../model/membership';
import type { NpcDialog } from '../model/npc';
import { DEFAULT_WORLD } from '../model/platform';
import type { PositionDocument } from '../model/position';
import type { QuestDocument, QuestRanking } from '../model/quests/records';
import type { RecipeDocument } from '../model/recipe';
import type { MediaPack, RoomRecord, TextureSheet } from '../model/room';
import type { RouletteOption, RoulettePlayer, RouletteResult } from '../model/roulette';
import type { RoomComment, RoomView, SocialEntry, UserRoomView } from '../model/social';
import type { UserSkills } from '../model/skills';
import type { TaskBoards, TaskCard } from '../model/tasks';
import type { UserRecord } from '../model/user';
import { collection, document } from './paths';

type Id = string | number;
/** Records whose fields only the backend or outside services fix. */
type Open = Record<string, unknown>;

/** Every collection of the document store. Each name is a function that gives the path. */
export const documents = {
  // Users and accounts
  users: () => collection<UserRecord>('users'),
  cards: () => collection<Open>('cards'),
  mailingList: () => collection<{ email: string; lastSend: number; name: string; sex: string }>('mailMkt'),
  unsubscribed: () => collection<{ email: string }>('remove-email'),
  contactMessages: () => collection<Open>('contact-message'),

  // Events and membership
  events: () => collection<EventDocument>('events'),
  // Two shapes are possible here: a reader has to tell an `EventMember` from a `UserRecord` before
  // using a field that only one of them has.
  eventMembers: (event: Id) => collection<EventMember | UserRecord>('loveOnEvent', event, 'users'),
  // Promoter and list share the last segment: promoter `ana` with list 3 gives `ana_3`. Swapping
  // the two arguments still compiles, but leads to another collection.
  guestList: (event: Id, promoter: Id, list: Id) =>
    collection<GuestListEntry>('userOnEvent', event, `${promoter}_${list}`),
  // Only `uid` is typed; other fields come out as `unknown` and must be narrowed before use.
  bills: (event: Id) => collection<Open & { uid: string }>('comandas', event, 'users'),
  eventDashboard: (event: Id) => document<Open>('eventDashboard', event),
  eventActivities: () => collection<Open>('eventActivities'),
  agenda: () => collection<EventOnAppBean>('eventOnApp'),
  outsideClicks: (event: Id) => collection<Open>('outsideLinkClicks', event, 'clicks'),
  userSkills: (event: Id) => collection<UserSkills>('userSkills', event, 'users'),
  recipes: (event: Id) => collection<RecipeDocument>('eventRecipes', event, 'recipes'),
  quizAnswers: (event: Id) => collection<Open>('user-answers', event, 'users'),
  // `seen` may be absent, so a test for `false` alone would miss records that never got the field.
  triggerRewards: (reward: Id) => collection<Open & { seen?: boolean }>('triggerRewards', reward, 'users'),

  // Rooms, items and containers
  rooms: () => collection<RoomRecord>('rooms'),
  roomItems: (room: Id) => collection<ItemDocument>('roomObjects', room, 'itens'),
  positions: (room: Id) => collection<PositionDocument>('userPosition', room, 'position'),
  conference: (room: Id) => document<Participants>('conferenceUsers', room),
  // Bags, containers, company stock, vendor stock and rooms share the `ItemDocument` type, so the
  // compiler can't notice when a thing is written to the wrong one of these places.
  bag: (uid: Id) => collection<ItemDocument>('user-container', uid, 'itens'),
  container: (id: Id) => collection<ItemDocument>('container', id, 'itens'),
  companyStock: (company: Id) => collection<ItemDocument>('company-container', company, 'itens'),
  companyDresses: (company: Id) => collection<ItemDocument>('company-dresses', company, 'itens'),
  /** How often somebody has worked at which things lately. */
  harvests: () => collection<Record<string, { since: number; count: number }>>('harvests'),
  dresses: () => collection<Open>('dresses'),
  vendorStock: (npc: Id) => collection<ItemDocument>('npcs', npc, 'container'),
  roomVideos: (room: Id) => collection<{ video: string; date: number }>('videorooms', room, 'videos'),
  // The category is itself the name of the collection, so each category of an event needs its own
  // read. A thumbnail is either a plain string or a `TextureSheet`, which readers must tell apart.
  textures: (event: Id, category: Id) =>
    collection<{ thumbnail: string | TextureSheet }>('textures', event, category),
  // One document per event, with a string under each key, rather than a collection to list.
  textureCategories: (event: Id) => document<Record<string, string>>('texture-categories', event),
  mapPoints: (event: Id) => collection<MapPoint>('maps', event, 'locations'),
  mediaPacks: () => collection<MediaPack>('user-packs'),
  recipeChangeRequests: () => collection<Open>('recipeChangeRequest'),
  mediaTasks: () => collection<Open>('roomIASnapshot'),
  socialEntries: () => collection<SocialEntry>('social-rooms'),
  // Filed by user and then by room, where `roomViews` files by room and then by user. The two are
  // separate paths with different record types, so writing to one path doesn't write to the other.
  userRoomViews: (uid: Id) => collection<UserRoomView>('userRoomView', uid, 'room'),
  roomViews: (room: Id) => collection<RoomView>('roomView', room, 'user'),
  roomComments: (room: Id) => collection<RoomComment>('roomComments', room, 'comments'),
  favouriteRooms: (uid: Id) => collection<RoomRecord>('userRoomList', uid, 'rooms'),

  // Quests
  quests: () => collection<QuestDocument>('writs'),
  companyQuests: (company: Id) => collection<QuestDocument>('company-writs', company, 'writs'),
  // Takes no id, because the default world is built into the path; the records have the same type
  // as company and user quests.
  worldQuests: () => collection<QuestDocument>('event-writs', DEFAULT_WORLD, 'writs'),
  userQuests: (uid: Id) => collection<QuestDocument>('user-writs', uid, 'writs'),
  // The first segment is the singular `company-writ`, a different place from the `company-writs`
  // of `companyQuests`.
  questRanking: (group: Id) => collection<QuestRanking>('company-writ', group, 'users'),
  questReports: () => collection<Open>('writReport'),
  journalQuests: () => collection<Open & { id: string }>('quests'),
  userJournal: (uid: Id) => collection<Open & { id: string; userId: string }>('user_quests', uid, 'quests'),

  // NPCs
  npcs: () => collection<NpcDialog>('npcs'),
  npcThreads: (npc: Id) => collection<{ threadId: string }>('npcs', npc, 'users'),
  companyNpcs: (company: Id) => collection<NpcDialog>('company-npcs', company, 'npcs'),
  npcRewards: (npc: Id) => collection<{ lastClick: number; oldClick: number }>('lastUse', npc, 'users'),

  // Contacts and agenda
  contacts: (uid: Id) => collection<UserRecord>('contactList', uid, 'contacts'),
  follows: (uid: Id) => collection<Follow>('userFollows', uid, 'contacts'),
  // `userFollowing` holds the followers, and `userFollows` those whom the user follows. The record
  // type is the same for both, so a mix-up would pass the compiler.
  followers: (uid: Id) => collection<Follow>('userFollowing', uid, 'contacts'),
  calendar: (uid: Id) => collection<EventOnAppBean>('userCalendar', uid, 'calendar'),

  // Companies
  companies: () => collection<CompanyDocument>('companies'),
  companyWorkers: (company: Id) => collection<UserRecord>('company-workers', company, 'workers'),
  companyLandings: () => collection<CompanyLandingBean>('company-landing'),
  companySites: (company: Id) => collection<CompanyLandingBean>('company-landing', company, 'websites'),
  /** How the cards of a task board look in rooms, by their labels. */
  companyBoards: () =>
    collection<{ cards?: Record<string, { thumbnail?: string; icon?: string }> }>('company-trello'),
  taskBoards: () => collection<TaskBoards>('task-boards'),
  // Cards lie below the document of `taskBoards` whose id is the company's.
  taskCards: (company: Id) => collection<TaskCard>('task-boards', company, 'cards'),

  // The party roulette
  roulettes: () => collection<{ options?: RouletteOption[] }>('roleta'),
  roulettePlayers: (wheel: Id) => collection<RoulettePlayer>('roleta', wheel, 'jogadores'),
  // The document's id is fixed as `result`, so a wheel has room for one result at this path, and a
  // new one written there takes the place of the last.
  rouletteResult: (wheel: Id) => document<RouletteResult>('roleta', wheel, 'resultado', 'result'),
} as const;
