/*
 * Draws the ten states of a health bar and stacks them in one column, weakest on top. Length and
 * colour both follow from the step.
 */
import { drawn, palettePng, sheet } from '../kit/draw';
import { save, storedFile } from '../kit/files';

const [WIDTH, HEIGHT, STEPS] = [200, 40, 10];

const colourAt = (step: number) => (step <= 3 ? '#e5484d' : step <= 6 ? '#f5a524' : '#2fb66d');

/** Strength from one tenth to full. */
const bar = (step: number) => {
  // Step 1 is 18.4 pixels long and step 10 is 184, which leaves 8 free at each end.
  const length = ((WIDTH - 16) * step) / STEPS;
  return `
  <rect x="1" y="5" width="198" height="30" rx="15" fill="#0b1533" fill-opacity="0.72"/>
  <rect x="8" y="12" width="${Math.max(length, 16)}" height="16" rx="8" fill="${colourAt(step)}"/>
  <rect x="13" y="14.5" width="${Math.max(length, 16) - 10}" height="4" rx="2" fill="#fff" fill-opacity="0.4"/>`;
};

export async function buildHealthBar(): Promise<void> {
  // Steps count from 1, so row 0 of the sheet shows step 1.
  const steps = Array.from({ length: STEPS }, (_, i) =>
    drawn(WIDTH, HEIGHT, bar(i + 1))
      .png()
      .toBuffer(),
  );
  const file = storedFile('healthbar/health.png');
  await save(file, await palettePng(await sheet(await Promise.all(steps), 1, WIDTH, HEIGHT)));
}
