import { fileURLToPath } from 'node:url';
import { publicFile, save } from '../kit/files';
import { dusk } from './dusk';
import { places } from './places';
import { filmed } from './recorder';

const films = { dusk, places };

/** The demo world's films, or those that are named. */
export async function buildFilms(names = Object.keys(films)): Promise<void> {
  for (const [name, film] of Object.entries(films))
    if (names.includes(name)) await save(publicFile(`films/${name}.webm`), await filmed(film));
}

if (process.argv[1] === fileURLToPath(import.meta.url))
  await buildFilms(process.argv.length > 2 ? process.argv.slice(2) : undefined);
