import { lookup, type LookupAddress } from 'node:dns';
import { get as getPlain, type IncomingMessage, type RequestOptions } from 'node:http';
import { get as getSecure } from 'node:https';
import { BlockList, isIP } from 'node:net';
import { HttpFault } from '../web/http';

const LARGEST = 25 * 2 ** 20;
const PATIENCE = 20_000;
const REDIRECTS = 3;

/** Addresses of this machine, of its neighbours and of nobody in particular. */
const inside = new BlockList();
for (const network of [
  '0.0.0.0/8',
  '10.0.0.0/8',
  '100.64.0.0/10',
  '127.0.0.0/8',
  '169.254.0.0/16',
  '172.16.0.0/12',
  '192.0.0.0/24',
  '192.168.0.0/16',
  '198.18.0.0/15',
  '224.0.0.0/3',
]) {
  const [address, bits] = network.split('/');
  inside.addSubnet(address!, Number(bits), 'ipv4');
}

/** Of the newer addresses only the public range counts, without the parts of it that lead back to older ones. */
export function isOutside(address: string): boolean {
  if (isIP(address) === 4) return !inside.check(address);
  return /^[23]/.test(address) && !/^(2002|2001:0?0?0?0?:|2001::|2001:db8)/i.test(address);
}

export interface OutsideFile {
  bytes: Uint8Array;
  contentType: string;
}

/**
 * Fetches a file for somebody who names its address. Only machines out in the world are asked, whatever a name or
 * a redirect leads to.
 */
export async function outsideFile(
  address: string,
  mayAsk = isOutside,
  redirects = REDIRECTS,
): Promise<OutsideFile> {
  const url = URL.canParse(address) ? new URL(address) : undefined;
  if (!url || !/^https?:$/.test(url.protocol))
    throw new HttpFault(400, 'Only http and https addresses are copied.');
  const answer = await ask(url, mayAsk);
  const { statusCode = 0, headers } = answer;
  if (statusCode >= 300 && statusCode < 400 && headers.location && redirects > 0) {
    answer.destroy();
    return outsideFile(new URL(headers.location, url).href, mayAsk, redirects - 1);
  }
  if (statusCode !== 200) {
    answer.destroy();
    throw new HttpFault(502, `The other side answered ${statusCode}.`);
  }
  return { bytes: await bytesOf(answer), contentType: headers['content-type'] ?? 'application/octet-stream' };
}

function ask(url: URL, mayAsk: (address: string) => boolean): Promise<IncomingMessage> {
  const refusal = () => new HttpFault(400, 'This address is not open to the world.');
  const host = url.hostname.replace(/^\[|\]$/g, '');
  if (isIP(host) && !mayAsk(host)) throw refusal();
  const options: RequestOptions = {
    signal: AbortSignal.timeout(PATIENCE),
    // Checked where the connection is made: the name cannot mean another machine a moment later.
    lookup: (name, wanted, found) =>
      lookup(name, { ...wanted, all: true }, (error, addresses) => {
        const open = (addresses ?? []).filter(({ address }) => mayAsk(address));
        if (error || open.length === 0) found(error ?? refusal(), '', 4);
        else if (wanted.all) (found as (error: null, all: LookupAddress[]) => void)(null, open);
        else found(null, open[0]!.address, open[0]!.family);
      }),
  };
  return new Promise((answered, failed) => {
    const get = url.protocol === 'https:' ? getSecure : getPlain;
    get(url, options, answered).on('error', (error) =>
      failed(error instanceof HttpFault ? error : new HttpFault(502, 'The other side did not answer.')),
    );
  });
}

async function bytesOf(answer: IncomingMessage): Promise<Uint8Array> {
  const parts: Buffer[] = [];
  let size = 0;
  for await (const part of answer as AsyncIterable<Buffer>) {
    size += part.length;
    if (size > LARGEST) throw new HttpFault(413, 'The file is too large.');
    parts.push(part);
  }
  return Buffer.concat(parts);
}
