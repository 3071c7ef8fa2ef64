import { createServer } from 'node:http';
import { giveUp } from './advice';
import { readSettings } from './settings';
import { listen, stop } from './web/server';

/** Settings that can't work and a port that is taken are told before anything is built. */
export async function checkBeforeStart(): Promise<void> {
  try {
    const { port, host } = readSettings(process.env);
    const server = createServer();
    await listen(server, port, host);
    await stop(server);
  } catch (error) {
    giveUp(error);
  }
}
