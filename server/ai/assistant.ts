/*
 * Gets a character's answer from a service of threads and runs, or from a single chat completion
 * where there is no assistant. askAssistant puts the question into a new or known thread, looks at
 * the run until it has ended, hands over tool outputs on the way, and then reads the newest
 * message. A reply other than 200, a run that fails or lasts too long, and a missing answer all
 * become an AiFault.
 */
import { setTimeout as pause } from 'node:timers/promises';
import type { NpcDialog } from '../../src/model/npc';
import { readReply, type AiRequest, type AiService } from './service';

export interface ToolCall {
  id: string;
  function: { arguments: string };
}

interface Run {
  id: string;
  thread_id: string;
  status: string;
  required_action?: { submit_tool_outputs: { tool_calls: ToolCall[] } } | null;
}

interface Message {
  role: string;
  content: { text: { value: string } }[];
}

export interface Exchange {
  npc: NpcDialog;
  question: string;
  /** The conversation so far; empty at the first question. */
  thread: string | undefined;
  /** Keeps the conversation for the next time. */
  begun(thread: string): Promise<void>;
  /** What the assistant asked for, as JSON text. */
  useTool(call: ToolCall): Promise<string>;
  /** Milliseconds between looks. */
  pace?: number;
}

/** A run that takes longer, in looks, is given up. */
const LOOKS = 60;
const DONE = new Set(['completed', 'failed', 'expired', 'cancelled', 'incomplete']);

export class AiFault extends Error {}

/** Asks the character's assistant, which remembers what it was asked before, and waits for the answer. */
export async function askAssistant(service: AiService, exchange: Exchange): Promise<string> {
  const { npc, question, pace = 500 } = exchange;
  const ask = async <T>(method: AiRequest['method'], path: string, body?: object): Promise<T> => {
    const reply = await service({ method, path, body }, npc);
    // The status is checked before the body is read, and only the number goes into the fault.
    if (reply.status !== 200) throw new AiFault(`The assistant answered ${reply.status}.`);
    return readReply<T>(reply);
  };
  const started = await begin(ask, exchange);
  const thread = started.thread_id;
  // Kept before the run is waited for, so that the conversation is not lost if the run fails or
  // takes too long.
  if (!exchange.thread) await exchange.begun(thread);

  let run = started;
  for (let look = 0; !DONE.has(run.status); look++) {
    // Looks 0 to 60 are allowed, which at the usual pace of 500 ms makes about 30 seconds, besides
    // the time the requests take.
    if (look > LOOKS) throw new AiFault('The assistant took too long.');
    await pause(pace);
    [run] = (await ask<{ data: [Run] }>('GET', `/v1/threads/${thread}/runs`)).data;
    const call = run.required_action?.submit_tool_outputs.tool_calls[0];
    // A run that has ended takes no more outputs, even if it still names a call; the loop's
    // condition then stops it.
    if (!call || DONE.has(run.status)) continue;
    const outputs = [{ tool_call_id: call.id, output: await exchange.useTool(call) }];
    const path = `/v1/threads/${thread}/runs/${run.id}/submit_tool_outputs`;
    // The reply is the run as it stands now, so the loop judges its new status before it pauses
    // again.
    run = await ask<Run>('POST', path, { tool_outputs: outputs });
  }
  if (run.status !== 'completed') throw new AiFault(`The assistant's run ended as ${run.status}.`);
  for (let look = 0; look <= 10; look++) {
    const [newest] = (await ask<{ data: Message[] }>('GET', `/v1/threads/${thread}/messages`)).data;
    // The newest message may still be the user's own question. Without the check of the role it
    // would be returned as the answer.
    const text = newest?.role === 'assistant' ? newest.content[0]?.text.value : undefined;
    if (text) return text;
    await pause(pace);
  }
  throw new AiFault(`Nothing was answered to "${question.slice(0, 40)}".`);
}

type Ask = <T>(method: AiRequest['method'], path: string, body?: object) => Promise<T>;

async function begin(ask: Ask, { npc, question, thread }: Exchange): Promise<Run> {
  const assistant_id = npc.assistantId;
  const message = { role: 'user', content: question };
  // Without a thread, one request makes the thread, puts the question in and starts the run; its
  // reply brings the thread's id.
  if (!thread) return ask('POST', '/v1/threads/runs', { assistant_id, thread: { messages: [message] } });
  // The message has to be in the thread before the run starts, or the assistant would answer
  // without having seen it.
  await ask('POST', `/v1/threads/${thread}/messages`, message);
  return ask('POST', `/v1/threads/${thread}/runs`, { assistant_id });
}

/** A question that stands alone, for characters without an assistant. */
export async function askOnce(service: AiService, npc: NpcDialog, question: string): Promise<string> {
  const body = { model: 'gpt-3.5-turbo', messages: [{ role: 'user', content: question }], temperature: 0.7 };
  const reply = await service({ method: 'POST', path: '/v1/chat/completions', body }, npc);
  if (reply.status !== 200) throw new AiFault(`The service answered ${reply.status}.`);
  const { choices } = readReply<{ choices: { message: { content: string } }[] }>(reply);
  // No choice, or one without content, gives an empty text and not a fault.
  return choices[0]?.message.content ?? '';
}
