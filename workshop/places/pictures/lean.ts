import sharp from 'sharp';
import { LEAN_PART } from '../../../src/model/room/first-form';

/** Small forms of a room's floors, shown while the large ones are on their way. */
export async function leanFloors(folder: string): Promise<void> {
  for (const name of ['bg', 'fg']) {
    const floor = sharp(`${folder}${name}.webp`);
    const { width, height } = await floor.metadata();
    await floor
      .resize(Math.round(width / LEAN_PART), Math.round(height / LEAN_PART), { fit: 'fill' })
      .webp({ quality: 50, alphaQuality: 60, effort: 6 })
      .toFile(`${folder}${name}-lean.webp`);
  }
}

/** The photo that lies behind the room's name until it is there. */
export async function leanPhoto(folder: string, name: string): Promise<void> {
  await sharp(`${folder}${name}.jpg`)
    .resize(480)
    .webp({ quality: 40, effort: 6 })
    .toFile(`${folder}${name}-lean.webp`);
}
