import {
  BufferAttribute, BufferGeometry, DoubleSide, Mesh, MeshBasicMaterial, SRGBColorSpace, type Texture,
} from 'three'; // prettier-ignore

/** In widths of the marker. */
const WIDTH = 4;
const HEIGHT = 2;
const ROUND = 0.1;
/** Of each corner. */
const STEPS = 5;

/** A picture or film that lies on its marker. */
export function createPlate(map: Texture): Mesh {
  map.colorSpace = SRGBColorSpace;
  const look = { map, side: DoubleSide, transparent: true, toneMapped: false };
  const plate = new Mesh(roundedPlate(), new MeshBasicMaterial(look));
  plate.rotation.x = -Math.PI / 2;
  return plate;
}

/** A fan around the middle, with its edge along four quarters of a circle. */
function roundedPlate(): BufferGeometry {
  const corners = 4 * (STEPS + 1);
  const places = [0, 0, 0];
  const parts = [0.5, 0.5];
  const order: number[] = [];
  for (let i = 0; i < corners; i += 1) {
    const quarter = Math.floor(i / (STEPS + 1));
    const angle = ((quarter + (i % (STEPS + 1)) / STEPS) * Math.PI) / 2;
    const [right, up] = [quarter === 0 || quarter === 3 ? 1 : -1, quarter < 2 ? 1 : -1];
    const x = right * (WIDTH / 2 - ROUND) + ROUND * Math.cos(angle);
    const y = up * (HEIGHT / 2 - ROUND) + ROUND * Math.sin(angle);
    places.push(x, y, 0);
    parts.push(x / WIDTH + 0.5, y / HEIGHT + 0.5);
    order.push(0, i + 1, ((i + 1) % corners) + 1);
  }
  const geometry = new BufferGeometry();
  geometry.setAttribute('position', new BufferAttribute(new Float32Array(places), 3));
  geometry.setAttribute('uv', new BufferAttribute(new Float32Array(parts), 2));
  geometry.setIndex(order);
  return geometry;
}
