/**
 * What the engine costs: a step of a large world in Node.js, and a drawn frame against the same scene on the
 * bare 3D library in the browser. `npm run bench:engine` fails when a figure is missed.
 */
import { writeFileSync } from 'node:fs';
import { build } from 'esbuild';
import type { Page } from 'playwright-core';
import { Engine, Entity, Scene, TileMap, Velocity } from '../../src/engine/core';
import { openBrowser } from './browser';
import type { FrameCosts } from './engine-page';

const STEP_LIMIT = 3;
/**
 * Engine time divided by bare time, so 1.1 allows a tenth more.
 */
const DRAWING_LIMIT = 1.1;

/**
 * Sorts the caller's array in place. `part` must stay below 1, or the index falls behind the end;
 * 0.95 of 1,800 values gives index 1710.
 */
const quantile = (values: number[], part: number) =>
  values.sort((a, b) => a - b)[Math.floor(values.length * part)]!;

/**
 * Nothing is drawn here: no render component is added, so the figure is the cost of the step
 * alone.
 */
function measureStep(): number {
  const engine = new Engine();
  const map = new TileMap(128).mount(new Scene().mount(engine));
  for (let i = 0; i < 10_000; i += 1) {
    const entity = new Entity().mount(map).translateToTile(i % 100, Math.floor(i / 100));
    if (i % 10 === 0) entity.addComponent(Velocity).set(i % 7, i % 5);
  }
  const times: number[] = [];
  for (let step = 1; step <= 2000; step += 1) {
    const start = performance.now();
    engine.step(step * 16);
    // The first 200 steps let the code warm up and are not counted.
    if (step > 200) times.push(performance.now() - start);
  }
  return quantile(times, 0.95);
}

async function openPage(): Promise<{ page: Page; close: () => Promise<void> }> {
  // The bundle stays in memory, and the `iife` format lets it run as an ordinary script tag.
  const bundle = await build({
    entryPoints: [new URL('./engine-page.ts', import.meta.url).pathname],
    bundle: true,
    write: false,
    format: 'iife',
    minify: true,
  });
  const browser = await openBrowser();
  const page = await browser.newPage({ viewport: { width: 1000, height: 700 } });
  page.on('console', (message) => console.log(`  page: ${message.text()}`));
  // An error in the page would otherwise not be printed here.
  page.on('pageerror', (error) => console.error(error));
  await page.setContent('<style>body{margin:0}#css{width:100vw;height:100vh}</style><div id="css"></div>');
  await page.addScriptTag({ content: bundle.outputFiles[0]!.text });
  return { page, close: () => browser.close() };
}

/**
 * Measured before the browser opens, so that the two do not compete for the processor.
 */
const step = measureStep();
console.log(
  `step of 10,000 entities, 1,000 of them moving: p95 ${step.toFixed(3)} ms (at most ${STEP_LIMIT})`,
);

const { page, close } = await openPage();
try {
  const { engine, bare } = await page.evaluate(() => window.measureFrames());
  // With 1.08 the line below says 8.0 % more.
  const ratio = engine / bare;
  console.log(`drawn frame of 1,000 meshes, 300 moving: ${engine.toFixed(3)} ms, bare ${bare.toFixed(3)} ms`);
  console.log(
    `that is ${((ratio - 1) * 100).toFixed(1)} % more (at most ${((DRAWING_LIMIT - 1) * 100).toFixed(0)} %)`,
  );
  // These figures are only printed; no limit applies to them.
  for (const world of ['flat', 'solid'] as const) {
    const costs: FrameCosts = await page.evaluate((name) => window.showWorld(name), world);
    console.log(
      `${world} world, ${costs.painted} pictures and texts: ${costs.calls} draw calls, ${costs.script.toFixed(2)} ms`,
    );
    // Pictures are saved only when a folder is named, and it must exist already.
    const folder = process.argv[2];
    if (folder) writeFileSync(`${folder}/${world}.png`, await page.screenshot());
  }
  // Sets the code instead of exiting, so that the browser is still closed below.
  if (step > STEP_LIMIT || ratio > DRAWING_LIMIT) process.exitCode = 1;
} finally {
  await close();
}
