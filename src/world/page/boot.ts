import { loadConfig } from '../../backend/config';
import { isHosted, shellLanguage } from '../../bridge/world-side';
import type { RenderOptions } from '../../engine/render';
import { guardPresses } from '../../look/presses/guard';
import { DEFAULT_ROOM } from '../../model/platform';
import { Client } from '../client/client';
import { readPage, type Page } from '../client/page';
import type { WorldPart } from '../client/part';
import { headStart } from '../entry/head-start';
import { enterPart } from '../entry/enter-part';
import { tellNoGraphics, watchGraphics } from './graphics';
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
  guardPresses();
  const page = readPage(await loadConfig(), location, shellLanguage() || navigator.language);
  // Nobody will name a room to a page that stands alone.
  if (!page.room && !isHosted()) page.room = DEFAULT_ROOM;
  await prepare?.(page);
  await headStart(page);
  document.documentElement.lang = page.lg;
  const client = await openClient(page, [...parts, enterPart], look);
  watchGraphics(client);
  // For whoever debugs a room from the browser's console, and for the journeys that look inside.
  Object.assign(window, { worldClient: client });
  return client;
}

async function openClient(page: Page, parts: readonly WorldPart[], look?: Profile['look']): Promise<Client> {
  try {
    return new Client(page, document.getElementById('css')!, parts, look);
  } catch (error) {
    if (!document.createElement('canvas').getContext('webgl2')) await tellNoGraphics(page.lg);
    throw error;
  }
}
