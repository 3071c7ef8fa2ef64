import { duringVisits } from './visit';

/** The room's chat and its media begin anew with every room. What plays in one doesn't follow the user. */
duringVisits((_visit, { open, state }) => {
  void open.open('youtubeReload');
  void open.open('chatReload');
  return () => void Object.assign(state, { stream: '', selectedItem: null });
});
