/**
 * Whether four things stay true whatever strangers do (`server/laws/README.md`): `npm run soak -- laws [SEED] [RUNS] [STEPS]`.
 * Each run is a town of its own. What breaks a law is told once, with the fewest steps that do it. Ends with 1 if any did.
 */
import { Hunt } from '../../server/laws/hunt';

const [seed = 1, runs = 50, length = 80] = process.argv.slice(3).map(Number);
// The platform runs in this process: whatever it doesn't catch itself is told with the step that brought it about.
for (const fault of ['uncaughtException', 'unhandledRejection'])
  process.on(fault, (error: unknown) => console.error('Nobody caught', error));

// It has ended well only when it says so.
process.exitCode = 1;
const hunt = await Hunt.begin();
let found = 0;
let run = seed;
try {
  for (; run < seed + runs; run++)
    for await (const { breach, steps, isSure } of hunt.run(run, length)) {
      const [law, seen] = breach;
      const told = isSure ? steps : steps.slice(-1);
      const times = isSure ? '' : ` (only once, in ${steps.length} steps; the last:)`;
      console.log(
        `[${Math.round(process.uptime())} s, seed ${run}] ${law}\n   ${seen.slice(0, 700)}${times}`,
      );
      for (const step of told) console.log(`   ${JSON.stringify(step)}`);
      found++;
    }
} catch (error) {
  // What is said as an error counts as the server's.
  console.log(`Seed ${run} came to no end:`, error);
  process.exit(1);
}
hunt.close();
console.log(
  `${runs} seeds from ${seed}: ${hunt.steps} steps, of which ${hunt.taken} were allowed; ${found} breaches.`,
);
process.exit(found ? 1 : 0);
