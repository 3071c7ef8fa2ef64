import { BlockList, isIP } from 'node:net';
import type { RequestHandler } from '../contracts';
import type { ServerSettings } from '../settings';
import { addressOf } from '../web/http';

const kindOf = (address: string) => (isIP(address) === 6 ? 'ipv6' : 'ipv4');

/** Whatever name people were told, the pages' host answers by the project's two as well. */
export const namesOfPages = (address: string, projectId: string): string[] => [
  ...new Set([new URL(address).host, `${projectId}.web.app`, `${projectId}.firebaseapp.com`]),
];

/**
 * The pages' host hands requests on under the container's own name: all that is asked here is asked by the pages of one
 * site, by one of its `names`. It names the asking machine in a header of its own. But anybody can ask the container
 * directly and write that header, so it is believed only from the host's own networks.
 */
export function behindPages(
  { pagesNetworks = [] }: Pick<ServerSettings, 'pagesNetworks'>,
  names: readonly string[] = [],
): RequestHandler {
  const networks = new BlockList();
  for (const [first, bits] of pagesNetworks) networks.addSubnet(first, bits, kindOf(first));
  return (request) => {
    const { headers } = request;
    const { origin = '' } = headers;
    const asked = URL.canParse(origin) ? new URL(origin).host : '';
    headers.host = names.find((name) => name === asked) ?? names[0] ?? headers.host;
    const [sender, named] = [addressOf(request), String(headers['fastly-client-ip'])];
    if (isIP(named) && networks.check(sender, kindOf(sender))) headers['x-forwarded-for'] = named;
    return false;
  };
}
