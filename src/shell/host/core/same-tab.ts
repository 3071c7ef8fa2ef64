/*
 * While a visit lasts, leaving the page hands the user's record, as it is at that moment, to
 * `keepPlace`.
 */
import { keepPlace } from './kept-place';
import { duringVisits } from './visit';

duringVisits((_visit, { state }) => {
  const keep = () => keepPlace(state.instagramUser);
  window.addEventListener('pagehide', keep);
  return () => window.removeEventListener('pagehide', keep);
});
