import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { chromium, type Page } from 'playwright-core';
import type { Documents } from '../../server/contracts';
import { startPlatform } from '../../server/platform';
import { createSeed } from '../../server/seed';

export const PASSWORD = 'segredo-da-praca';

export interface Site {
  address: string;
  /** What the platform holds, past all access rules. */
  documents: Documents;
  /** A visitor with a browser of their own, on the page at the path. What goes wrong in the page fails the journey. */
  visitor(path?: string, screen?: { width: number; height: number }): Promise<Page>;
  close(): Promise<void>;
}

/** The whole platform on an empty data folder, and a browser to visit it. */
export async function openSite(): Promise<Site> {
  const dataDir = mkdtempSync(join(tmpdir(), 'journey-'));
  const settings = {
    host: '127.0.0.1',
    port: 0,
    gamePort: 0,
    documentPorts: 3,
    dataDir,
    demoPassword: PASSWORD,
  };
  const platform = await startPlatform(settings, createSeed);
  const browser = await chromium.launch({
    executablePath: process.env['CHROMIUM'] ?? '/usr/bin/chromium',
    args: [
      '--disable-background-networking',
      // 3D without a graphics card.
      '--use-gl=angle',
      '--use-angle=swiftshader',
      '--enable-unsafe-swiftshader',
      '--use-fake-device-for-media-stream',
      '--use-fake-ui-for-media-stream',
      // Browsers of one machine without a network speak with each other too.
      '--allow-loopback-in-peer-connection',
    ],
  });
  const address = `http://127.0.0.1:${platform.port}`;
  const faults: Error[] = [];
  return {
    address,
    documents: platform.platform.documents,
    async visitor(path = '/', viewport = { width: 1280, height: 720 }) {
      const context = await browser.newContext({ locale: 'pt-BR', baseURL: address, viewport });
      const page = await context.newPage();
      page.setDefaultTimeout(20_000);
      page.on('pageerror', (fault) => faults.push(fault));
      await page.goto(path);
      return page;
    },
    async close() {
      await browser.close();
      await platform.close();
      rmSync(dataDir, { recursive: true });
      if (faults.length) throw new AggregateError(faults, 'Pages threw errors.');
    },
  };
}
