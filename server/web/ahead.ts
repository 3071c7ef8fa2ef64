import { functionAddress } from '../../src/catalogue';

/** Where this server answers functions. */
export const functionBases = { main: '/functions/main', wallet: '/functions/wallet' };

/**
 * What browsers ask for before they have read the page. Whoever enters a world waits for the platform's settings first,
 * and then for the room's record.
 */
export function askedAhead({ pathname, searchParams }: URL): Record<string, string> {
  if (!/^\/game(event)?(\/|$)/.test(pathname)) return {};
  const id = searchParams.get('room');
  const room =
    id && functionAddress({ functions: functionBases }, 'getObjectById', { collection: 'rooms', id });
  const links = ['/config.json', ...(room ? [room] : [])].map(
    (address) => `<${address}>; rel=preload; as=fetch; crossorigin`,
  );
  return { Link: links.join(', ') };
}
