import { InjectionToken } from '@angular/core';
import type { AppDataService } from '../../services/app-data.service';
import { passKeysOn, zoomByArrows } from './keys';
import { postedToWorld, raisedToWorld, type WorldPort } from './world-port';

/** What sets one screen around a world apart from the others. Its bar stands in the screen's own template. */
export interface WorldScreen {
  /** Its name for other screens, in the shared `page`. */
  page?: string;
  /** How messages reach the world page. */
  world: WorldPort;
  /** What keys do that are pressed beside the world page, in `place` or anywhere. Returns the end of listening. */
  keys(world: WorldPort, state: Pick<AppDataService, 'tiping'>, place?: HTMLElement): () => void;
  /** No world page is opened: the screen shows something else that belongs to the room. */
  withoutWorld?: true;
  /** Asks by itself whoever comes to a locked room. */
  ownDoor?: true;
}

/** A world and nothing beside it. */
export const plainScreen: WorldScreen = { world: raisedToWorld, keys: passKeysOn };

/** For screens that show more than the world: only the page in their game frame hears them. */
export const postingScreen = (page: string): WorldScreen => ({
  page,
  world: postedToWorld,
  keys: (world, state, place) => {
    const ends = [passKeysOn(world, state, place), zoomByArrows(world, state, place)];
    return () => ends.forEach((end) => end());
  },
});

/** The user's room, its notices and the user's things, around a page that shows no world. */
export const screenWithoutWorld = (page?: string): WorldScreen => ({
  ...(page && { page }),
  world: postedToWorld,
  keys: () => () => undefined,
  withoutWorld: true,
});

export const WORLD_SCREEN = new InjectionToken<WorldScreen>('the screen around the world');
