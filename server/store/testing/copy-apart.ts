import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { text } from 'node:stream/consumers';
import { fileURLToPath } from 'node:url';

const script = fileURLToPath(new URL('copy.ts', import.meta.url));

/** Copies a data folder as people do it: in another process than the server's. Answers what it complained of. */
export async function copyApart(from: string, to: string): Promise<string> {
  const command = spawn(process.execPath, ['--import', 'tsx', script, from, to]);
  const told = text(command.stderr);
  await once(command, 'exit');
  return told;
}
