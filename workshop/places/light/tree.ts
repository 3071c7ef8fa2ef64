/** Triangles sorted into nested boxes, in flat shared arrays so that all workers read one copy. */
export interface Tree {
  /** Six numbers a node: low corner, high corner. */
  bounds: Float32Array;
  /**
   * Two numbers a node. A leaf: first triangle and count. A branch: the upper child, and −1, −2 or −3 for the
   * axis its children are parted along; the lower child follows its parent.
   */
  links: Int32Array;
  /** Triangle numbers in the order of the leaves. */
  order: Int32Array;
}

/**
 * Runs of up to this many triangles are not parted further.
 */
const LEAF = 4;
const BINS = 12;

/**
 * Both kinds use 4 bytes a number. A length of 0 still gets 4 bytes, so that array holds one zero.
 */
export function shared<T extends Float32Array | Int32Array>(
  kind: new (buffer: SharedArrayBuffer) => T,
  length: number,
): T {
  return new kind(new SharedArrayBuffer(Math.max(4, length * 4)));
}

/**
 * Grows the tree depth first: a node, its whole lower half, then its upper half. The lower child
 * is thus the next node, and only the upper one's number has to be stored. Splitting rearranges
 * `order` in place, so each node covers one unbroken run of it. An empty mesh gives a single leaf
 * with 0 triangles.
 */
export function buildTree(position: Float32Array, index: Int32Array): Tree {
  const count = index.length / 3;
  const { boxes, centres } = triangleBoxes(position, index, count);
  const order = shared(Int32Array, count);
  for (let i = 0; i < count; i++) order[i] = i;
  const bounds: number[] = [];
  const links: number[] = [];
  const grow = (from: number, to: number): void => {
    // Taken before the push, and needed again after the recursion has added more nodes.
    const node = links.length / 2;
    bounds.push(...around(boxes, order, from, to));
    // Each node is first written as a leaf; a branch overwrites both numbers below.
    links.push(from, to - from);
    if (to - from <= LEAF) return;
    const { middle, axis } = split(boxes, centres, order, from, to);
    grow(from, middle);
    // Only now, with the lower half complete, is the upper child's number known. Six triangles cut
    // 3 and 3 give root 0, lower child 1 and upper child 2.
    links[node * 2] = links.length / 2;
    // Always negative, so a ray can tell a branch from a leaf's count.
    links[node * 2 + 1] = -1 - axis;
    grow(middle, to);
  };
  grow(0, count);
  // The number of nodes is not known beforehand, so plain lists are filled first and copied into
  // shared memory at the end.
  const tree = {
    bounds: shared(Float32Array, bounds.length),
    links: shared(Int32Array, links.length),
    order,
  };
  tree.bounds.set(bounds);
  tree.links.set(links);
  return tree;
}

function triangleBoxes(position: Float32Array, index: Int32Array, count: number) {
  const boxes = new Float32Array(count * 6);
  const centres = new Float32Array(count * 3);
  for (let i = 0; i < count; i++) {
    for (let k = 0; k < 3; k++) {
      const [a, b, c] = [0, 1, 2].map((v) => position[(index[i * 3 + v] as number) * 3 + k] as number) as [
        number,
        number,
        number,
      ];
      const [low, high] = [Math.min(a, b, c), Math.max(a, b, c)];
      // The margin gives flat triangles a box with some thickness and absorbs rounding in the
      // ray's box test.
      boxes[i * 6 + k] = low - 1e-5;
      boxes[i * 6 + 3 + k] = high + 1e-5;
      centres[i * 3 + k] = (low + high) / 2;
    }
  }
  return { boxes, centres };
}

/**
 * An empty run gives an inside-out box of infinities, which takes on the first box it is widened
 * by; split starts its bins that way.
 */
function around(boxes: Float32Array, order: Int32Array, from: number, to: number): number[] {
  const out = [Infinity, Infinity, Infinity, -Infinity, -Infinity, -Infinity];
  for (let i = from; i < to; i++) {
    const at = (order[i] as number) * 6;
    for (let k = 0; k < 3; k++) {
      out[k] = Math.min(out[k] as number, boxes[at + k] as number);
      out[k + 3] = Math.max(out[k + 3] as number, boxes[at + k + 3] as number);
    }
  }
  return out;
}

