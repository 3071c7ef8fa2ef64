import { drawRaceBackground } from './background';
import { recordRaceMusic } from './music';
import { drawRacePoster } from './poster';
import { drawRaceSprites } from './sprites';

/** The sheets, the poster and the music of the race. */
export async function buildRace(): Promise<void> {
  await drawRaceBackground();
  await drawRaceSprites();
  await drawRacePoster();
  await recordRaceMusic();
}
