import { mkdtemp, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { NodeIO } from '@gltf-transform/core';
import { KHRMaterialsUnlit } from '@gltf-transform/extensions';
import { Box3, Vector3 } from 'three';
import sharp from 'sharp';
import { SIDE_METRE as METRE, SIDES } from '../../src/model/furniture';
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

/** Over square tiles things are seen from halfway up, which shows their depth and height alike. */
const ABOVE = new Vector3(0, 1, 1).normalize();
/** Metres that a thing may reach each way. */
const REACH = 4;

/** Degrees that these are turned when they look aside: along their length one would see a board on end, or a line. */
const SLANTED: Readonly<Record<string, number>> = { bench: 62, bicycle: 52 };

/** Furniture: a model for 3D rooms, a picture for the shelf and for rooms of tiles, and its four sides for square ones. */
export async function buildFurniture(names = Object.keys(pieces)): Promise<void> {
  const folder = await mkdtemp(join(tmpdir(), 'furniture-'));
  const studio = await openStudio();
  for (const name of names) {
    const place = new Place();
    pieces[name]!(place);
    const model = await thingModel(name, place);
    await save(publicFile(`furniture/${name}.glb`), await packed(model));
    const upright = join(folder, `${name}.glb`);
    await writeFile(upright, await standing(model));
    await save(publicFile(`furniture/${name}.webp`), await photograph(studio, upright));
    // The left side is the right one mirrored.
    for (const [quarter, side] of SIDES.slice(0, 3).entries())
      await save(
        publicFile(`furniture/${side}/${name}.webp`),
        await fromAbove(studio, upright, side === 'right' ? (SLANTED[name] ?? 90) : quarter * 90),
      );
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

/** Its foot's middle is in the middle of the picture, which is as large as the thing reaches. */
async function fromAbove(studio: Studio, model: string, turn: number): Promise<Buffer> {
  const side = 2 * REACH * METRE;
  const shot = { model, turn, width: side, height: side, target: [0, 0, 0] as [number, number, number] };
  const eye = ABOVE.clone().multiplyScalar(DISTANCE).toArray();
  const whole = sharp(await studio.shoot({ ...shot, eye, span: 2 * REACH }));
  // What is foreshortened from up there is made good.
  const high = Math.round(side * Math.SQRT2);
  const { data, info } = await sharp(await whole.resize(side, high, { fit: 'fill' }).png().toBuffer())
    .raw()
    .toBuffer({ resolveWithObject: true });
  let [aside, along] = [0, 0];
  for (let y = 0; y < high; y++)
    for (let x = 0; x < side; x++)
      if (data[(y * side + x) * 4 + 3]! > 8) {
        aside = Math.max(aside, Math.abs(x + 0.5 - side / 2));
        along = Math.max(along, Math.abs(y + 0.5 - high / 2));
      }
  const [wide, tall] = [aside, along].map((reach) => 2 * Math.ceil(reach + 1)) as [number, number];
  return sharp(data, { raw: info })
    .extract({ left: (side - wide) / 2, top: (high - tall) / 2, width: wide, height: tall })
    .webp({ quality: 84, alphaQuality: 80, effort: 6 })
    .toBuffer();
}

if (process.argv[1] === fileURLToPath(import.meta.url))
  await buildFurniture(process.argv.length > 2 ? process.argv.slice(2) : undefined);
