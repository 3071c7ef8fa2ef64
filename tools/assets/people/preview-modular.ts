/*
 * Builds the male and the female model in turn and writes both to disk.
 */
import { writeFile } from 'node:fs/promises';
import { MeshoptEncoder, MeshoptSimplifier } from 'meshoptimizer';
import { buildFemale, buildMale } from './modular';
async function main() {
  // Both tools are WebAssembly, which loads asynchronously, so nothing is built before they are
  // ready.
  await Promise.all([MeshoptEncoder.ready, MeshoptSimplifier.ready]);
  const [m, f] = [await buildMale(), await buildFemale()];
  console.log(m.length, f.length);
  await writeFile('/tmp/people/male.glb', m);
  await writeFile('/tmp/people/female.glb', f);
}
void main();
