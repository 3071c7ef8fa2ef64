/** The thread in which the stand-in thinks and speaks: a character that knows a lot needs long for its answer. */
import { parentPort } from 'node:worker_threads';
import { register } from 'tsx/esm/api';

register();
const [{ answerAs }, { babble }] = await Promise.all([import('./mind.ts'), import('./voice.ts')]);

parentPort.on('message', ({ line, height, npc, said, now }) =>
  parentPort.postMessage(line === undefined ? answerAs(npc, said, now) : babble(line, height)),
);
