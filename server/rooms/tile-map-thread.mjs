/** The thread in which large tile maps are read: meanwhile people in all rooms walk on. */
import { TextDecoder } from 'node:util';
import { parentPort } from 'node:worker_threads';
import { register } from 'tsx/esm/api';

register();
const { paintedCollisions } = await import('../../src/game/ground.ts');

const read = (file) => {
  try {
    return paintedCollisions(JSON.parse(new TextDecoder().decode(file)));
  } catch {
    return undefined;
  }
};

// As bare numbers, three for each area: thousands of records would take long to pass on.
parentPort.on('message', (file) => {
  const areas = read(file);
  parentPort.postMessage(areas && Int16Array.from(areas.flatMap(({ x, y, width }) => [x, y, width])));
});
