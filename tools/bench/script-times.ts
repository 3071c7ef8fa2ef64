import { build } from 'esbuild';
import type { CDPSession } from 'playwright-core';

export const quantile = (values: number[], part: number) =>
  values.sort((a, b) => a - b)[Math.floor(values.length * part)]!;

/** The browser's half of a bench, as one script. */
export async function pageScript(name: string): Promise<string> {
  const entry = new URL(`./${name}.ts`, import.meta.url).pathname;
  const { outputFiles } = await build({
    entryPoints: [entry],
    bundle: true,
    write: false,
    format: 'iife',
    // Some of what it imports asks where it came from, which only modules know.
    define: { 'import.meta.url': 'location.href' },
  });
  return outputFiles[0]!.text;
}

/** Milliseconds that the page's thread worked on each frame: waiting, for the screen or a busy machine, is no work. */
export async function scriptTimes(
  session: CDPSession,
  step: () => Promise<void>,
  frames: number,
): Promise<number[]> {
  await session.send('Performance.enable', { timeDomain: 'threadTicks' });
  const spent = async () => {
    const { metrics } = await session.send('Performance.getMetrics');
    return 1000 * metrics.find(({ name }) => name === 'ScriptDuration')!.value;
  };
  const times: number[] = [];
  for (let frame = 0; frame < frames; frame += 1) {
    const before = await spent();
    await step();
    times.push((await spent()) - before);
  }
  return times;
}
