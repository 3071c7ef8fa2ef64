/*
 * Builds two network namespaces on this machine, each joined to it by a virtual cable, and starts
 * a TURN relay at an address both can reach. The `ip` calls run in order within one attempt: if
 * one throws, what exists so far is torn down and the caller gets undefined. Otherwise the result
 * carries browser scripts that start inside a namespace, the relay's address and secret, and a
 * `close` that undoes it all.
 */
import { execFileSync, spawn, spawnSync } from 'node:child_process';
import { chmodSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { CHROMIUM } from './site';

/** Two homes behind routers of their own: who lives there reaches this machine, and nobody in the other home. */
export interface Networks {
  /** This machine, as both see it. */
  host: string;
  /** A browser in each. */
  browsers: string[];
  /** Carries sound from one to the other. */
  relay: { host: string; secret: string };
  close(): void;
}

const ip = (...words: (string | number)[]) => execFileSync('ip', words.map(String), { stdio: 'pipe' });
const SECRET = 'only the relay and the platform know it';

/** Undefined where this user may not make any, or no relay is installed. */
export function makeNetworks(folder: string, port: number): Networks | undefined {
  const base = `10.${100 + (process.pid % 100)}`;
  const host = `${base}.0.1`;
  const names = [1, 2].map((home) => `home${home}-${process.pid}`);
  // `spawnSync` doesn't throw when a command fails, so this also clears up after a half-made
  // attempt.
  const demolish = () => names.forEach((name) => spawnSync('ip', ['netns', 'del', name]));
  const isMade = attempt(() => {
    // Throws where no relay is installed, before any namespace is made.
    execFileSync('turnserver', ['--version'], { stdio: 'pipe' });
    names.forEach((name, at) => {
      const [ours, theirs] = [1, 2].map((end) => `${base}.${at + 1}.${end}`) as [string, string];
      const cable = `v${at}-${process.pid}`;
      ip('netns', 'add', name);
      ip('link', 'add', cable, 'type', 'veth', 'peer', 'name', 'eth0', 'netns', name);
      ip('addr', 'add', `${ours}/24`, 'dev', cable);
      if (at === 0) ip('addr', 'add', `${host}/32`, 'dev', cable);
      ip('link', 'set', cable, 'up');
      ip('-n', name, 'addr', 'add', `${theirs}/24`, 'dev', 'eth0');
      for (const device of ['lo', 'eth0']) ip('-n', name, 'link', 'set', device, 'up');
      // The only route beyond a home's own cable: with no default one, the other home stays out of
      // reach.
      ip('-n', name, 'route', 'add', host, 'via', ours);
    });
  });
  if (!isMade) {
    demolish();
    return undefined;
  }
  const relay = spawn(
    'turnserver',
    [
      '-n',
      ...['--no-cli', '--no-tls', '--no-dtls', '--use-auth-secret', `--static-auth-secret=${SECRET}`],
      ...[
        `--listening-ip=${host}`,
        `--relay-ip=${host}`,
        `--listening-port=${port}`,
        '--realm=praca.example',
      ],
      ...[
        '--log-file=stdout',
        `--pidfile=${join(folder, 'relay.pid')}`,
        `--userdb=${join(folder, 'relay.db')}`,
      ],
    ],
    { stdio: 'ignore' },
  );
  const browsers = names.map((name) => {
    const browser = join(folder, name);
    // `exec` leaves no shell in between, so signals to this process reach the browser.
    writeFileSync(browser, `#!/bin/sh\nexec ip netns exec ${name} ${CHROMIUM} "$@"\n`);
    chmodSync(browser, 0o755);
    return browser;
  });
  const close = () => {
    relay.kill();
    demolish();
  };
  return { host, browsers, relay: { host: `${host}:${port}`, secret: SECRET }, close };
}

function attempt(work: () => void): boolean {
  try {
    work();
    return true;
  } catch (error) {
    console.warn('Both homes are on one network:', (error as Error).message);
    return false;
  }
}
