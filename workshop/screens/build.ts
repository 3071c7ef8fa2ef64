import { makeFilms } from './films';
import { drawGuide } from './guide';
import { takePhotos } from './photos';
import { drawRouletteTable } from './roulette';

/** What people see while they wait, meet or learn how something is done. */
export async function buildScreens(): Promise<void> {
  await drawGuide();
  await drawRouletteTable();
  await makeFilms();
  await takePhotos();
}
