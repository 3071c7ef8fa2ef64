import { buildClickHand } from './click-hand';
import { buildHealthBar } from './health';
import { writeOfficeMap } from './office-map';
import { drawOfficeTiles } from './office-tiles';
import { buildTiles } from './tiles';

/** Pictures of equal cells that all flat rooms share, and the map that offices begin with. */
export async function buildSheets(): Promise<void> {
  await buildTiles();
  await buildClickHand();
  await buildHealthBar();
  await drawOfficeTiles();
  await writeOfficeMap();
}
