/*
 * Declares what media adds to the shell: the screens with their parameters, the dialogs, the world
 * messages it answers, what lies over the world, and a tool. The module declaration only extends
 * types, while the media object is there at run time. Components and world handlers sit behind
 * import() in load functions, so importing this module does not pull them in.
 */
import type { ItemDocument } from '../../model/item';
import type { Feature } from '../host/feature';
import type { Takes } from '../services/takes';
import type { Nothing } from '../kit/openers/screens';
import type { NearMedia } from './popup/stream';

interface Page {
  /** `id`: the decoration that shows it. */
  param: { link: string; name?: string; key?: string; id?: string };
}

interface Near {
  selectedItem?: NearMedia | null;
}

interface Used {
  object: (ItemDocument & { action?: unknown }) | null;
}

/**
 * Merges into the Screens interface, so that these names are known wherever it is used.
 * ExternalLinkModal, for one, takes the type of its parameter from here.
 */
declare module '../kit/openers/screens' {
  interface Screens {
    /** Shows the room’s own film where there is no `stream`. */
    youtubeReload: Partial<Takes<'stream'>> & Near;
    youtubeOpen: Partial<Takes<'stream'>>;
    youtubeClose: Nothing;
    youtubeMute: Nothing;
    fixYoutubeMute: Nothing;
    jitsiReload: Nothing;
    /** A key as `object` gives its rights. */
    roomMediaControlModal: Partial<Used>;
    mediaControlChange: Partial<Used>;
    /** What everybody in the event sees flying. */
    eventReactions: Nothing;
    externalLinkModal: Page;
    externalLinkModalClick: Partial<Page>;
  }
}

/** Films, sounds and pages in a room, and who controls them. */
export const media: Feature = {
  dialogs: [
    {
      modals: ['roomMediaControlModal'],
      reload: 'mediaControlChange',
      load: async () => (await import('./control/room-media.component')).RoomMediaControlComponent,
    },
    {
      modals: ['externalLinkModal'],
      reload: 'externalLinkModalClick',
      // The reload name above is the one that ExternalLinkModal registers itself, so both have to
      // be renamed together.
      load: async () => (await import('./external-link-modal.component')).ExternalLinkModal,
    },
  ],
  world: {
    answers: [
      'closeEmbed',
      'closeOpenModal',
      'defineRoomVideo',
      'dominantSpeakerChanged',
      'embed',
      'insideGame',
      'muteYoutube',
      'showVideo',
      'streamArea',
      'videoUpdate',
    ],
    load: () => import('./world'),
  },
  overWorld: [
    { load: async () => (await import('./popup/youtube.component')).YoutubeComponent },
    {
      load: async () => (await import('./live/tele-event-midia.component')).TeleEventMidiaComponent,
      // TeleEventMidiaComponent reads the event's id in ngOnInit without checking it, so it relies
      // on this condition.
      when: ({ state }) => Boolean(state.event?.id),
    },
  ],
  tool: {
    icon: 'sparkles',
    text: 'BAR_REACT_ALL',
    opens: 'eventReactions',
    hiddenBy: 'noEmoji',
    isFar: true,
    use: ({ open }) => void open.open('eventReactions'),
  },
};
