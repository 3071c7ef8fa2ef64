/**
 * `npm run bench:page`: how long somebody who follows a link to the plaza waits until they see it and until they walk there,
 * beside a bare page that loads the same models, and what people load before they see what they came for on other pages.
 * Opens all in fresh browsers, with software drawing, and fails when a figure is missed. Build the pages first
 * (`npm run build`). With `plaza`, `phone` (the plaza on a slow line) or `pages` it measures only these, and with a word of a page's name or address
 * (`map`, `wheel`) that page alone. Every figure is the middle one of three visits, or of `BENCH_VISITS`.
 */
import { once } from 'node:events';
import { mkdtempSync, rmSync } from 'node:fs';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { build } from 'esbuild';
import { defaultDemoPassword } from '../../server/settings';
import { DEFAULT_ROOM, DEFAULT_WORLD } from '../../src/model/platform';
import { address as barePath, frontOf } from './backend/browser';
import { MeasuredPlatform } from './backend/platform';
import { PAGES, type PageVisit, visitPages } from './pages';
import { DESKTOP, type Device, PHONE, type Visit, visitTwice } from './plaza-visit';

const VISITS = Number(process.env['BENCH_VISITS'] ?? 3);
const PORT = Number(process.env['BENCH_PORT'] ?? 21_190);
const PLAZA = `/gameevent/${DEFAULT_WORLD}?room=${DEFAULT_ROOM}`;
/** Of a first and a second visit, how many times as long as a bare page. */
const MOST = { script: 850, megabytes: 3, requests: 60, timesBare: [0.8, 0.6] };
/** There the line takes the most time, and a second visit does without: it needs little but the world page. */
const MOST_ON_PHONES = { script: 650, megabytes: 1.2, requests: 40, timesBare: [0.65, 0.7] };
const parts = process.argv.slice(2);
const wants = (part: string) => !parts.length || parts.includes(part);

const median = (values: number[]) => values.sort((a, b) => a - b)[Math.floor(values.length / 2)]!;

async function barePage(): Promise<string> {
  const entryPoints = [fileURLToPath(new URL('bare-page.ts', import.meta.url))];
  const bundle = await build({ entryPoints, bundle: true, format: 'esm', minify: true, write: false });
  const script = bundle.outputFiles[0]!.text.replaceAll('</script', '<\\/script');
  return `<!doctype html><meta charset="utf-8"><meta name="viewport" content="width=device-width"><link rel="icon" href="data:,"><body><script type="module">${script}</script>`;
}

function tell(what: string, value: number, unit: string, most: number): void {
  const isBad = !(value <= most);
  if (isBad) process.exitCode = 1;
  const digits = unit === 'KB' || !unit ? 0 : 2;
  console.log(
    `${what.padEnd(44)}${value.toFixed(digits)} ${unit} (at most ${most}${isBad ? ', MISSED' : ''})`,
  );
}

async function measurePlaza(web: string, device: Device, most: typeof MOST): Promise<void> {
  const ours: [Visit, Visit][] = [];
  const bares: [Visit, Visit][] = [];
  for (let i = 0; i < VISITS; i += 1) {
    bares.push(await visitTwice(web + barePath, device));
    ours.push(await visitTwice(web + PLAZA, device));
  }
  const first = (value: (visit: Visit) => number) => median(ours.map(([visit]) => value(visit)));
  console.log(`The plaza${device === PHONE ? ' on a cheap phone' : ''}, until the first step`);
  tell('  scripts, compressed', first(({ script }) => script), 'KB', most.script); // prettier-ignore
  tell('  everything', first(({ total }) => total), 'MB', most.megabytes); // prettier-ignore
  tell('  requests', first(({ requests }) => requests), '', most.requests); // prettier-ignore
  for (const [turn, name] of ['first', 'second'].entries())
    for (const [what, of] of [
      ['picture', 'first picture'],
      ['step', 'first step'],
    ] as const) {
      const [mine, bare] = [ours, bares].map((visits) => median(visits.map((pair) => pair[turn]![what])));
      const times = `${mine!.toFixed(2)} s, ${bare!.toFixed(2)} s on a bare page`;
      console.log(`A ${name} visit’s ${of}: ${times}`);
      tell('  compared with it', mine! / bare!, 'times as long', most.timesBare[turn]!);
    }
}

async function measurePages(web: string): Promise<void> {
  const pages = PAGES.filter(
    ({ name, path }) => wants('pages') || parts.some((word) => (name + path).includes(word)),
  );
  for await (const [{ name, most }, visits] of visitPages(web, defaultDemoPassword, pages, VISITS)) {
    const middle = (figure: keyof PageVisit) => median(visits.map((visit) => visit[figure]));
    console.log(`${name}: ${middle('seconds').toFixed(2)} s until it is seen`);
    tell('  what it took', middle('weight'), 'KB', most[0]);
    tell('  in requests', middle('requests'), '', most[1]);
  }
}

const folder = mkdtempSync(join(tmpdir(), 'bench-page-'));
const platform = await MeasuredPlatform.start(folder, PORT);
// Both come through the same front, from one address.
const front = createServer(frontOf(platform.web, await barePage())).listen(0, '127.0.0.1');
await once(front, 'listening');
const web = `http://127.0.0.1:${(front.address() as AddressInfo).port}`;
try {
  if (wants('plaza')) await measurePlaza(web, DESKTOP, MOST);
  if (wants('phone')) await measurePlaza(web, PHONE, MOST_ON_PHONES);
  await measurePages(web);
} finally {
  front.closeAllConnections();
  front.close();
  await platform.stop();
  rmSync(folder, { recursive: true });
}
