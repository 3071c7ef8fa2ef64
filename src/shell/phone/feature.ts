import type { Feature } from '../host/feature';
import type { Nothing } from '../kit/openers/screens';
import type { Takes } from '../services/takes';

declare module '../kit/openers/screens' {
  interface Screens {
    /** The phone itself, on the screen it showed last or on the one that `cellScreen` names. */
    cellphoneModal: Partial<Takes<'cellScreen' | 'talkTo' | 'toTransferList'>>;
    /** Opens the chat with somebody. */
    cellChatReload: Takes<'talkTo'>;
    /** Lets the user choose how to call somebody, and rings. */
    cellCallReload: Takes<'talkTo'>;
    calendarModal: Nothing;
  }
}

/** The phone: everything between people that outlasts a glance. */
export const phone: Feature = {
  dialogs: [
    {
      modals: ['calendarModal'],
      load: async () => (await import('./rooms/calendar-modal.component')).CalendarModalComponent,
    },
  ],
  world: {
    notices: { user: ['newCellMessage', 'newCellJitsi', 'endCellJitsi'] },
    load: () => import('./world'),
  },
  overWorld: {
    anywhere: true,
    load: async () => (await import('./phone.component')).CellphoneModalComponent,
  },
  tool: {
    icon: 'phone',
    text: 'BAR_PHONE',
    opens: 'cellphoneModal',
    hiddenBy: 'noCell',
    anywhere: true,
    isNear: true,
    count: ({ state }) => state.cellCount,
    use: async (host) => (await import('./goto-cell')).gotoCell(host),
  },
};
