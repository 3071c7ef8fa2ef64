import { duringVisits } from './visit';

/** The room's chat and its media begin anew with every room. */
duringVisits((_visit, { open }) => {
  void open.open('youtubeReload');
  void open.open('chatReload');
});
