/*
 * Counts the points of whoever is signed in; the question itself isn't looked at.
 */
import { countPoints } from '../../profile/points';
import { defineFunction } from '../registry';

defineFunction('countProfilePoints', async (_question, { platform, signedIn }) => ({
  vippoints: await countPoints(platform, signedIn().uid),
}));
