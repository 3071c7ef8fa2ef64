/*
 * Declares the tools that lead out of a room or change how it is shown, and decides from the
 * room's record which of them to offer. The code behind a tool is imported when it is used, so a
 * room whose tools stay untouched doesn't load it.
 */
import type { RoomRecord } from '../../model/room';
import type { Feature } from '../host/feature';

/** Drawn on tiles, and built as a scene or taken in pictures too. */
const hasBothForms = (room: RoomRecord | undefined): boolean =>
  Boolean(room?.background2d?.length && (room.background3d?.length || room.backgroundPhoto?.length));

/** Ways out of a room that no door in it shows. */
export const ways: Feature = {
  tool: [
    {
      icon: 'search',
      text: 'BAR_STREET',
      offeredTo: ({ state }) => Boolean(state.room?.backgroundMap),
      use: async (host) => (await import('./street-search')).doSearch(host),
    },
    {
      icon: 'door',
      text: 'BAR_RECEPTION',
      isFar: true,
      // A room that is its own reception gets no tool, as it would lead back to itself.
      offeredTo: ({ state }) => Boolean(state.room?.reception) && state.room?.reception !== state.room?.id,
      use: async (host) => (await import('./ways')).gotoReception(host),
    },
    {
      icon: 'map',
      text: 'BAR_MAP',
      isFar: true,
      offeredTo: ({ state }) => Boolean(state.room?.map),
      use: async (host) => (await import('./ways')).gotoMap(host),
    },
    {
      icon: 'see',
      text: 'BAR_AROUND',
      hiddenBy: 'noStream',
      isFar: true,
      offeredTo: ({ state }) => Boolean(state.room?.map),
      use: async (host) => (await import('./ways')).streamToggle(host),
    },
    {
      icon: 'layers',
      text: 'BAR_FLAT',
      isFar: true,
      // This condition and that of `BAR_DEEP` differ in `webGl` alone, so at most one of the two
      // is offered. A room with just tiles gets neither.
      offeredTo: ({ state }) => state.webGl && hasBothForms(state.room),
      use: async (host) => (await import('./ways')).gameToggle(host, true),
    },
    {
      icon: 'cube',
      text: 'BAR_DEEP',
      isFar: true,
      offeredTo: ({ state }) => !state.webGl && hasBothForms(state.room),
      use: async (host) => (await import('./ways')).gameToggle(host, false),
    },
    {
      icon: 'clothes',
      text: 'BAR_FIGURE',
      hiddenBy: 'noAvatar',
      isFar: true,
      // No `offeredTo` here: this tool doesn't depend on the room's record.
      use: async (host) => (await import('./ways')).gotoFashion(host),
    },
  ],
};
