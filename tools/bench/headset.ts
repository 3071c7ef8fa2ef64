/**
 * What a frame costs in a headset: the plaza for two eyes, twenty people and a second headset in view, while the user
 * walks and points with both hands. The headset is emulated, so the script of a frame holds the emulator's work too;
 * how much that is stands beside it. `npm run bench:headset` fails when the figure is missed. With a folder behind it,
 * a picture goes there.
 */
import { mkdtemp, readFile, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { DEFAULT_ROOM } from '../../src/model/platform';
import { MeasuredPlatform } from './backend/platform';
import { openBrowser } from './browser';
import type {} from './headset-page';
import { pageScript, quantile, scriptTimes } from './script-times';

const [pictures] = process.argv.slice(2);
const PEOPLE = 20;
const FRAMES = Number(process.env['BENCH_FRAMES'] ?? 300);
const SCRIPT_LIMIT = 5;
/** Only the script counts: a small picture is drawn sooner. */
const SCREEN = { width: 480, height: 240 };

const told = (times: number[]) =>
  `median ${quantile(times, 0.5).toFixed(2)} ms, p95 ${quantile(times, 0.95).toFixed(2)} ms`;

const emulator = await readFile(
  new URL('../../node_modules/iwer/build/iwer.min.js', import.meta.url),
  'utf8',
);
const folder = await mkdtemp(join(tmpdir(), 'bench-headset-'));
const server = await MeasuredPlatform.start(folder, 21640);
const browser = await openBrowser();
try {
  const page = await browser.newPage({ viewport: SCREEN, bypassCSP: true });
  page.setDefaultTimeout(120_000);
  page.on('pageerror', (error) => console.error(error));
  await page.addInitScript(
    `${emulator};window.device = new IWER.XRDevice(IWER.metaQuest3, { stereoEnabled: true });
    device.installRuntime({ forceInstall: true });`,
  );
  await page.goto(`${server.web}/gamephoto.html?room=${DEFAULT_ROOM}`);
  await page.waitForFunction(() => window.worldClient?.things.areShown);
  await page.locator('#VRButton').click();
  await page.waitForFunction(() => window.worldClient.headset?.hands.right);
  await page.addScriptTag({ content: await pageScript('headset-page') });
  await page.evaluate((count) => window.meetInHeadset(count), PEOPLE);

  const session = await page.context().newCDPSession(page);
  const step = () => page.evaluate(() => window.meeting.step());
  const undrawn = await scriptTimes(session, step, FRAMES);
  console.log(`script a frame, while nothing is drawn: ${told(undrawn)}`);
  await page.evaluate(() => (window.meeting.draws = true));
  // The first picture has shaders translated.
  await step();
  const times = await scriptTimes(session, step, FRAMES);
  const { calls, triangles, drawn } = await page.evaluate(() => window.meeting.costs());
  if (pictures) await page.screenshot({ path: join(pictures, 'headset.png') });
  console.log(`${drawn} people drawn: ${calls} draw calls and ${triangles} triangles for both eyes`);
  console.log(`script a frame, drawn in software: ${told(times)} (at most ${SCRIPT_LIMIT})`);
  await page.evaluate(() => window.meeting.leaveWorld());
  console.log(
    `the emulator and the wait for the picture alone: ${told(await scriptTimes(session, step, FRAMES))}`,
  );
  if (quantile(times, 0.95) > SCRIPT_LIMIT || drawn < PEOPLE + 2) process.exitCode = 1;
} finally {
  await browser.close();
  await server.stop();
  await rm(folder, { recursive: true, force: true });
}
