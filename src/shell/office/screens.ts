import type { Nothing } from '../kit/openers/screens';

/** The dialogs that the back office's own screens open. They stand on its page alone. */
declare module '../kit/openers/screens' {
  interface Screens {
    workerModal: Nothing;
    activityModal: Nothing;
  }
}
