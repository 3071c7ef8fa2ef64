import { join } from 'node:path';
import { build } from 'esbuild';
import type { Page } from 'playwright-core';
import { realtimePaths } from '../../src/catalogue';
import { DEFAULT_ROOM, DEFAULT_WORLD } from '../../src/model/platform';
import { PASSWORD, type Site } from '../support/site';

declare const signIn: (email: string, password: string, event: string, room: string) => Promise<void>;

let script: Promise<string> | undefined;

async function bundle(): Promise<string> {
  const entry = join(import.meta.dirname, 'page.ts');
  const { outputFiles } = await build({ entryPoints: [entry], bundle: true, write: false, format: 'iife' });
  return outputFiles[0]!.text;
}

/** Has somebody be in a room, as others there see it. */
export const enterRoom = ({ realtime }: Site, uid: string, room: string): Promise<void> =>
  realtime.set(`${realtimePaths.attendance(room).path}/${uid}/desk`, true);

/** A page with the backend's client and the stores, and nothing else. Its user is in the plaza. */
export async function openDesk(site: Site, uid: string): Promise<Page> {
  await enterRoom(site, uid, DEFAULT_ROOM);
  const page = await site.visitor('/config.json');
  await page.addScriptTag({ content: await (script ??= bundle()) });
  const who = [`${uid}@mundareu.example`, PASSWORD, DEFAULT_WORLD, DEFAULT_ROOM] as const;
  await page.evaluate(([email, password, event, room]) => signIn(email, password, event, room), who);
  return page;
}
