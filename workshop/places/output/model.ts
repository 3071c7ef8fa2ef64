/*
 * Turns a room into the bytes of one binary glTF file. Surfaces become meshes with shared unlit
 * materials and are compressed first; ground, markers and sun join the document only after that,
 * and then it is encoded and repacked. That order matters, because the compression steps also
 * round coordinates and remove what seems unused.
 */
import { Document, Logger, NodeIO, type Material } from '@gltf-transform/core';
import {
  EXTMeshoptCompression,
  EXTTextureWebP,
  KHRLightsPunctual,
  KHRMaterialsUnlit,
  KHRMeshQuantization,
} from '@gltf-transform/extensions';
import { dedup, meshopt, prune } from '@gltf-transform/functions';
import { MeshoptEncoder } from 'meshoptimizer';
import { Quaternion, Vector3 } from 'three';
import { packedColor } from '../../kit/packed-colour';
import { repacked } from '../../kit/repacked';
import type { Finish } from '../kit/place';
import type { NamedSurface } from './surface';

export interface Marker {
  /** Such as `Bench1&st`. */
  name: string;
  at: readonly [number, number, number];
  /**
   * In radians around the upright z axis.
   */
  yaw: number;
}

export interface RoomModel {
  surfaces: NamedSurface[];
  /** Where people can walk. */
  ground: { position: Float32Array; index: Uint32Array };
  markers: Marker[];
  /**
   * Points from the room towards the sun and may have any length but zero. Without it the file
   * gets no light.
   */
  toSun?: readonly [number, number, number];
  /**
   * WebP images by the name that a finish gives as its picture.
   */
  pictures: Map<string, Uint8Array>;
}

/**
 * Both counts include the invisible ground, and the triangles are counted as handed in, before
 * compression.
 */
export interface ModelFile {
  bytes: Uint8Array;
  meshes: number;
  triangles: number;
}

/** Pictures lie on a grid so fine, in parts of their width, that nobody sees it: long numbers pack badly. */
const UV_GRID = 2048;

/** Writes a room as one compressed model file. Coordinates stay z up: room backgrounds are shown without a turn. */
export async function writeModel(name: string, room: RoomModel, colorBits = 16): Promise<ModelFile> {
  const document = new Document().setLogger(new Logger(Logger.Verbosity.ERROR));
  const buffer = document.createBuffer();
  // There is no fallback in another format, so a reader that can't show WebP has to refuse the
  // file.
  document.createExtension(EXTTextureWebP).setRequired(true);
  const scene = document.createScene(name);
  const materials = materialsOf(document, room.pictures);
  let triangles = 0;
  // Uint16Array values are marked as normalized, so that 65535 reads as 1. Indices must therefore
  // stay Uint32Array.
  const accessor = (type: 'SCALAR' | 'VEC2' | 'VEC3', values: Float32Array | Uint32Array | Uint16Array) =>
    document
      .createAccessor()
      .setType(type)
      .setArray(values)
      .setNormalized(values instanceof Uint16Array)
      .setBuffer(buffer);
  const add = (
    node: string,
    material: Material,
    attributes: Record<string, Float32Array | Uint16Array>,
    index: Uint32Array,
  ) => {
    const primitive = document.createPrimitive().setMaterial(material).setIndices(accessor('SCALAR', index));
    for (const [semantic, values] of Object.entries(attributes)) {
      primitive.setAttribute(semantic, accessor(semantic.startsWith('TEX') ? 'VEC2' : 'VEC3', values));
    }
    scene.addChild(document.createNode(node).setMesh(document.createMesh(node).addPrimitive(primitive)));
    triangles += index.length / 3;
  };
  for (const { name: node, finish, surface } of room.surfaces) {
    const attributes: Record<string, Float32Array | Uint16Array> = {
      POSITION: surface.position,
      COLOR_0: packedColor(surface.color, 2),
    };
    // Even entries are u and odd ones v, which is flipped because glTF counts it from the top of
    // the picture. A v of 0.3 becomes 0.7, then 1434 / 2048. Finishes without a picture carry no
    // coordinates at all.
    if (finish.picture)
      attributes['TEXCOORD_0'] = surface.uv.map(
        (value, i) => Math.round((i % 2 === 0 ? value : 1 - value) * UV_GRID) / UV_GRID,
      );
    add(node, materials(finish), attributes, surface.index);
  }
  // Has to run before the markers are added: they are nodes without mesh or children, which
  // prune() would take away.
  await squeeze(document, colorBits);
  // The ground keeps its exact corners, so that it meets the ground of the next space.
  add('Ground&wk', groundMaterial(document, name), { POSITION: room.ground.position }, room.ground.index);
  for (const { name: node, at, yaw } of room.markers) {
    // A quaternion holds half the angle: a yaw of π / 2 gives about 0.707 for both z and w.
    const half = yaw / 2;
    scene.addChild(
      document
        .createNode(node)
        .setTranslation([...at])
        .setRotation([0, 0, Math.sin(half), Math.cos(half)]),
    );
  }
  if (room.toSun) addSun(document, scene, room.toSun);
  const meshes = room.surfaces.length + 1;
  return { bytes: await written(document), meshes, triangles };
}

