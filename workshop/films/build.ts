/*
 * Renders the demo world's films and saves them one after another. Drawn films become WebM, the
 * stage becomes MP4, and each course gets a film and a numbered still for each of its steps. A
 * name that matches nothing is passed over without an error.
 */
import { fileURLToPath } from 'node:url';
import sharp from 'sharp';
import { publicFile, save } from '../kit/files';
import { courses } from './courses';
import { dusk } from './dusk';
import { places, stroll } from './places';
import { broadcast, filmed, stillsOf } from './recorder';
import { stage } from './stage';

const films = { dusk, places, stroll };

/** The demo world's films, or those that are named. */
export async function buildFilms(names = [...Object.keys(films), 'stage', 'courses']): Promise<void> {
  for (const [name, film] of Object.entries(films))
    if (names.includes(name)) await save(publicFile(`films/${name}.webm`), await filmed(film));
  if (names.includes('stage')) await save(publicFile('films/stage.mp4'), await broadcast(stage));
  if (names.includes('courses')) await buildCourses();
}

/** Courses show a film, and a moment of it at each step. */
async function buildCourses(): Promise<void> {
  for (const [name, { film, steps }] of Object.entries(courses)) {
    await save(publicFile(`courses/${name}.webm`), await filmed(film));
    for (const [i, still] of (await stillsOf(film, steps)).entries())
      await save(
        publicFile(`courses/${name}-${i + 1}.webp`),
        await sharp(still).webp({ quality: 82, effort: 6 }).toBuffer(),
      );
  }
}

// Words after the script's path choose the films. Without any, `undefined` lets the default list
// stand, whereas an empty array would build nothing.
if (process.argv[1] === fileURLToPath(import.meta.url))
  await buildFilms(process.argv.length > 2 ? process.argv.slice(2) : undefined);
