import { loadConfig } from '../../backend/config';
import { isHosted, shellLanguage } from '../../bridge/world-side';
import type { RenderOptions } from '../../engine/render';
import { DEFAULT_ROOM } from '../../model/platform';
import { Client } from '../client/client';
import { readPage, type Page } from '../client/page';
import type { WorldPart } from '../client/part';
import { headStart } from '../entry/head-start';
import { enterPart } from '../entry/enter-part';
import './page.css';

/** What one kind of world page differs by from another. */
export interface Profile {
  parts: readonly WorldPart[];
  /** How it draws, where that is not the usual way. */
  look?: Partial<RenderOptions>;
  /** What it knows by itself and other pages by their address. */
  prepare?(page: Page): Promise<void>;
}

export async function bootWorld({ parts, look, prepare }: Profile): Promise<Client> {
  const page = readPage(await loadConfig(), location, shellLanguage() || navigator.language);
  // Nobody will name a room to a page that stands alone.
  if (!page.room && !isHosted()) page.room = DEFAULT_ROOM;
  await prepare?.(page);
  await headStart(page);
  document.documentElement.lang = page.lg;
  const client = new Client(page, document.getElementById('css')!, [...parts, enterPart], look);
  // For whoever debugs a room from the browser's console, and for the journeys that look inside.
  Object.assign(window, { worldClient: client });
  return client;
}
