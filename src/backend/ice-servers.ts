import { readConfig, type PlatformConfig } from './config';

const EVERY = 6 * 3600_000;

/** The servers by which browsers find each other. Passes to them end, so the list renews itself while a page is open. */
export function iceServersOf({ iceServers }: PlatformConfig): RTCIceServer[] {
  const list = [...(iceServers ?? [])];
  const renew = async () => {
    const { iceServers = [] } = await readConfig();
    list.splice(0, list.length, ...iceServers);
  };
  if (list.some(({ credential }) => credential))
    setInterval(() => void renew().catch((error: unknown) => console.warn(error)), EVERY);
  return list;
}
