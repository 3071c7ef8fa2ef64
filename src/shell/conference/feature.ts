import type { Feature } from '../host/feature';
import type { Nothing } from '../kit/openers/screens';

declare module '../kit/openers/screens' {
  interface Screens {
    deskShopModal: Nothing;
  }
}

/** Where people sit together over something. */
const DESKS = ['map', 'meeting', 'speakerroom'];

/** Meetings, the map, and events with their talks: screens of their own, to which worlds lead. */
export const conference: Feature = {
  dialogs: [
    {
      modals: ['deskShopModal'],
      load: async () => (await import('./shop/desk-shop.component')).DeskShopComponent,
    },
  ],
  tool: [
    {
      icon: 'calendar',
      text: 'BAR_PROGRAMME',
      isFar: true,
      anywhere: true,
      offeredTo: ({ state }) => Boolean(state.room?.company) && state.page !== 'dashboard',
      use: async (host) => (await import('../services/programme')).gotoProgramme(host),
    },
    {
      icon: 'shop',
      text: 'BAR_SHOP',
      opens: 'deskShopModal',
      isFar: true,
      anywhere: true,
      offeredTo: ({ state }) => DESKS.includes(state.page),
      use: ({ open }) => void open.open('deskShopModal'),
    },
  ],
};