/**
 * Returns a lookup that makes each material at its first use. The finish name is the key, so of
 * two finishes with one name the first decides the look of both. Textures are kept by picture,
 * which lets several finishes share one.
 */
function materialsOf(document: Document, pictures: Map<string, Uint8Array>) {
  const unlit = document.createExtension(KHRMaterialsUnlit);
  const made = new Map<string, Material>();
  const textures = new Map<string, ReturnType<Document['createTexture']>>();
  const texture = (key: string) => {
    const known = textures.get(key);
    if (known) return known;
    const image = pictures.get(key);
    // Ends the whole writing, so a misspelt picture name can't slip through as a blank surface.
    if (!image) throw new Error(`No tile picture is called ${key}.`);
    const fresh = document.createTexture(key).setImage(image).setMimeType('image/webp');
    textures.set(key, fresh);
    return fresh;
  };
  return (finish: Finish) => {
    const known = made.get(finish.name);
    if (known) return known;
    const material = document
      .createMaterial(finish.name)
      .setExtension('KHR_materials_unlit', unlit.createUnlit())
      .setDoubleSided(finish.doubleSided ?? false);
    if (finish.picture) material.setBaseColorTexture(texture(finish.picture));
    if (finish.opacity !== undefined)
      material.setAlphaMode('BLEND').setBaseColorFactor([1, 1, 1, finish.opacity]);
    // Comes after the opacity, so that a cutout finish ends up with MASK even when it has both.
    if (finish.cutout) material.setAlphaMode('MASK').setAlphaCutoff(0.5);
    made.set(finish.name, material);
    return material;
  };
}

/** People walk on it and rays find it, but it shows nothing: the floor that is seen lies at the same height. */
function groundMaterial(document: Document, name: string): Material {
  const unlit = document.createExtension(KHRMaterialsUnlit);
  return document
    .createMaterial(`${name}Ground`)
    .setAlphaMode('BLEND')
    .setBaseColorFactor([1, 1, 1, 0])
    .setExtension('KHR_materials_unlit', unlit.createUnlit());
}

/** The room itself carries its light in its colours; the sun is there for people and things. */
function addSun(
  document: Document,
  scene: ReturnType<Document['createScene']>,
  toSun: readonly [number, number, number],
) {
  const lights = document.createExtension(KHRLightsPunctual);
  const sun = lights.createLight('Sun').setType('directional').setIntensity(1).setColor([1, 0.95, 0.86]);
  // A directional light in glTF shines along its negative z axis, so positive z is turned towards
  // the sun. setFromUnitVectors needs both vectors at length 1, hence the normalize().
  const turn = new Quaternion().setFromUnitVectors(new Vector3(0, 0, 1), new Vector3(...toSun).normalize());
  scene.addChild(
    document
      .createNode('Sun')
      .setRotation([turn.x, turn.y, turn.z, turn.w])
      .setExtension('KHR_lights_punctual', sun),
  );
}

async function squeeze(document: Document, colorBits: number): Promise<void> {
  // The encoder is WebAssembly and can't be used until it has loaded. The later writing relies on
  // this wait too.
  await MeshoptEncoder.ready;
  const quantized = { quantizePosition: 16, quantizeColor: colorBits, quantizeTexcoord: 14 };
  // Merging duplicates first leaves the spare copies without users, and prune() then clears them
  // out.
  await document.transform(
    dedup(),
    prune(),
    meshopt({ encoder: MeshoptEncoder, level: 'high', ...quantized }),
  );
}

async function written(document: Document): Promise<Uint8Array> {
  // Extensions used in the document must be known here as well, including the compression and
  // quantization that meshopt() brings in.
  const io = new NodeIO()
    .registerExtensions([
      EXTMeshoptCompression,
      EXTTextureWebP,
      KHRLightsPunctual,
      KHRMaterialsUnlit,
      KHRMeshQuantization,
    ])
    .registerDependencies({ 'meshopt.encoder': MeshoptEncoder });
  return repacked(await io.writeBinary(document));
}
