import { createHash } from 'node:crypto';
import type { Platform, RequestHandler } from '../contracts';
import { HttpFault, answer, originOf, readBody, sendJson } from '../web/http';

/** A figure weighs a third of this. */
const LARGEST = 2 ** 20;
/** Figures are fetched right after they were made. */
const KEPT = 40;
const PLACE = /^\/avatars\/([0-9a-f]{32})\.glb$/;

const made = new WeakMap<Platform, Map<string, Buffer>>();

function figuresOf(platform: Platform): Map<string, Buffer> {
  let figures = made.get(platform);
  if (!figures) made.set(platform, (figures = new Map()));
  return figures;
}

/** A figure that was made here, by its address. */
export function madeHere(platform: Platform, address: string): Buffer | undefined {
  const [, name] = (URL.canParse(address) && PLACE.exec(new URL(address).pathname)) || [];
  return name ? figuresOf(platform).get(name) : undefined;
}

/**
 * Plays the outside service where people make their figure: its page tells the one that holds it where the finished
 * model can be fetched.
 */
export const serveAvatarCreator =
  (platform: Platform): RequestHandler =>
  (request, response, url) => {
    if (url.pathname !== '/avatars' && !PLACE.test(url.pathname)) return false;
    return answer(request, response, async () => {
      if (request.method === 'POST') {
        const model = await readBody(request, LARGEST);
        if (model.toString('latin1', 0, 4) !== 'glTF') throw new HttpFault(400, 'This is no model.');
        const name = createHash('sha256').update(model).digest('hex').slice(0, 32);
        const all = figuresOf(platform).set(name, model);
        if (all.size > KEPT) all.delete([...all.keys()][0]!);
        return sendJson(response, { glbUrl: `${originOf(request)}/avatars/${name}.glb` });
      }
      const model = madeHere(platform, url.href);
      if (!model) throw new HttpFault(404, 'There is no such figure.');
      response.writeHead(200, {
        'Content-Type': 'model/gltf-binary',
        'Content-Length': model.length,
        'Access-Control-Allow-Origin': '*',
      });
      response.end(model);
    });
  };
