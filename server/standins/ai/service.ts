/*
 * Answers requests by their path: single chats, speech, transcriptions, and threads whose state is
 * kept in `documents`. Posting to a thread only adds what the user said; starting a run works out
 * the answer at once and stores it with the run, so reading runs or messages later just reports
 * what is stored. A question about tasks is the exception: its run waits with `requires_action`
 * until the outputs are handed in, and these become the answer.
 */
import { newId } from '../../../src/model/ids';
import type { NpcDialog } from '../../../src/model/npc';
import { voiceHeight } from '../../../src/model/voices';
import type { Documents, Fields } from '../../contracts';
import { jsonReply, type AiReply, type AiRequest, type AiService } from '../../ai/service';
import { readForm } from '../../functions/form';
import { speak, think } from './apart';
import type { Said } from './mind';

/** Nothing on this machine understands recordings: whoever speaks is heard to say this. */
const HEARD = 'Que horas são?';
/** Smaller recordings hold no word. */
const SHORTEST = 1000;
/**
 * Counts questions and answers together, so 40 entries are about twenty exchanges. What falls out
 * is forgotten, even a name the user gave, since names are looked up in the kept lines.
 */
const KEPT = 40;

interface Thread {
  said: Said[];
  /**
   * Only the latest run is kept. `asksFor` names the list it waits for; absent or null means that
   * nothing is awaited.
   */
  run?: { id: string; at: number; asksFor?: string | null };
}

/**
 * The defaults keep a missing field from being read out as the word "undefined".
 */
const aloud = ({ input = '', voice = '' }: Record<string, unknown>) =>
  speak(String(input), voiceHeight(String(voice)));

/**
 * Plays the outside service on this machine: the same paths and forms, with answers from the character's own
 * record. Conversations are kept, so that a character remembers.
 */
export function createStandIn(documents: Documents, now = Date.now): AiService {
  const place = (thread: string) => `assistant-threads/${thread}`;
  const read = async (id: string) => (await documents.get(place(id))) as unknown as Thread | undefined;
  // Cuts a copy, from the front, so the newest lines stay and the caller's thread keeps its
  // length.
  const write = (id: string, thread: Thread) =>
    documents.set(place(id), { ...thread, said: thread.said.slice(-KEPT) } as unknown as Fields);

  // The reply says `queued` although the answer is already stored by then; the next look at the
  // run finds it completed, or waiting for a list.
  const start = async (id: string, thread: Thread, npc: NpcDialog | undefined): Promise<AiReply> => {
    const list = listAskedFor(npc, thread.said.at(-1)?.text ?? '');
    const run = { id: `run${newId()}`, at: now(), ...(list && { asksFor: list }) };
    // The question has to be the last entry here, as the answer is sought for the last thing the
    // user said. With a list to fetch, nothing is added yet.
    if (!list) thread.said.push({ role: 'assistant', text: await think(npc, thread.said, new Date(now())) });
    await write(id, { ...thread, run });
    return jsonReply({ id: run.id, thread_id: id, status: 'queued' });
  };

  return async (request, npc) => {
    const { method, path } = request;
    const body = (request.body ?? {}) as Record<string, unknown>;
    if (path === '/v1/chat/completions') return chat(body, npc, now);
    if (path === '/v1/audio/speech') return { status: 200, type: 'audio/wav', body: await aloud(body) };
    if (path === '/v1/audio/transcriptions') return hear(request);
    if (path === '/v1/threads/runs') {
      const { messages = [] } = (body['thread'] ?? {}) as { messages?: { content: string }[] };
      return start(`thread${newId()}`, { said: messages.map(({ content }) => asked(content)) }, npc);
    }
    const [, id = '', rest = ''] = /^\/v1\/threads\/(\w+)\/(.+)$/.exec(path) ?? [];
    const thread = id ? await read(id) : undefined;
    if (!thread) return jsonReply({ error: { message: 'There is no such thread.' } }, 404);
    if (rest === 'messages' && method === 'POST') {
      await write(id, { ...thread, said: [...thread.said, asked(String(body['content']))] });
      return jsonReply({ role: 'user' });
    }
    // Newest first. The copy is needed because `reverse` changes the array it is called on.
    if (rest === 'messages') return jsonReply({ data: [...thread.said].reverse().map(messageOf) });
    if (rest === 'runs' && method === 'POST') return start(id, thread, npc);
    if (rest === 'runs') return jsonReply({ data: [runOf(id, thread)] });
    if (!rest.endsWith('/submit_tool_outputs')) return jsonReply({ error: { message: 'Not found.' } }, 404);
    // One output is enough, because `runOf` never asks for more than one call.
    const [{ output }] = body['tool_outputs'] as [{ output: string }];
    const said: Said[] = [...thread.said, { role: 'assistant', text: tasksIn(output) }];
    // Keeps the run's id, while the null turns its status from `requires_action` to `completed`.
    const run = { ...thread.run!, asksFor: null };
    await write(id, { said, run });
    return jsonReply(runOf(id, { said, run }));
  };
}

