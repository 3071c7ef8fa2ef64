import { drawRaceBackground } from './background';
import { recordRaceMusic } from './music';
import { drawRaceSprites } from './sprites';

/** The sheets and the music of the race. */
export async function buildRace(): Promise<void> {
  await drawRaceBackground();
  await drawRaceSprites();
  await recordRaceMusic();
}
