/*
 * Runs the asset builders one after another and prints how long each took. Names on the command
 * line pick which of them run, not their order, and an unknown name throws before the first
 * builder starts. The quick drawings and the size report follow the loop, whichever parts were
 * picked.
 */
import { drawContactSheet } from './contact';
import { buildBeach } from './beach/build';
import { buildEmojis } from './emojis/build';
import { buildFeedPictures } from './feed/build';
import { buildFilms } from './films/build';
import { buildFonts } from './fonts/build';
import { buildFurniture } from './furniture/build';
import { buildHomes } from './homes/build';
import { buildIcons } from './icons/build';
import { buildItems } from './items/build';
import { buildMarkers } from './markers/build';
import { buildParticles } from './particles/build';
import { buildParty } from './party/build';
import { buildPeople } from './people/build';
import { buildPlaces } from './places/build';
import { buildPlots } from './plots/build';
import { fadePhotos } from './places/pictures/faded';
import { drawQuick } from './quick';
import { buildRace } from './race/build';
import { buildScreens } from './screens/build';
import { buildSheets } from './sheets/build';
import { buildSitePictures } from './site/build';
import { reportSizes } from './sizes';
import { buildSounds } from './sounds/build';
import { buildTileThings } from './tiles/build';
import { buildTown } from './town/build';
import { buildWorldParts } from './world/build';

/** In this order: pictures of later parts show the people and places of earlier ones. */
const parts: Record<string, () => Promise<void>> = {
  people: buildPeople,
  places: buildPlaces,
  photos: fadePhotos,
  homes: () => buildHomes(),
  items: buildItems,
  furniture: () => buildFurniture(),
  tiles: () => buildTileThings(),
  beach: buildBeach,
  markers: buildMarkers,
  world: buildWorldParts,
  sheets: buildSheets,
  emojis: buildEmojis,
  particles: buildParticles,
  fonts: buildFonts,
  sounds: buildSounds,
  site: buildSitePictures,
  feed: buildFeedPictures,
  icons: buildIcons,
  films: buildFilms,
  screens: buildScreens,
  race: buildRace,
  party: buildParty,
  town: buildTown,
  plots: () => buildPlots(),
  contact: drawContactSheet,
};

/** `npm run assets`: makes every default asset anew, or only the parts that are named; `sizes` makes none. */
const wanted = process.argv.slice(2);
/**
 * `sizes` is no key of the table, so it has to be let through here. Given alone, it makes the list
 * non-empty but matches no part: the loop skips them all, and just the two steps after it run.
 */
const unknown = wanted.filter((name) => name !== 'sizes' && !parts[name]);
if (unknown.length)
  throw new Error(`No such part: ${unknown.join(', ')}. There are ${Object.keys(parts).join(', ')}.`);
// String keys come back in the order they were written, so `places people` still builds people
// first. Each part is awaited, so none starts before the one ahead of it has finished.
for (const [name, build] of Object.entries(parts)) {
  if (wanted.length && !wanted.includes(name)) continue;
  const start = Date.now();
  await build();
  // In whole seconds: 400 ms is shown as 0 s.
  console.log(`${name}: ${((Date.now() - start) / 1000).toFixed(0)} s`);
}
// Some of them are copies, or put together from what was just drawn.
await drawQuick();
await reportSizes();
