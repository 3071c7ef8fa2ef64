import { save, storedFile } from '../kit/files';
import { INK } from '../kit/draw';
import { thingModel } from '../items/model-file';
import { Place } from '../places/kit/place';
import { lathe } from '../places/kit/shapes';

/** Shows where something that is carried has to go: half a metre long, it points along +z and is lit from +y. */
export async function buildArrow(): Promise<void> {
  const place = new Place();
  const outline: [number, number][] = [
    [0, -0.25],
    [0.045, -0.245],
    [0.05, -0.235],
    [0.05, 0.04],
    [0.12, 0.04],
    [0.125, 0.05],
    [0.012, 0.245],
    [0, 0.25],
  ];
  place.put(lathe(outline, 28), INK.manga, { glow: true, tone: ({ y }) => 0.9 + 2.2 * y });
  await save(storedFile('icons/Seta.glb'), await thingModel('Seta', place));
}
