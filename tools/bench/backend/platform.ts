/*
 * Runs the server as a child process, so that its processor time and memory can be read apart from
 * those of the measuring process. An instance exists only once the server has printed an address;
 * measuring and stopping then act on that one child.
 */
import { execFileSync, spawn, type ChildProcess } from 'node:child_process';
import { once } from 'node:events';
import { createInterface } from 'node:readline';
import { fileURLToPath } from 'node:url';

const main = fileURLToPath(new URL('../../../server/main.ts', import.meta.url));

/** The platform in a process of its own, on a data folder of its own. */
export class MeasuredPlatform {
  private constructor(
    private readonly server: ChildProcess,
    readonly web: string,
  ) {}

  static async start(folder: string, port: number): Promise<MeasuredPlatform> {
    const env = {
      ...process.env,
      DATA_DIR: folder,
      PORT: String(port),
      HOST: '127.0.0.1',
    };
    const server = spawn(process.execPath, ['--import', 'tsx', main], {
      env,
      stdio: ['ignore', 'pipe', 'inherit'],
    });
    const lines = createInterface(server.stdout!);
    // Whichever comes first decides: a line with an address, or the exit of a server that never
    // got so far. Resolving again later changes nothing.
    const running = new Promise<boolean>((resolve) => {
      lines.on('line', (line) => line.includes('http://') && resolve(true));
      server.once('exit', () => resolve(false));
    });
    if (!(await running)) throw new Error('The platform did not start.');
    return new MeasuredPlatform(server, `http://127.0.0.1:${port}`);
  }

  /** Seconds of processor time so far, and megabytes held now. */
  usage(): { cpu: number; memory: number } {
    const text = execFileSync('ps', ['-o', 'time=,rss=', '-p', String(this.server.pid)]).toString();
    const [time, kilobytes] = text.trim().split(/\s+/) as [string, string];
    // Folds from the left, each part worth sixty of the next: `00:01:30` gives 0, then 1, then 90
    // seconds.
    const cpu = time.split(/[:-]/).reduce((total, part) => total * 60 + Number(part), 0);
    return { cpu, memory: Number(kilobytes) / 1024 };
  }

  async stop(): Promise<void> {
    this.server.kill('SIGTERM');
    await once(this.server, 'exit');
  }
}
