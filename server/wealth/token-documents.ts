import { isId, realtimePaths } from '../../src/catalogue';
import { platform as known, PRODUCT } from '../../src/model/platform';
import type { TokenMetadata } from '../../src/model/token-metadata';
import type { Platform, RequestHandler } from '../contracts';
import { answer, HttpFault, originOf, sendJson } from '../web/http';
import type { Unique } from './nfts';

/** Where the document behind a token answers, on this site. */
export const documentOf = (token: string, id: string): string => `/nfts/${token}/${id}.json`;

/** Older tokens name it right below the site. Theirs are the addresses of wallets: no folder has so long a name. */
const DOCUMENT = /^\/(?:nfts\/([^/]+)|([^/]{32,}))\/([^/]+)\.json$/;

/** Whom pages told where a token's document is, before there was one place for all. */
export function placedHere(url: string, token: string, id: string): string {
  return url.endsWith(`/${token}/${id}.json`) ? documentOf(token, id) : url;
}

function plainly(path: string): string {
  try {
    return decodeURIComponent(path);
  } catch {
    return '';
  }
}

/** What a token says of itself to anybody, in the form that wallets read. */
export function serveTokenDocuments({
  documents,
  realtime,
}: Pick<Platform, 'documents' | 'realtime'>): RequestHandler {
  return (request, response, url) => {
    const [, below, older, id] = DOCUMENT.exec(plainly(url.pathname)) ?? [];
    const token = below ?? older;
    if (!token || !id || !['GET', 'HEAD'].includes(request.method ?? '')) return false;
    return answer(request, response, async () => {
      const places = [documentOf(token, id), `${originOf(request)}/${token}/${id}.json`];
      const [found] = (
        await documents.query('nfts', { where: [['uri', 'in', places]], limit: 1 })
      ).values() as unknown as Iterable<Unique>;
      if (!found || !isId(id)) throw new HttpFault(404, 'There is no such token.');
      // Whoever made the thing may have said more.
      const told = /[.#$[\]]/.test(id) ? null : await realtime.get(realtimePaths.tokenMetadata(id).path);
      sendJson(response, told ?? described(found));
    });
  };
}

const described = ({ name, description, image, attributes }: Unique): TokenMetadata & { image: string } => ({
  ...{ name, description, image, symbol: '' },
  collection: { name: PRODUCT, family: PRODUCT },
  seller_fee_basis_points: 0,
  files: [{ uri: image, type: 'image/png' }],
  attributes: attributes as TokenMetadata['attributes'],
  properties: { creators: [{ address: known.nftCreator, share: 100 }], maxSupply: 1 },
});
