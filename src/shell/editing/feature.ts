import type { Feature } from '../host/feature';
import type { Takes } from '../services/takes';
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

declare module '../kit/openers/screens' {
  interface Screens {
    /** Without an `object` (a plot’s item) it edits the present room. */
    editRoomModal: Partial<Takes<'object'>> & Place;
    editRoomModalClick: Partial<Takes<'object'>> & Place;
    editSpace: Partial<Takes<'spaceToEdit'>>;
    /** Takes an object’s record; a copy without `objectId` becomes a new one. */
    editObjectModal: Takes<'object'>;
    editObjectReload: Partial<Takes<'object'>>;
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
    /** The room’s media library, on the list that is handed over. To get something back ask `MediaLibrary`. */
    editCardMediaModal: Partial<Takes<'tabToEdit' | 'memoryItem'>>;
    'media-modal-reload': Partial<Takes<'tabToEdit' | 'memoryItem'>>;
    /** Puts a note or document into a room: the present one, if none is named. */
    noteModal: Note;
    noteModalClick: Partial<Note>;
    uploadingModal: Nothing;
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