const asked = (text: string): Said => ({ role: 'user', text });
const messageOf = ({ role, text }: Said) => ({ role, content: [{ type: 'text', text: { value: text } }] });

function runOf(thread_id: string, { run }: Thread) {
  if (!run) return { id: '', thread_id, status: 'failed' };
  // The call's id is derived from the run's, so repeated reads name the same call.
  const call = { id: `call${run.id}`, function: { arguments: JSON.stringify({ panelId: run.asksFor }) } };
  return run.asksFor
    ? {
        id: run.id,
        thread_id,
        status: 'requires_action',
        required_action: { type: 'submit_tool_outputs', submit_tool_outputs: { tool_calls: [call] } },
      }
    : { id: run.id, thread_id, status: 'completed' };
}

/** A character may know a list of a task board, which is fetched when somebody asks for tasks. */
const listAskedFor = (npc: NpcDialog | undefined, question: string): string | undefined =>
  typeof npc?.['taskList'] === 'string' && /\b(tarefas?|tareas?|tasks?|pendentes?|to-?dos?)\b/i.test(question)
    ? npc['taskList']
    : undefined;

/**
 * Two tasks, "Paint" for a and b and "Sweep" for nobody, become "• Paint (a, b)" and "• Sweep" on
 * lines of their own. An empty list gives "–", so the answer is not blank.
 */
function tasksIn(output: string): string {
  const tasks = JSON.parse(output) as { taskName: string; user: string[] }[];
  return (
    tasks
      .map(({ taskName, user }) => `• ${taskName}${user.length ? ` (${user.join(', ')})` : ''}`)
      .join('\n') || '–'
  );
}

async function chat(
  body: Record<string, unknown>,
  npc: NpcDialog | undefined,
  now: () => number,
): Promise<AiReply> {
  const messages = body['messages'];
  if (!body['model'] || !Array.isArray(messages))
    return jsonReply({ error: { message: '"model" and "messages" are needed.' } }, 400);
  // System messages are left out, or instructions would count as something the character said:
  // every role but `user` becomes `assistant`.
  const said = (messages as { role: string; content: string }[])
    .filter(({ role }) => role !== 'system')
    .map(({ role, content }): Said => ({
      role: role === 'user' ? 'user' : 'assistant',
      text: String(content),
    }));
  const content = await think(npc, said, new Date(now()));
  return jsonReply({ choices: [{ message: { role: 'assistant', content } }] });
}

function hear({ body, type }: AiRequest): AiReply {
  const file = body instanceof Uint8Array ? readForm(Buffer.from(body), type).files.get('file') : undefined;
  if (!file) return jsonReply({ error: { message: 'A recording is needed.' } }, 400);
  return jsonReply({ text: file.size < SHORTEST ? '' : HEARD });
}
