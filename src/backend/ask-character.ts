import { call } from './call';

/**
 * The answer of a character that thinks for itself (`npc.isAI`), which remembers what the user asked before;
 * undefined when it has none. Throws `CallRefused`.
 */
export async function askCharacter(
  npc: { id: string; company?: string | undefined },
  question: string,
): Promise<string | undefined> {
  const { id, company } = npc;
  const { answer } = await call('askCharacter', { npc: id, question, ...(company && { company }) });
  return answer ?? undefined;
}
