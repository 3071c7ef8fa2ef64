import { mkdtemp, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { NodeIO } from '@gltf-transform/core';
import { KHRMaterialsUnlit } from '@gltf-transform/extensions';
import { Box3, Vector3 } from 'three';
import sharp from 'sharp';
import { thingModel } from '../items/model-file';
import { packed } from '../items/packed';
import { publicFile, save } from '../kit/files';
import { openStudio, type Studio } from '../people/render/studio';
import { Place } from '../places/kit/place';
import { pieces } from './pieces';

/** Pixels of the longer side. */
const PICTURE = 320;
/** Seen as rooms of tiles are: from one corner, so steeply that a tile is twice as wide as high. */
const FROM = new Vector3(1, Math.SQRT2 * Math.tan(Math.PI / 6), 1).normalize();
const DISTANCE = 12;

/** Furniture: a model for 3D rooms, and a picture for the shelf and for rooms of tiles. */
export async function buildFurniture(): Promise<void> {
  const folder = await mkdtemp(join(tmpdir(), 'furniture-'));
  const studio = await openStudio();
  for (const [name, build] of Object.entries(pieces)) {
    const place = new Place();
    build(place);
    const model = await thingModel(name, place);
    await save(publicFile(`furniture/${name}.glb`), await packed(model));
    const upright = join(folder, `${name}.glb`);
    await writeFile(upright, await standing(model));
    await save(publicFile(`furniture/${name}.webp`), await photograph(studio, upright));
  }
  await studio.close();
  await rm(folder, { recursive: true });
}

/** The studio's models are one piece and have y up. */
async function standing(model: Uint8Array): Promise<Uint8Array> {
  const io = new NodeIO().registerExtensions([KHRMaterialsUnlit]);
  const document = await io.readBinary(model);
  const scene = document.getRoot().listScenes()[0]!;
  const upright = document.createNode().setRotation([-Math.SQRT1_2, 0, 0, Math.SQRT1_2]);
  for (const node of scene.listChildren()) upright.addChild(node);
  scene.addChild(document.createNode('Thing').addChild(upright));
  return io.writeBinary(document);
}

async function photograph(studio: Studio, model: string): Promise<Buffer> {
  const [x0, y0, z0, x1, y1, z1] = (await studio.measure(model)) as [
    number,
    number,
    number,
    number,
    number,
    number,
  ];
  const box = new Box3(new Vector3(x0, y0, z0), new Vector3(x1, y1, z1));
  const middle = box.getCenter(new Vector3());
  const eye = middle.clone().addScaledVector(FROM, DISTANCE);
  const shot = {
    model,
    width: 900,
    height: 900,
    eye: eye.toArray(),
    target: middle.toArray(),
    span: box.getSize(new Vector3()).length() * 1.02,
  };
  const picture = await sharp(await studio.shoot(shot))
    .trim({ background: '#00000000', threshold: 0 })
    .toBuffer();
  return sharp(picture)
    .resize({ width: PICTURE, height: PICTURE, fit: 'inside' })
    .webp({ quality: 88, alphaQuality: 90 })
    .toBuffer();
}

if (process.argv[1] === fileURLToPath(import.meta.url)) await buildFurniture();
