import type { Feature } from '../host/feature';
import type { Nothing } from '../kit/openers/screens';

declare module '../kit/openers/screens' {
  interface Screens {
    chatReload: Nothing;
  }
}

/** What the people in a room write to each other. */
export const chat: Feature = {
  overWorld: {
    anywhere: true,
    load: async () => (await import('./chat.component')).ChatComponent,
    when: ({ view }) => !view.alone(),
  },
};
