import {
  BufferAttribute, BufferGeometry, DataArrayTexture, FrontSide, LinearFilter, LinearMipmapLinearFilter, Matrix4,
  MeshStandardMaterial, SRGBColorSpace, type IUniform, type MeshLambertMaterial, type Object3D,
} from 'three'; // prettier-ignore
import { Batch } from '../../../engine/render';
import { keepBefore } from '../../panels/before';
import type { Costume } from './costume';
import type { Figure } from './figure';
import { readPicture } from './plain';
import { createSkinMaterial, type PosesUniform } from './skin-material';

const SIZES = { position: 3, normal: 3, uv: 2, color: 3, skinIndex: 4, skinWeight: 4 } as const;
/** Each skin becomes a picture so many pixels wide and high: from afar nobody sees more. */
const PIXELS = 256;
const LAYER = PIXELS * PIXELS * 4;
/** At first there is room for so much, and later for more. */
const ROOM = { skins: 8, points: 12_000, corners: 40_000 };
/** Larger models are drawn by themselves. */
const MOST_POINTS = 8000;

/** A model as it is drawn here. */
interface Look {
  readonly shape: number;
  readonly skin: number;
}

interface Place {
  readonly id: number;
  readonly look: Look;
  seen: number;
}

/** Draws everybody who stands further away in one go, whatever they look like. */
export class Afar {
  private readonly skins: IUniform<DataArrayTexture> = { value: createSkins(ROOM.skins) };
  private readonly freeSkins: number[] = [];
  private usedSkins = 0;
  private readonly batch: Batch;
  /** What can't be drawn here has no look. */
  private readonly looks = new Map<Costume, Look | undefined>();
  private readonly places = new Map<Figure, Place>();
  private readonly told = new Matrix4();
  private frame = 0;

  constructor(world: Object3D, poses: PosesUniform) {
    this.batch = new Batch(createMaterial(poses, this.skins), ROOM.points, ROOM.corners);
    this.batch.frustumCulled = false;
    keepBefore(this.batch);
    world.add(this.batch);
  }

  begin(): void {
    this.frame += 1;
  }

  /** `place` is where its matrices begin. False for whom this is nothing. */
  push(figure: Figure, costumes: readonly Costume[], place: number, solidity: number, sun: number): boolean {
    const look = costumes.length === 1 ? this.lookOf(costumes[0]!) : undefined;
    if (!look) return false;
    const { batch, places, told } = this;
    let known = places.get(figure);
    if (known?.look !== look) {
      if (known) batch.deleteInstance(known.id);
      places.set(figure, (known = { id: batch.addInstance(look.shape), look, seen: 0 }));
    }
    known.seen = this.frame;
    const { elements } = batch.getMatrixAt(known.id, told) as Matrix4;
    const now = [place, solidity, sun, look.skin];
    if (now.every((value, i) => elements[i] === Math.fround(value))) return true;
    now.forEach((value, i) => (elements[i] = value));
    batch.setMatrixAt(known.id, told);
    return true;
  }

  finish(): void {
    for (const [figure, { id, seen }] of this.places)
      if (seen !== this.frame) {
        this.batch.deleteInstance(id);
        this.places.delete(figure);
      }
    this.batch.visible = this.places.size > 0;
  }

  /** Nobody wears it any more. */
  forget(costume: Costume): void {
    const look = this.looks.get(costume);
    this.looks.delete(costume);
    if (!look) return;
    for (const [figure, place] of this.places) if (place.look === look) this.places.delete(figure);
    this.batch.deleteGeometry(look.shape);
    this.freeSkins.push(look.skin);
  }

  private lookOf(costume: Costume): Look | undefined {
    if (!this.looks.has(costume)) this.looks.set(costume, this.learn(costume));
    return this.looks.get(costume);
  }

  private learn({ mesh: { geometry, material } }: Costume): Look | undefined {
    const { alphaTest, side, map } = material;
    const shape = !alphaTest && side === FrontSide ? shapeOf(geometry, material) : undefined;
    if (!shape) return undefined;
    const skin = this.freeSkins.pop() ?? this.usedSkins++;
    this.makeRoom();
    const { value: skins } = this.skins;
    const pixels = skins.image.data as Uint8Array;
    if (map) pixels.set(readPicture(map, PIXELS), skin * LAYER);
    else pixels.fill(255, skin * LAYER, (skin + 1) * LAYER);
    skins.addLayerUpdate(skin);
    skins.needsUpdate = true;
    return { shape: this.batch.addGeometry(shape), skin };
  }

  private makeRoom(): void {
    const { value: before } = this.skins;
    if (this.usedSkins <= before.image.depth) return;
    const skins = createSkins(before.image.depth * 2);
    (skins.image.data as Uint8Array).set(before.image.data as Uint8Array);
    for (let skin = 0; skin < before.image.depth; skin += 1) skins.addLayerUpdate(skin);
    before.dispose();
    this.skins.value = skins;
  }
}

function createSkins(count: number): DataArrayTexture {
  const skins = new DataArrayTexture(new Uint8Array(count * LAYER), PIXELS, PIXELS, count);
  skins.colorSpace = SRGBColorSpace;
  skins.magFilter = LinearFilter;
  skins.minFilter = LinearMipmapLinearFilter;
  skins.generateMipmaps = true;
  return skins;
}

/** The same numbers for every model. Those whose skin repeats itself have none: its picture lies beside others. */
function shapeOf(
  { attributes, index }: BufferGeometry,
  { color: own, vertexColors }: MeshLambertMaterial,
): BufferGeometry | undefined {
  const { count } = attributes.position!;
  if (!index || count > MOST_POINTS) return undefined;
  const shape = new BufferGeometry().setIndex(index);
  const tint = own.toArray();
  for (const [name, size] of Object.entries(SIZES)) {
    const source = name === 'color' && !vertexColors ? undefined : attributes[name];
    const values = new Float32Array(count * size);
    for (let i = 0; i < values.length; i += 1) {
      const part = i % size;
      values[i] = source ? source.getComponent((i - part) / size, part) : name === 'color' ? 1 : 0;
      if (name === 'color') values[i]! *= tint[part]!;
    }
    if (name === 'uv' && values.some((part) => part < 0 || part > 1)) return undefined;
    shape.setAttribute(name, new BufferAttribute(values, size));
  }
  return shape;
}

/** Everybody's numbers come with their place in the drawing, and their skin by its own. */
function createMaterial(poses: PosesUniform, skins: IUniform<DataArrayTexture>): MeshLambertMaterial {
  const material = createSkinMaterial(new MeshStandardMaterial({ vertexColors: true }), poses, false);
  const { onBeforeCompile } = material;
  material.onBeforeCompile = (shader, renderer) => {
    onBeforeCompile.call(material, shader, renderer);
    shader.uniforms.skins = skins;
    shader.vertexShader = shader.vertexShader
      .replace('attribute vec4 figure;', 'vec4 figure;\nvarying vec3 vSkin;')
      .replace(
        '#include <batching_vertex>',
        `figure = getBatchingMatrix(getIndirectIndex(gl_DrawID))[0];
        mat4 batchingMatrix = mat4(1.0);
        vSkin = vec3(uv, figure.w);`,
      );
    shader.fragmentShader = shader.fragmentShader
      .replace(
        '#include <common>',
        '#include <common>\nuniform lowp sampler2DArray skins;\nvarying vec3 vSkin;',
      )
      .replace('#include <map_fragment>', 'diffuseColor *= texture(skins, vSkin);');
  };
  return material;
}
