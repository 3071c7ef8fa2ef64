import { loadConfig } from '../../backend/config';
import { shellLanguage } from '../../bridge/world-side';
import { Client } from '../client/client';
import { readPage } from '../client/page';
import type { WorldPart } from '../client/part';
import { headStart } from '../entry/head-start';
import { enterPart } from '../entry/part';
import './page.css';

/** Starts a world page: its parts are what one kind of page differs by from another. */
export async function bootWorld(parts: readonly WorldPart[]): Promise<Client> {
  const page = readPage(await loadConfig(), location, shellLanguage() || navigator.language);
  if (page.room) page.record = await headStart(page.config, page.room);
  document.documentElement.lang = page.lg;
  const client = new Client(page, document.getElementById('css')!, [...parts, enterPart]);
  // For whoever debugs a room from the browser's console, and for the journeys that look inside.
  Object.assign(window, { worldClient: client });
  return client;
}
