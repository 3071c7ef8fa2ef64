import { Texture } from 'three';
import type { GLTFLoaderPlugin, GLTFParser } from 'three/examples/jsm/loaders/GLTFLoader.js';

interface Image {
  bufferView?: number;
  mimeType?: string;
}

/**
 * Pictures that lie in a model's own file. The library gives each an address and fetches it from there: the page stands
 * still until the browser has noted the address, and the picture comes late.
 */
export function embeddedPictures(parser: GLTFParser): GLTFLoaderPlugin {
  const { images = [] } = parser.json as { images?: Image[] };
  const elsewhere = parser.loadImageSource.bind(parser);
  const known = new Map<number, Promise<Texture>>();
  parser.loadImageSource = async (source, loader) => {
    const { bufferView, mimeType = '' } = images[source] ?? {};
    if (bufferView === undefined || !('isImageBitmapLoader' in loader)) return elsewhere(source, loader);
    const read = known.get(source);
    if (read) return (await read).clone();
    const picture = readPicture(parser.getDependency('bufferView', bufferView), mimeType);
    known.set(source, picture);
    // The model is shown without it.
    picture.catch((error: unknown) => console.error('A picture within a model could not be read', error));
    return picture;
  };
  return { name: 'embeddedPictures' };
}

async function readPicture(bytes: Promise<ArrayBuffer>, type: string): Promise<Texture> {
  const picture = new Blob([await bytes], { type });
  const options = { premultiplyAlpha: 'none', colorSpaceConversion: 'none' } as const;
  const texture = new Texture(await createImageBitmap(picture, options));
  texture.needsUpdate = true;
  return texture;
}