/** Parts the run where the two halves cost a ray least, and says where the second half begins. */
function split(boxes: Float32Array, centres: Float32Array, order: Int32Array, from: number, to: number) {
  const low = [Infinity, Infinity, Infinity];
  const high = [-Infinity, -Infinity, -Infinity];
  for (let i = from; i < to; i++) {
    for (let k = 0; k < 3; k++) {
      const value = centres[(order[i] as number) * 3 + k] as number;
      low[k] = Math.min(low[k] as number, value);
      high[k] = Math.max(high[k] as number, value);
    }
  }
  // The spread of the centres decides, not the boxes, so one large triangle does not dictate the
  // axis.
  const widths = high.map((value, k) => value - (low[k] as number));
  const axis = widths.indexOf(Math.max(...widths));
  const width = widths[axis] as number;
  const half = (from + to) >> 1;
  // All centres coincide and no plane can part them. Halving by count still makes the runs
  // shorter.
  if (width < 1e-6) return { middle: half, axis };
  // Centres from 2 to 8 put the value 5 into bin 6. The largest would come out as 12, hence the
  // limit to the last bin.
  const binOf = (triangle: number) =>
    Math.min(
      BINS - 1,
      Math.floor((((centres[triangle * 3 + axis] as number) - (low[axis] as number)) / width) * BINS),
    );
  const bins = Array.from({ length: BINS }, () => ({ count: 0, box: around(boxes, order, 0, 0) }));
  for (let i = from; i < to; i++) {
    const triangle = order[i] as number;
    const bin = bins[binOf(triangle)] as (typeof bins)[number];
    bin.count++;
    widen(bin.box, boxes.subarray(triangle * 6, triangle * 6 + 6));
  }
  const cut = cheapestCut(bins);
  // `middle` is the next free place of the first half; triangles below the cut are swapped forward
  // to it.
  let middle = from;
  for (let i = from; i < to; i++) {
    const triangle = order[i] as number;
    if (binOf(triangle) >= cut) continue;
    order[i] = order[middle] as number;
    order[middle++] = triangle;
  }
  // If one side stayed empty, grow would call itself with the same run for ever, so the run is
  // halved instead.
  return { middle: middle === from || middle === to ? half : middle, axis };
}

/**
 * Weighs each cut by the triangle count times box surface on both sides. `left[i]` covers the bins
 * up to and including `i`, `right[i]` those from `i` on, so cut 3 costs left[2] + right[3].
 */
function cheapestCut(bins: { count: number; box: number[] }[]): number {
  const costs = (list: typeof bins) => {
    const box = [Infinity, Infinity, Infinity, -Infinity, -Infinity, -Infinity];
    let count = 0;
    return list.map((bin) => {
      if (bin.count > 0) widen(box, bin.box);
      count += bin.count;
      // Before the first triangle the box is infinite, and 0 times infinity would give NaN, which
      // no comparison could ever beat.
      return count === 0 ? 0 : count * surface(box);
    });
  };
  const left = costs(bins);
  const right = costs(bins.slice().reverse()).reverse();
  let best = 1;
  for (let cut = 1; cut < BINS; cut++) {
    const cost = (at: number) => (left[at - 1] as number) + (right[at] as number);
    // Equal costs keep the lower cut.
    if (cost(cut) < cost(best)) best = cut;
  }
  return best;
}

function widen(box: number[], other: ArrayLike<number>) {
  for (let k = 0; k < 3; k++) {
    box[k] = Math.min(box[k] as number, other[k] as number);
    box[k + 3] = Math.max(box[k + 3] as number, other[k + 3] as number);
  }
}

/**
 * Half the true surface; the missing factor 2 does not change which cut is cheapest.
 */
function surface(box: number[]): number {
  const [x, y, z] = [0, 1, 2].map((k) => (box[k + 3] as number) - (box[k] as number)) as [
    number,
    number,
    number,
  ];
  return x * y + y * z + z * x;
}
