import type { Feature } from '../host/feature';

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
      offeredTo: ({ state }) => Boolean(state.room?.reception) && state.room?.reception !== state.room?.id,
      use: async (host) => (await import('./ways')).gotoReception(host),
    },
    {
      icon: 'clothes',
      text: 'BAR_FIGURE',
      hiddenBy: 'noAvatar',
      isFar: true,
      use: async (host) => (await import('./ways')).gotoFashion(host),
    },
  ],
};
