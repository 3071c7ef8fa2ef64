import {
  Box3,
  Group,
  Vector3,
  type Material,
  type Mesh,
  type MeshStandardMaterial,
  type Object3D,
} from 'three';
import type { ItemBox, ItemColour } from '../../bridge/editor';
import { pointOf } from '../../model/spacial';
import { readFbx } from '../rooms/fbx';
import { disposeModel, loadGltf } from '../rooms/model-loader';
import { scaledTo, TILE_RISE, type Studio } from './studio';
import { upright } from './upright';

const PIXELS = 256;
/** Air around the item. */
const MARGIN = 1.08;
export const CORNER = Math.PI / 4;

/** An item on the table: seen from above, turned and recoloured as its owner likes. */
export class ItemPhoto {
  angle = CORNER;
  private readonly table = new Group();
  private readonly middle = new Vector3();
  private readonly bounds = new Box3();
  private reach = 1;
  private size = 1;

  /** Items are modelled as the world stands: z is up. */
  constructor(private readonly studio: Studio) {
    studio.scene.add(this.table);
  }

  async load(address: string, size = 1): Promise<ItemColour[]> {
    this.size = size > 0 ? size : 1;
    this.angle = CORNER;
    for (const model of [...this.table.children]) disposeModel(model);
    this.table.add(await loadModel(address));
    this.bounds.setFromObject(this.table).getCenter(this.middle);
    this.reach = this.bounds.getSize(new Vector3()).length() || 1;
    return this.materials().map(({ name }) => ({ property: name, value: '' }));
  }

  /** The room that it takes. */
  get box(): ItemBox {
    const { min, max } = this.bounds;
    return { min: pointOf(min), max: pointOf(max) };
  }

  paint(colours: readonly ItemColour[]): void {
    for (const { property, value } of colours)
      for (const material of this.materials())
        if (value && material.name === property) material.color?.set(value);
  }

  draw(pixels: number): void {
    const { middle, reach, angle, size } = this;
    const span = reach * MARGIN * size;
    this.studio.draw({ middle, span, angle, rise: TILE_RISE }, pixels);
  }

  photograph(pixels = Math.round(PIXELS * this.size)): HTMLCanvasElement {
    this.draw(pixels * 2);
    return scaledTo(this.studio.canvas, pixels);
  }

  /** Each once, in the order of the model. */
  private materials(): MeshStandardMaterial[] {
    const found = new Set<Material>();
    this.table.traverse((node) => {
      for (const material of [(node as Mesh).material ?? []].flat()) found.add(material);
    });
    return [...found] as MeshStandardMaterial[];
  }
}

/** What a file holds is told by how it begins, not by its name. */
async function loadModel(address: string): Promise<Object3D> {
  const answer = await fetch(address);
  if (!answer.ok) throw new Error(`The model could not be fetched (${answer.status}).`);
  const file = await answer.arrayBuffer();
  const start = new TextDecoder().decode(file.slice(0, 4));
  if (['glTF', '{'].some((sign) => start.startsWith(sign))) return (await loadGltf(address)).scene;
  return upright(readFbx(file, address));
}
