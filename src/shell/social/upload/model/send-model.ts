import { folders } from '../../../../catalogue';
import { newId } from '../../../../model/ids';
import { DEFAULT_WORLD } from '../../../../model/platform';
import type { Background3D } from '../../../../model/room';
import { storeFile } from '../../../services/files/store-file';
import { unlessStalled, type Progress } from '../unless-stalled';
import { placesOf, type ModelPlan } from './model-plan';

const CARD = { width: 1200, height: 600 };
/** As the sky of rooms without one. */
const SKY = '#dcebf2';

/** Stores a model and its picture; gives the scene that the room keeps. */
export async function sendModel(plan: ModelPlan, room: string, told: Progress): Promise<Background3D> {
  const folder = folders.scenes(DEFAULT_WORLD, room);
  const name = newId();
  const picture = await cardOf(plan.picture);
  const img = await unlessStalled(
    (progress, signal) => storeFile(picture, folder, progress, `${name}.jpg`, signal),
    ignored,
  );
  const modelM = await unlessStalled(
    (progress, signal) => storeFile(plan.file, folder, progress, `${name}.glb`, signal),
    told,
  );
  return { id: 0, modelM, img, ...placesOf(plan).scene };
}

const ignored = () => undefined;

async function cardOf(photo: Blob): Promise<Blob> {
  const { width, height } = CARD;
  const [canvas, drawn] = [new OffscreenCanvas(width, height), await createImageBitmap(photo)];
  const pen = canvas.getContext('2d')!;
  pen.fillStyle = SKY;
  pen.fillRect(0, 0, width, height);
  pen.imageSmoothingQuality = 'high';
  // Models are seen from above, and the corners of their square are empty.
  const side = height * 1.15;
  pen.drawImage(drawn, (width - side) / 2, (height - side) / 2, side, side);
  drawn.close();
  return canvas.convertToBlob({ type: 'image/jpeg', quality: 0.88 });
}
