/*
 * Merges people into a single mesh with one material, so that a crowd costs little to draw. A
 * costume is learnt once as a look: a plain shape and a layer in the shared skin texture. Each
 * figure gets a copy of that shape marked with their number, and the number leads the shader to
 * their four values in a small data texture. For each picture `begin` comes first, then a `push`
 * for everybody to be shown, then `finish`, which hides whoever wasn't pushed.
 */
import {
  BufferAttribute, BufferGeometry, DataArrayTexture, DataTexture, FloatType, FrontSide, LinearFilter,
  LinearMipmapLinearFilter, Matrix4, MeshStandardMaterial, NearestFilter, RGBAFormat, SRGBColorSpace, type IUniform,
  type MeshLambertMaterial, type Object3D,
} from 'three'; // prettier-ignore
import { Together } from '../../../engine/render';
import { keepBefore } from '../../panels/before';
import type { Costume } from './costume';
import type { Figure } from './figure';
import { readPicture } from './plain';
import { createSkinMaterial, type PosesUniform } from './skin-material';

const SIZES = { position: 3, normal: 3, uv: 2, color: 3, skinIndex: 4, skinWeight: 4 } as const;
/** Each skin becomes a picture so many pixels wide and high: from afar nobody sees more. */
const PIXELS = 256;
const LAYER = PIXELS * PIXELS * 4;
/** At first there is room for so many, and later for more. */
const SKINS = 8;
/** So many people at most. Everybody else is drawn model by model. */
const PEOPLE = 1024;
/** Larger models are drawn by themselves. */
const MOST_POINTS = 8000;
const HERE = new Matrix4();

/** A model as it is drawn here. */
interface Look {
  readonly shape: BufferGeometry;
  readonly skin: number;
}

interface Person {
  readonly look: Look;
  /** The shape, with the person's number at each of its points. */
  readonly shape: BufferGeometry;
  readonly number: number;
  /** While they are drawn. */
  id?: number;
  /**
   * The frame of the last `push`. If it isn't the current one, `finish` hides the person.
   */
  seen: number;
}

/** Draws everybody who stands further away in one go, whatever they look like. */
export class Afar {
  /**
   * The shader holds on to this wrapper, so a larger texture can take the place of `value` without
   * a new material.
   */
  private readonly skins: IUniform<DataArrayTexture> = { value: createSkins(SKINS) };
  private readonly freeSkins: number[] = [];
  private usedSkins = 0;
  /** Where everybody's matrices begin, how solid they are, how much sun falls on them, and their skin. */
  private readonly figures = createFigures();
  /**
   * Counts down, so that `pop` hands out 0 first, then 1. Numbers given back are used again before
   * new ones.
   */
  private readonly freeNumbers = Array.from({ length: PEOPLE }, (_, number) => PEOPLE - 1 - number);
  private readonly material: MeshLambertMaterial;
  private drawn: Together | undefined;
  /** What can't be drawn here has no look. */
  private readonly looks = new Map<Costume, Look | undefined>();
  private readonly people = new Map<Figure, Person>();
  private frame = 0;

  constructor(
    private readonly world: Object3D,
    poses: PosesUniform,
  ) {
    this.material = createMaterial(poses, this.skins, this.figures);
  }

  begin(): void {
    this.frame += 1;
  }

  /** `place` is where its matrices begin. False for whom this is nothing. */
  push(figure: Figure, costumes: readonly Costume[], place: number, solidity: number, sun: number): boolean {
    // Whoever wears several costumes at once isn't drawn here.
    const look = costumes.length === 1 ? this.lookOf(costumes[0]!) : undefined;
    const person = look && this.personOf(figure, look);
    if (!person) return false;
    person.seen = this.frame;
    // Somebody hidden has kept their shape and number, so coming back takes no more than joining
    // again. The matrix is the identity because the poses do the placing.
    person.id ??= this.drawing(person.shape).join(person.shape, HERE);
    // Four floats each: person 3 owns 12 to 15.
    const at = person.number * 4;
    this.write(at, place);
    this.write(at + 1, solidity);
    this.write(at + 2, sun);
    this.write(at + 3, person.look.skin);
    return true;
  }

  private write(at: number, value: number): void {
    const { value: figures } = this.figures;
    const data = figures.image.data as Float32Array;
    // The array holds 32-bit floats. A plain 0.1 would never equal its stored value, and the
    // texture would be uploaded for every picture.
    if (data[at] === Math.fround(value)) return;
    data[at] = value;
    figures.needsUpdate = true;
  }

  finish(): void {
    for (const person of this.people.values()) if (person.seen !== this.frame) this.hide(person);
  }

  /** Somebody is gone for good. */
  remove(figure: Figure): void {
    const person = this.people.get(figure);
    if (!person) return;
    this.hide(person);
    this.people.delete(figure);
    this.freeNumbers.push(person.number);
  }

  /** Nobody wears it any more. */
  forget(costume: Costume): void {
    const look = this.looks.get(costume);
    this.looks.delete(costume);
    if (!look) return;
    // People go before their skin is freed, so that nobody is still drawn with a layer that the
    // next look overwrites. A Map allows deleting while it is walked through.
    for (const [figure, person] of this.people) if (person.look === look) this.remove(figure);
    this.freeSkins.push(look.skin);
  }

  private hide(person: Person): void {
    // An id is only given out by the mesh, so the mesh exists here.
    if (person.id !== undefined) this.drawn!.leave(person.id);
    person.id = undefined;
  }

