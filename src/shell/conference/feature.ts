import type { Feature } from '../host/feature';

/** Meetings, the map, and events with their talks: screens of their own, to which worlds lead. */
export const conference: Feature = {
  tool: {
    icon: 'calendar',
    text: 'BAR_PROGRAMME',
    isFar: true,
    offeredTo: ({ state }) => Boolean(state.room?.company),
    use: async (host) => (await import('./programme')).gotoProgramme(host),
  },
};
