import { BlockList, isIP } from 'node:net';
import type { RequestHandler } from '../contracts';
import type { ServerSettings } from '../settings';
import { addressOf } from '../web/http';

const kindOf = (address: string) => (isIP(address) === 6 ? 'ipv6' : 'ipv4');

/**
 * The pages' host hands requests on under the container's own name: all that is asked here is asked by the pages of one
 * site. It names the asking machine in a header of its own. But anybody can ask the container directly and write that
 * header, so it is believed only from the host's own networks.
 */
export function behindPages({
  address,
  pagesNetworks = [],
}: Pick<ServerSettings, 'address' | 'pagesNetworks'>): RequestHandler {
  const host = address && new URL(address).host;
  const networks = new BlockList();
  for (const [first, bits] of pagesNetworks) networks.addSubnet(first, bits, kindOf(first));
  return (request) => {
    const { headers } = request;
    if (host) headers.host = host;
    const [sender, named] = [addressOf(request), String(headers['fastly-client-ip'])];
    if (isIP(named) && networks.check(sender, kindOf(sender))) headers['x-forwarded-for'] = named;
    return false;
  };
}
