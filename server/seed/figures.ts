import { readFileSync } from 'node:fs';
import { guestFigure } from '../../src/model/figures';
import type { UserRecord } from '../../src/model/user';
import { storageRoot } from '../files';

interface FigureFile {
  id: string;
  sex: 'M' | 'F';
  /** Model in the file storage. */
  file: string;
  thumbnail: string;
}

const list = new URL('../../assets/storage/avatars/people/people.json', import.meta.url);
const figures = JSON.parse(readFileSync(list, 'utf8')) as FigureFile[];

type Figure = Pick<
  UserRecord,
  'profile_picture' | 'avatar' | 'avatar2' | 'avatar4' | 'avatar8' | 'avatarUrl'
>;

/** A figure's portrait, model and drawn sheet, as a user record names them. */
export function figureOf(id: string): Figure {
  const figure = figures.find((one) => one.id === id);
  if (!figure) throw new Error(`There is no figure ${id}.`);
  const alike = figures.filter(({ sex }) => sex === figure.sex);
  const sheet = `avatars/${figure.sex === 'M' ? 'h' : 'm'}${alike.indexOf(figure)}.png`;
  return looks(figure.thumbnail, sheet, figure.file);
}

/** One of the figures in which guests come, by its number. */
export function visitorOf(number: number): Figure {
  const { portrait, sheet, model } = guestFigure(String(number));
  return looks(portrait, sheet, model);
}

/** Characters who are dressed from the wardrobe, so that nobody meets the same face behind two doors. */
export function neighbourOf(id: string): Figure {
  const files = `avatars/neighbours/${id}`;
  return looks(`/assets/people/neighbours/${id}.jpg`, `${files}.png`, `${files}.glb`);
}

function looks(portrait: string, sheetFile: string, model: string): Figure {
  const sheet = storedFile(sheetFile);
  return {
    profile_picture: portrait,
    avatar: sheet,
    avatar2: sheet,
    avatar4: sheet,
    avatar8: sheet,
    avatarUrl: storedFile(model),
  };
}

/** Where a file that came with the platform is downloaded. */
function storedFile(path: string): string {
  return `${storageRoot}${encodeURIComponent(path)}?alt=media`;
}
