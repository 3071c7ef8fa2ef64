import type { Feature } from '../host/feature';
import type { Media, MediaList } from '../../model/room';
import type { Takes, TakesThing } from '../services/takes';
import type { Nothing } from '../kit/openers/screens';
import type { PlaceOnMap } from './rooms/plots/new-plot.component';

interface SubRoom {
  param: { room?: string; name?: string; id?: string; link?: string };
}

interface Place {
  /** A place on the map for a new plot, or the shelf of things at once. */
  param?: { kind: 'editMap'; position: PlaceOnMap } | { kind: 'furnish' };
}

interface Note {
  param: { room?: string; id?: string };
}

interface Library extends Partial<Takes<'memoryItem'>> {
  tabToEdit?: MediaList;
  /** What the platform has to offer is seen at once, before what the room has already. */
  param?: { finds: true };
}

/** What somebody has chosen, and the pack that it stands in, if it isn't the room's own. */
interface ChosenMedia {
  entry: Media;
  /** People look around in the library: it may be another one than they were sent to. */
  list: MediaList;
  pack?: string;
}

declare module '../kit/openers/screens' {
  interface Screens {
    /** Without an `object` (a plot’s item) it edits the present room. */
    editRoomModal: Partial<Takes<'object'>> & Place;
    editRoomModalClick: Partial<Takes<'object'>> & Place;
    editSpace: Partial<Takes<'spaceToEdit'>>;
    /** Takes an object’s record; a copy without `objectId` becomes a new one. */
    editObjectModal: TakesThing;
    editObjectReload: Partial<TakesThing>;
    /** An empty item becomes a new one of the room. */
    itemManipulationModal: Takes<'object'>;
    itemManipulationReload: Partial<Takes<'object'>>;
    /** Another room, in a frame of its own. */
    RoomItemModal: SubRoom;
    RoomItemModalClick: Partial<SubRoom>;
    RoomItemModalUnload: Nothing;
    'item-trigger-reload': Partial<Takes<'triggers'>>;
    /** The trigger editor reads the thing in edit anew. */
    'trigger-reload': Nothing;
    'trigger-action-done': Partial<Takes<'action'>>;
    'trigger-action-second-done': Partial<Takes<'secondAction'>>;
    /** The room’s media library, on the list that is handed over: people upload, search, make or pick something there. */
    editCardMediaModal: Library;
    'media-modal-reload': Library;
    /** Puts a note or document into a room: the present one, if none is named. */
    noteModal: Note;
    noteModalClick: Partial<Note>;
    uploadingModal: Nothing;
  }
  interface Answers {
    editCardMediaModal: ChosenMedia;
  }
}

/** Editing a room from inside it: its things, grids and pictures. */
export const editing: Feature = {
  dialogs: [
    {
      modals: ['itemManipulationModal'],
      reload: 'itemManipulationReload',
      load: async () => (await import('./things/item-manipulation-modal.component')).ItemManipulationModal,
    },
    {
      modals: ['editRoomModal'],
      reload: 'editRoomModalClick',
      load: async () => (await import('./rooms/edit-room-modal.component')).EditRoomComponent,
    },
    {
      modals: ['editObjectModal'],
      reload: 'editObjectReload',
      load: async () => (await import('./things/object-editor.component')).EditObjectComponent,
    },
    {
      modals: ['RoomItemModal'],
      reload: 'RoomItemModalClick',
      buttons: ['RoomItemModalUnload'],
      load: async () => (await import('./rooms/sub-room/room-item-modal.component')).RoomItemModal,
    },
    {
      modals: ['noteModal'],
      reload: 'noteModalClick',
      load: async () => (await import('./things/notes/note-modal.component')).NoteModalComponent,
    },
    {
      modals: ['editCardMediaModal'],
      reload: 'media-modal-reload',
      load: async () => (await import('./media/media-modal.component')).MediaModalComponent,
    },
  ],
  tool: {
    icon: 'edit',
    text: 'BAR_EDIT',
    opens: 'itemManipulationModal',
    offeredTo: ({ state }) => state.admin,
    use: ({ open }) => void open.open('itemManipulationModal', { object: null }),
  },
  world: {
    answers: [
      'addObject',
      'arranged',
      'collect',
      'editObject',
      'fitItem',
      'poseItem',
      'roomItem',
      'saveGrid',
      'thingPlaced',
      'undoEdit',
      'saveLocalTalk',
      'saveTransparency',
      'updateItemAnimation',
      'updatePanorama',
      'updateTransition',
      'recordAngle',
    ],
    load: () => import('./world'),
  },
};
