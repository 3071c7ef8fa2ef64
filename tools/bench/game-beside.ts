import { execFileSync, fork, type ChildProcess } from 'node:child_process';
import { existsSync } from 'node:fs';
import { fileURLToPath } from 'node:url';

const folder = fileURLToPath(new URL('colyseus/', import.meta.url));

/** The next message that is ours: what the other server reports by itself is none of our questions' answers. */
function answerOf<T>(child: ChildProcess): Promise<T> {
  return new Promise((resolve) => {
    const hear = (message: unknown) => {
      if (typeof message === 'object' && message && 'type' in message) return;
      child.off('message', hear);
      resolve(message as T);
    };
    child.on('message', hear);
  });
}

/** Share of one core, how many are shown to everybody, and milliseconds until everybody hears what somebody does. */
export interface Compared {
  cpu: number;
  seen: number;
  arrival: number;
}

/** The same crowd on a widely used game server, which works beside ours while that is measured. */
export class GameBeside {
  private constructor(private readonly children: ChildProcess[]) {}

  static async start(walkers: number, connected: number): Promise<GameBeside> {
    if (!existsSync(`${folder}node_modules`))
      execFileSync('npm', ['ci', '--omit=optional', '--no-audit', '--no-fund', '--loglevel=error'], {
        cwd: folder,
      });
    const start = async (...words: string[]): Promise<[ChildProcess, unknown]> => {
      const child = fork(`${folder}room.mjs`, words, { execArgv: [] });
      return [child, await answerOf(child)];
    };
    const [server, port] = await start('server', String(walkers));
    const [crowd] = await start('clients', String(port), String(connected));
    return new GameBeside([server, crowd]);
  }

  begin(): void {
    for (const child of this.children) child.send('begin');
  }

  async report(): Promise<Compared> {
    const answers = this.children.map((child) => answerOf<Partial<Compared>>(child));
    for (const child of this.children) child.send('report');
    const reports = await Promise.all(answers);
    for (const child of this.children) child.kill();
    return Object.assign({ cpu: NaN, seen: 0, arrival: NaN }, ...reports) as Compared;
  }
}
