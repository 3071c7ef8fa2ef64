import type { Feature } from '../host/feature';
import type { Takes } from '../services/takes';
import type { Nothing } from '../kit/openers/screens';

interface SubRoom {
  param: { room?: string; name?: string; id?: string };
}

declare module '../kit/openers/screens' {
  interface Screens {
    /** Without an `object` (a plot’s item) it edits the present room. */
    editRoomModal: Partial<Takes<'object'>> & { param?: { kind: 'editMap'; position: object } };
    editRoomModalClick: Partial<Takes<'object'>>;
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
    uploadingModal: Nothing;
  }
}

/** Editing a room from inside it: its things, grids and pictures. */
export const editing: Feature = {
  dialogs: [
    {
      modals: ['itemManipulationModal'],
      reload: 'itemManipulationReload',
      load: async () => (await import('./item/item-manipulation-modal.component')).ItemManipulationModal,
    },
    {
      modals: ['editRoomModal'],
      reload: 'editRoomModalClick',
      load: async () => (await import('./room/edit-room-modal.component')).EditRoomComponent,
    },
    {
      modals: ['editObjectModal'],
      reload: 'editObjectReload',
      load: async () => (await import('./object-editor.component')).EditObjectComponent,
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
      'poseItem',
      'roomItem',
      'saveGrid',
      'thingPlaced',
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