  private drawing(shape: BufferGeometry): Together {
    if (!this.drawn) {
      this.drawn = new Together(this.material, [shape]);
      // The shader moves the bodies, so bounds taken from the resting shapes can't tell whether
      // anybody is in view.
      this.drawn.frustumCulled = false;
      keepBefore(this.drawn);
      this.world.add(this.drawn);
    }
    return this.drawn;
  }

  private personOf(figure: Figure, look: Look): Person | undefined {
    const known = this.people.get(figure);
    if (known?.look === look) return known;
    // Gives the old number back before taking one. So somebody can change clothes even when all
    // 1024 are taken.
    this.remove(figure);
    const number = this.freeNumbers.pop();
    if (number === undefined) return undefined;
    const { index, attributes, boundingSphere } = look.shape;
    const shape = new BufferGeometry().setIndex(index);
    // The model's attributes are shared between all who wear it. Only the numbers below are each
    // person's own.
    for (const [name, numbers] of Object.entries(attributes)) shape.setAttribute(name, numbers);
    const whose = new Float32Array(attributes.position!.count).fill(number);
    shape.setAttribute('person', new BufferAttribute(whose, 1));
    shape.boundingSphere = boundingSphere;
    const person = { look, shape, number, seen: 0 };
    this.people.set(figure, person);
    return person;
  }

  private lookOf(costume: Costume): Look | undefined {
    // Asks `has`, because undefined is an answer too: a costume that can't be drawn here isn't
    // examined again for each picture.
    if (!this.looks.has(costume)) this.looks.set(costume, this.learn(costume));
    return this.looks.get(costume);
  }

  private learn({ mesh: { geometry, material } }: Costume): Look | undefined {
    const { alphaTest, side, map } = material;
    // Everybody shares one material, so models that need cut-outs or visible back faces can't
    // join.
    const shape = !alphaTest && side === FrontSide ? shapeOf(geometry, material) : undefined;
    if (!shape) return undefined;
    const skin = this.freeSkins.pop() ?? this.usedSkins++;
    // Must come before `skins` is read, as it may put another texture in its place.
    this.makeRoom();
    const { value: skins } = this.skins;
    const pixels = skins.image.data as Uint8Array;
    if (map) pixels.set(readPicture(map, PIXELS), skin * LAYER);
    else pixels.fill(255, skin * LAYER, (skin + 1) * LAYER);
    skins.addLayerUpdate(skin);
    skins.needsUpdate = true;
    return { shape, skin };
  }

  private makeRoom(): void {
    const { value: before } = this.skins;
    if (this.usedSkins <= before.image.depth) return;
    // The ninth skin doubles 8 layers to 16. The new texture has nothing on the graphics card yet,
    // so the old layers are marked for upload too; `learn` adds the new one and sets
    // `needsUpdate`.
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
      // With size 3, value 7 is part 1 of point 2. What the model lacks becomes 0, or white for
      // colours.
      values[i] = source ? source.getComponent((i - part) / size, part) : name === 'color' ? 1 : 0;
      // The material's colour goes into the points, since the shared material can't have one for
      // each model: 0.5 under a tint of 0.8 is stored as 0.4.
      if (name === 'color') values[i]! *= tint[part]!;
    }
    if (name === 'uv' && values.some((part) => part < 0 || part > 1)) return undefined;
    shape.setAttribute(name, new BufferAttribute(values, size));
  }
  shape.computeBoundingSphere();
  return shape;
}

function createFigures(): IUniform<DataTexture> {
  const figures = new DataTexture(new Float32Array(PEOPLE * 4), PEOPLE, 1, RGBAFormat, FloatType);
  // Neighbouring texels belong to different people and must not blend.
  figures.minFilter = figures.magFilter = NearestFilter;
  return { value: figures };
}

/** Each point says whose it is. What is to be known of them, and their skin, is looked up by that. */
function createMaterial(
  poses: PosesUniform,
  skins: IUniform<DataArrayTexture>,
  figures: IUniform<DataTexture>,
): MeshLambertMaterial {
  const material = createSkinMaterial(new MeshStandardMaterial({ vertexColors: true }), poses, false);
  const { onBeforeCompile } = material;
  material.onBeforeCompile = (shader, renderer) => {
    // The skin material's own changes come first, as the replacements below work on the text they
    // leave. `replace` says nothing when it finds no match, so both must be changed together.
    onBeforeCompile.call(material, shader, renderer);
    Object.assign(shader.uniforms, { skins, figures });
    // `figure` turns from an attribute into a variable filled from the data texture. Code that
    // reads it has to come after the colour chunk.
    shader.vertexShader = shader.vertexShader
      .replace(
        'attribute vec4 figure;',
        'attribute float person;\nuniform highp sampler2D figures;\nvec4 figure;\nvarying vec3 vSkin;',
      )
      .replace(
        '#include <color_vertex>',
        `#include <color_vertex>
        figure = texelFetch(figures, ivec2(int(person), 0), 0);
        vSkin = vec3(uv, figure.w);`,
      );
    // The third part of `vSkin` is the layer. It is the same at all corners of a triangle, so
    // interpolation doesn't drift into another skin.
    shader.fragmentShader = shader.fragmentShader
      .replace(
        '#include <common>',
        '#include <common>\nuniform lowp sampler2DArray skins;\nvarying vec3 vSkin;',
      )
      .replace('#include <map_fragment>', 'diffuseColor *= texture(skins, vSkin);');
  };
  return material;
}
