/** One thread that does nothing but hash passwords. Plain JavaScript: threads start without the loader for TypeScript. */
import { scryptSync } from 'node:crypto';
import { parentPort } from 'node:worker_threads';

parentPort.on('message', ({ password, salt, length, cost }) =>
  parentPort.postMessage(scryptSync(password, salt, length, cost)),
);
