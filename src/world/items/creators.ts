import {
  CanvasTexture,
  CircleGeometry,
  DoubleSide,
  Group,
  Mesh,
  MeshBasicMaterial,
  PlaneGeometry,
  Sprite,
  SpriteMaterial,
  SRGBColorSpace,
  type MeshStandardMaterial,
  type Object3D,
} from 'three';
import type { ColourEntry, ItemDocument } from '../../model/item';
import { hideMarked } from '../carry/held-variant';
import type { RoomModels } from './room-models';

/** Flat, and seen from both sides. It can't hide itself, so it needn't be drawn once for each. */
const SHEET = { side: DoubleSide, transparent: true, forceSinglePass: true };

const PIXELS = 512;
/** Things without a size of their own, in metres. */
const USUAL = 0.5;
const LARGEST = 15;

/** What a thing looks like: its model, a disc with its text, or its picture. */
export async function createObject(record: ItemDocument, models: RoomModels): Promise<Object3D | undefined> {
  const { model, fbx, text, thumbnail } = record;
  if (model || fbx) {
    const object = recoloured(await models.model(model || fbx!, record), record.colours);
    hideMarked(object);
    return object;
  }
  if (text) return createText(text, record);
  return thumbnail ? createPicture(thumbnail, record, models) : undefined;
}

/** Fixed pictures hang as they were hung. Loose ones stand on their place and face whoever looks. */
async function createPicture(thumbnail: string, record: ItemDocument, models: RoomModels): Promise<Object3D> {
  const { texture, dimensions: { x = 0, y = 0 } = {} } = await models.picture(thumbnail, record);
  // Older lists of pictures count in pixels.
  const metre = Math.max(x, y) > LARGEST ? Math.max(x, y) / USUAL : 1;
  const width = record.dimension?.x || x / metre || USUAL;
  const height = record.dimension?.y || y / metre || width;
  if (record.static) {
    const look = { map: texture, ...SHEET, depthWrite: false, toneMapped: false };
    return new Mesh(new PlaneGeometry(width, height), new MeshBasicMaterial(look));
  }
  // Smoke and light behind it are seen wherever the picture is empty.
  const sprite = new Sprite(new SpriteMaterial({ map: texture, alphaTest: 0.1, toneMapped: false }));
  sprite.scale.set(width, height, 1);
  sprite.center.set(0.5, 0);
  // The thing's own scale comes on top of the picture's size.
  return new Group().add(sprite);
}

function createText(text: string, { dimension, opacity = 0.5 }: ItemDocument): Object3D {
  const canvas = document.createElement('canvas');
  canvas.width = canvas.height = PIXELS;
  const context = canvas.getContext('2d')!;
  context.fillStyle = `rgb(255 255 255 / ${opacity})`;
  context.fillRect(0, 0, PIXELS, PIXELS);
  context.fillStyle = '#000';
  context.textAlign = 'center';
  context.textBaseline = 'middle';
  const lines = text.split('\n');
  const size = Math.min(100, (PIXELS * 1.4) / Math.max(4, ...lines.map(({ length }) => length)));
  context.font = `600 ${size}px 'Gabarito Variable', sans-serif`;
  lines.forEach((line, i) =>
    context.fillText(line, PIXELS / 2, PIXELS / 2 + (i - (lines.length - 1) / 2) * size * 1.2),
  );
  const map = new CanvasTexture(canvas);
  map.colorSpace = SRGBColorSpace;
  const material = new MeshBasicMaterial({ map, ...SHEET, toneMapped: false });
  return new Mesh(new CircleGeometry(dimension?.x || USUAL, 32), material);
}

/** Materials are shared between copies, so a thing with colours of its own gets its own. */
function recoloured(model: Object3D, colours: readonly ColourEntry[] = []): Object3D {
  const wanted = new Map(
    colours.filter(({ value }) => value).map(({ property, value }) => [property, value]),
  );
  if (!wanted.size) return model;
  model.traverse((node) => {
    const mesh = node as Mesh<PlaneGeometry, MeshStandardMaterial>;
    const colour = mesh.isMesh && !Array.isArray(mesh.material) && wanted.get(mesh.material.name);
    if (!colour) return;
    mesh.material = mesh.material.clone();
    mesh.material.color.set(colour);
  });
  return model;
}
