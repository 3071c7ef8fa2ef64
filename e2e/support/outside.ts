/*
 * Runs the platform behind a local HTTPS proxy and opens two browsers on it, each in its own
 * network where `makeNetworks` succeeds, else both over loopback. Ports and settings come first,
 * then the networks, since the platform is told of their relay; the browsers start last, because
 * their arguments need the host address and the fingerprint of the proxy's authority. Platform and
 * proxy share one data folder, which `close` removes at the end.
 */
import { spawn } from 'node:child_process';
import { createHash, X509Certificate } from 'node:crypto';
import { once } from 'node:events';
import { readFileSync, rmSync, writeFileSync } from 'node:fs';
import { createServer, type AddressInfo } from 'node:net';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { vi } from 'vitest';
import { startPlatform } from '../../server/platform';
import { createSeed } from '../../server/seed';
import { makeNetworks } from './networks';
import { launch, newSettings, siteOf, type Site } from './site';
import { wait } from './visit';

/** The platform as a company meets there: by a name, with a certificate, and everybody at home. */
export interface Outside {
  address: string;
  /** The same platform from two homes, each with a browser of its own. */
  homes: [Site, Site];
  /** The platform ends and starts anew on its data, as at an update. */
  update(): Promise<void>;
  close(): Promise<void>;
}

const NAME = 'praca.example';
const shipped = fileURLToPath(new URL('../../tools/hosting/Caddyfile', import.meta.url));

export async function openOutside(): Promise<Outside> {
  const [port, front, relay] = await Promise.all([freePort(), freePort(), freePort()]);
  const address = `https://${NAME}:${front}`;
  const settings = { ...newSettings(), port, documentPorts: 0, address };
  const networks = makeNetworks(settings.dataDir, relay);
  // Each start takes the same settings, so an update comes back on the same port and data.
  const start = () => startPlatform({ ...settings, ...(networks && { relay: networks.relay }) }, createSeed);
  const [first, proxy] = await Promise.all([start(), openProxy(address, port, settings.dataDir)]);
  let platform = first;
  // No DNS knows the name, so the browsers resolve it themselves.
  const args = [
    `--host-resolver-rules=MAP ${NAME} ${networks?.host ?? '127.0.0.1'}`,
    `--ignore-certificate-errors-spki-list=${proxy.authority}`,
  ];
  const browsers = await Promise.all([0, 1].map((home) => launch(args, networks?.browsers[home])));
  const homes = browsers.map((browser) => siteOf(platform, browser, address)) as [Site, Site];
  return {
    address,
    homes,
    update: async () => {
      // The old platform must end first: both use the same port and folder.
      await platform.close();
      platform = await start();
    },
    close: async () => {
      await Promise.all(homes.map((home) => home.close()));
      await Promise.all(browsers.map((browser) => browser.close()));
      await platform.close();
      proxy.close();
      networks?.close();
      rmSync(settings.dataDir, { recursive: true, force: true });
    },
  };
}

/** The proxy as the platform's guide has it, with an authority of its own: browsers know it by the sum of its key. */
async function openProxy(address: string, port: number, folder: string) {
  const file = join(folder, 'Caddyfile');
  // Certificates come from Caddy's own authority, which isn't put into the system's trust store,
  // and no redirecting listener on port 80 is opened.
  const own = ['admin off', 'local_certs', 'skip_install_trust', 'auto_https disable_redirects'];
  writeFileSync(file, `{\n${own.join('\n')}\n}\nimport ${shipped}\n`);
  const env = { ...process.env, ADDRESS: address, PORT: String(port), HOME: folder, XDG_DATA_HOME: folder };
  const words = ['run', '--adapter', 'caddyfile', '--config', file];
  const proxy = spawn(process.env['CADDY'] ?? 'caddy', words, { env, stdio: 'ignore' });
  const authority = join(folder, 'caddy/pki/authorities/local/intermediate.crt');
  // Caddy writes this file only after it has started; until then reading throws, and `waitFor`
  // tries again.
  const certificate = await vi.waitFor(() => readFileSync(authority), wait);
  // Chromium's flag compares the base64 SHA-256 of the DER-encoded public key, not of the whole
  // certificate.
  const key = new X509Certificate(certificate).publicKey.export({ type: 'spki', format: 'der' });
  return { authority: createHash('sha256').update(key).digest('base64'), close: () => proxy.kill() };
}

async function freePort(): Promise<number> {
  // Port 0 lets the system choose one; waiting for `close` frees it before it is handed out.
  const server = createServer().listen(0, '127.0.0.1');
  await once(server, 'listening');
  const { port } = server.address() as AddressInfo;
  server.close();
  await once(server, 'close');
  return port;
}
