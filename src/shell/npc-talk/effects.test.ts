/*
 * Checks chooseNode against a mocked server call: each of three refusals has to come back as the
 * character's line, without a dialog being opened as well.
 */
import { expect, test, vi } from 'vitest';
import { call } from '../../backend/call';
import type { TellHost } from '../host/quests/tell';
import { chooseNode } from './effects';

vi.mock('../../backend/call', () => ({ call: vi.fn() }));
vi.stubGlobal('document', { documentElement: { lang: 'pt' } });

test.each([
  [{ what: 'wait', minutes: 5 }, 'NPC_WAIT_TEXT'],
  [{ what: 'hadIt' }, 'NPC_HAD_IT_TEXT'],
  [{ what: 'empty' }, 'QUEST_EMPTY'],
])(
  'who asks for a gift and gets none (%j) hears why instead of the generous line, and only there',
  async (news, line) => {
    // The answer has neither a line nor a quest. That matters for 'empty', which counts as a
    // refusal only when no quest came with it.
    vi.mocked(call).mockResolvedValueOnce({ news: [news] });
    const ask = vi.fn();
    const host = { state: {}, dialogs: { ask }, text: (key: string) => key } as unknown as TellHost;
    expect(await chooseNode(host, { npc: 'cida', node: 'questions.4' }, Promise.resolve())).toBe(line);
    expect(ask).not.toHaveBeenCalled();
  },
);
