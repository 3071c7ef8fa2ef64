import { Logger, NodeIO } from '@gltf-transform/core';
import { EXTMeshoptCompression, KHRMaterialsUnlit, KHRMeshQuantization } from '@gltf-transform/extensions';
import { dedup, quantize, reorder, weld } from '@gltf-transform/functions';
import { MeshoptDecoder, MeshoptEncoder } from 'meshoptimizer';
import { repacked } from '../kit/repacked';

/** Corners lie on a grid so fine, in parts of a metre, that nobody sees it: long numbers pack badly. */
const GRID = 4096;

/**
 * The same model in a quarter of the bytes, as the world's pages read it. Places stay in metres: whoever measures a
 * thing or cuts it up finds them as they were.
 */
export async function packed(model: Uint8Array): Promise<Uint8Array> {
  await Promise.all([MeshoptEncoder.ready, MeshoptDecoder.ready]);
  const io = new NodeIO()
    .registerExtensions([EXTMeshoptCompression, KHRMaterialsUnlit, KHRMeshQuantization])
    .registerDependencies({ 'meshopt.encoder': MeshoptEncoder, 'meshopt.decoder': MeshoptDecoder });
  const document = (await io.readBinary(model)).setLogger(new Logger(Logger.Verbosity.ERROR));
  for (const mesh of document.getRoot().listMeshes())
    for (const part of mesh.listPrimitives()) {
      const places = part.getAttribute('POSITION')!;
      const metres = places.getArray() as Float32Array;
      places.setArray(metres.map((value) => Math.round(value * GRID) / GRID));
    }
  await document.transform(
    dedup(),
    quantize({ pattern: /^(NORMAL|COLOR_0)$/, quantizeNormal: 8, quantizeColor: 12 }),
    weld(),
    reorder({ encoder: MeshoptEncoder }),
  );
  document
    .createExtension(EXTMeshoptCompression)
    .setRequired(true)
    .setEncoderOptions({ method: EXTMeshoptCompression.EncoderMethod.QUANTIZE });
  return repacked(await io.writeBinary(document));
}
