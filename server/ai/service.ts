import type { NpcDialog } from '../../src/model/npc';
import type { Platform, Settings } from '../contracts';
import { createStandIn } from '../standins/ai/service';

export interface AiRequest {
  method: 'GET' | 'POST';
  /** From `/v1` on. */
  path: string;
  /** A record goes out as JSON, bytes as they are. */
  body?: object | undefined;
  type?: string | undefined;
}

export interface AiReply {
  status: number;
  type: string;
  body: Uint8Array;
}

/** Thinks for characters. `npc` is whose thoughts they are, where the request belongs to one. */
export type AiService = (request: AiRequest, npc?: NpcDialog) => Promise<AiReply>;

/** The service that the settings name; without one, characters answer from their own records. */
export const aiOf = (platform: Platform): AiService =>
  platform.settings.ai ? outside(platform, platform.settings.ai) : createStandIn(platform.documents);

const PATIENCE = 30_000;

/** A character may have a key of its own. No key ever leaves the server. */
function outside({ documents }: Platform, { address, key }: NonNullable<Settings['ai']>): AiService {
  return async ({ method, path, body, type = 'application/json' }, npc) => {
    // Older characters carry it in their own record.
    const own = npc && ((await documents.get(`npc-secrets/${npc.id}`))?.AIKey ?? npc['AIKey']);
    const asked = {
      method,
      headers: {
        'Content-Type': type,
        Authorization: typeof own === 'string' ? own : `Bearer ${key}`,
        ...(path.startsWith('/v1/threads') && { 'OpenAI-Beta': 'assistants=v2' }),
      },
      ...(body && {
        body: body instanceof Uint8Array ? (body as Uint8Array<ArrayBuffer>) : JSON.stringify(body),
      }),
      signal: AbortSignal.timeout(PATIENCE),
    };
    try {
      const answer = await fetch(address + path, asked);
      const bytes = new Uint8Array(await answer.arrayBuffer());
      return { status: answer.status, type: answer.headers.get('content-type') ?? '', body: bytes };
    } catch (error) {
      console.error(`The service that thinks for characters can't be reached at ${address}:`, String(error));
      return { status: 504, type: '', body: new Uint8Array() };
    }
  };
}

export const jsonReply = (record: object, status = 200): AiReply => ({
  status,
  type: 'application/json',
  body: new TextEncoder().encode(JSON.stringify(record)),
});

export const readReply = <T>({ body }: AiReply): T => JSON.parse(new TextDecoder().decode(body)) as T;
