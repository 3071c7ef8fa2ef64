import { Mesh, MeshBasicMaterial, PlaneGeometry, SRGBColorSpace, TextureLoader, type Object3D } from 'three';
import { safeUrl } from '../../model/safe-url';
import type { LegacyBackground, RoomRecord } from '../../model/room';

/** Where and how large a board lies on the ground of its room, in scene units. */
export function boardPlace(
  { x = 0, y = 0, x0 = 0, y0 = 0, x1 = 0, y1 = 0 }: LegacyBackground,
  { tileSize = 1, nonisometric }: Pick<RoomRecord, 'tileSize' | 'nonisometric'>,
) {
  const [columns, rows] = [x1 - x0, y1 - y0];
  // Stored rooms count on half a tile being 64 here, whatever theirs is.
  return nonisometric
    ? {
        width: columns * tileSize,
        height: rows * tileSize,
        x: 64 * columns - x * tileSize,
        y: 64 * rows + y * tileSize,
      }
    : {
        width: 256 * columns,
        height: 256 * rows,
        x: columns * tileSize - 256 * x,
        y: rows * tileSize + 256 * y,
      };
}

/** Lays a flat picture on the ground. */
export async function loadImage(board: LegacyBackground, room: RoomRecord): Promise<Object3D | undefined> {
  const url = safeUrl(board.img);
  const { width, height, x, y } = boardPlace(board, room);
  if (!url || width <= 0 || height <= 0) return undefined;
  const map = await new TextureLoader().loadAsync(url);
  map.colorSpace = SRGBColorSpace;
  // Over the floor that lies at the same height.
  const look = { map, transparent: true, toneMapped: false, polygonOffset: true, polygonOffsetFactor: -1 };
  const mesh = new Mesh(new PlaneGeometry(width, height), new MeshBasicMaterial(look));
  mesh.name = 'DrawBoard';
  mesh.position.set(x, y, 0);
  return mesh;
}
