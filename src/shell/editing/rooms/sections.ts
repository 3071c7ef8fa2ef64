/*
 * Describes the room editor's tools as plain data: what each is called, how it looks and where its
 * component comes from. A new tool is a new entry here, with its texts added to the dictionary.
 */
import type { Type } from '@angular/core';
import type { IconName } from '../../kit/icon/icons';
import type { TextKey } from '../../texts/keys';

/** One of the tools in the room editor. It shows itself in a `sheet-body` and finds the room at the `RoomDesk`. */
export interface RoomSection {
  id: string;
  icon: IconName;
  text: TextKey;
  hint: TextKey;
  /**
   * Imports the component only when called, so a tool's code needn't be loaded before somebody
   * wants it.
   */
  load: () => Promise<Type<unknown>>;
}

/**
 * Typed as readonly, since all users of the list share this one array.
 */
export const sections: readonly RoomSection[] = [
  {
    id: 'furnish',
    icon: 'cube',
    text: 'ROOM_FURNISH',
    hint: 'ROOM_FURNISH_TEXT',
    load: async () => (await import('./furnish/room-furnish.component')).RoomFurnishComponent,
  },
  {
    id: 'data',
    icon: 'edit',
    text: 'ROOM_DATA',
    hint: 'ROOM_DATA_TEXT',
    load: async () => (await import('./data/room-data.component')).RoomDataComponent,
  },
  {
    id: 'spaces',
    icon: 'image',
    text: 'ROOM_SPACES',
    hint: 'ROOM_SPACES_TEXT',
    load: async () => (await import('./spaces/room-spaces.component')).RoomSpacesComponent,
  },
  {
    id: 'grids',
    icon: 'grid',
    text: 'ROOM_GRIDS',
    hint: 'ROOM_GRIDS_TEXT',
    load: async () => (await import('./grids/room-grids.component')).RoomGridsComponent,
  },
  {
    id: 'plots',
    icon: 'key',
    text: 'ROOM_PLOTS',
    hint: 'ROOM_PLOTS_TEXT',
    load: async () => (await import('./plots/room-plots.component')).RoomPlotsComponent,
  },
];
