import { postToFrame, SHELL_EVENT } from '../../../bridge/shell-side';
import type { ToWorldMessage } from '../../../bridge/messages';
import { duringVisits } from '../core/visit';
import { GAME_FRAME } from '../core/world-port';

/** A race hears only what is posted into its frame: what a quest has earned on the way goes there, and the keys with it. */
duringVisits(({ room }, { quietly }) => {
  if (room.view !== 'RACE') return;
  const passOn = ({ detail }: CustomEventInit<ToWorldMessage>) => {
    if (detail?.kind !== 'writResult') return;
    postToFrame(GAME_FRAME, 'writResult', { params: detail.params });
    document.getElementById(GAME_FRAME)?.focus();
  };
  quietly(() => window.addEventListener(SHELL_EVENT, passOn));
  return () => window.removeEventListener(SHELL_EVENT, passOn);
});
