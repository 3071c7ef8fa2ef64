import { join } from 'node:path';
import { build } from 'esbuild';
import type { Page } from 'playwright-core';
import { DEFAULT_ROOM, DEFAULT_WORLD } from '../../src/model/platform';
import { PASSWORD, type Site } from '../support/site';

declare const signIn: (email: string, password: string, event: string, room: string) => Promise<void>;

let script: Promise<string> | undefined;

async function bundle(): Promise<string> {
  const entry = join(import.meta.dirname, 'page.ts');
  const { outputFiles } = await build({ entryPoints: [entry], bundle: true, write: false, format: 'iife' });
  return outputFiles[0]!.text;
}

/** A page with the backend's client and the stores, and nothing else. */
export async function openDesk(site: Site, uid: string): Promise<Page> {
  const page = await site.visitor('/config.json');
  await page.addScriptTag({ content: await (script ??= bundle()) });
  const who = [`${uid}@mundareu.example`, PASSWORD, DEFAULT_WORLD, DEFAULT_ROOM] as const;
  await page.evaluate(([email, password, event, room]) => signIn(email, password, event, room), who);
  return page;
}
