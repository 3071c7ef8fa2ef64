/** As many bytes as the storage takes of one file. */
export const LARGEST = 2 * 2 ** 30;

type Kind = 'image/png' | 'image/jpeg' | 'video/mp4' | 'model/gltf-binary';

/** Pictures of some phones begin like films. */
const PICTURES_LIKE_FILMS = /^(hei|hev|mif|msf|avi)/;

/** What a file is by its first bytes, whatever it is called; undefined for what places aren't made of. */
export async function kindOf(file: Blob): Promise<Kind | undefined> {
  const bytes = new Uint8Array(await file.slice(0, 12).arrayBuffer());
  const text = String.fromCharCode(...bytes);
  if (text.startsWith('\x89PNG\r\n')) return 'image/png';
  if (text.startsWith('\xff\xd8\xff')) return 'image/jpeg';
  if (text.startsWith('glTF\x02')) return 'model/gltf-binary';
  const isFilm = text.slice(4, 8) === 'ftyp' && !PICTURES_LIKE_FILMS.test(text.slice(8));
  return isFilm && !text.startsWith('qt', 8) ? 'video/mp4' : undefined;
}
