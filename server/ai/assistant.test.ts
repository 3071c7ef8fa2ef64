/*
 * Runs askAssistant against two services: one that holds a conversation over documents in memory,
 * and one whose run stays in a given status. The first shows that the thread handed to begun
 * carries later questions and that a tool's output finds its way into the answer. The second shows
 * that both endless and failed runs end in an AiFault. A pace of 0 keeps the waiting short.
 */
import { expect, test } from 'vitest';
import type { NpcDialog } from '../../src/model/npc';
import type { Documents, Fields } from '../contracts';
import { createStandIn } from '../standins/ai/service';
import { AiFault, askAssistant, type Exchange } from './assistant';
import { jsonReply, type AiService } from './service';

const npc: NpcDialog = {
  id: 'nilo',
  name: 'Nilo',
  welcome: 'Oi',
  questions: [{ id: 1, question: 'Quando sobe a maré?', answer: 'Às seis.' }],
  assistantId: 'a',
  taskList: 'l1',
};

function memory(): Documents {
  const kept = new Map<string, Fields>();
  return {
    // Copies go in and out, so changing an object afterwards does not change what is kept.
    get: async (path: string) => structuredClone(kept.get(path)),
    set: async (path: string, fields: Fields) => void kept.set(path, structuredClone(fields)),
  } as Partial<Documents> as Documents;
}

test('a conversation is begun once, remembers, and hands over what the assistant asks for', async () => {
  const service = createStandIn(memory());
  const threads: string[] = [];
  const ask = (question: string) =>
    askAssistant(service, {
      npc,
      question,
      thread: threads[0],
      begun: async (thread) => void threads.push(thread),
      useTool: async ({ function: { arguments: given } }) =>
        JSON.stringify([{ id: '1', user: ['Ana'], taskName: `Regar ${JSON.parse(given).panelId}` }]),
      pace: 0,
    });
  // Quotes, a backslash and a line break in the question must survive being packed as JSON.
  expect(await ask('Me chamo "Ana"\\\ne você?')).toContain('Ana');
  expect(await ask('obrigada')).toContain('Ana');
  // The 'l1' is the character's taskList, which came to useTool as panelId.
  expect(await ask('Quais são as tarefas?')).toBe('• Regar l1 (Ana)');
  expect(await ask('e a maré?')).toBe('Às seis.');
  expect(threads).toHaveLength(1);
});

test('a run that never ends, or fails, is given up', async () => {
  const stuck =
    (status: string): AiService =>
    async ({ path }) =>
      jsonReply(
        path.endsWith('/runs') && path.includes('t1')
          ? { data: [{ status }] }
          : { thread_id: 't1', status: 'queued' },
      );
  const exchange = {
    npc,
    question: 'x',
    thread: undefined,
    begun: async () => {},
    pace: 0,
  } as Partial<Exchange>;
  // 'queued' uses up all the looks, while 'expired' ends the loop at the first one and fails for
  // not being 'completed'.
  for (const status of ['queued', 'expired'])
    await expect(askAssistant(stuck(status), exchange as Exchange)).rejects.toThrow(AiFault);
});
