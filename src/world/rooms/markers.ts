import type { Object3D } from 'three';

/**
 * Whoever builds a background tells the world what a thing is for by marks in its name. A group's marks, from its
 * first "&" on, hold for everything below it, until a nearer group brings its own.
 */
export interface Marks {
  seat: boolean;
  walkable: boolean;
  light: boolean;
  /** The same thing in two qualities: shown near and far under one key. */
  detail?: { key: string; distance: 0 | 5 };
}

export function marksOf(name: string): Marks {
  const near = name.indexOf('@HP');
  const far = name.indexOf('@LP');
  return {
    seat: name.includes('&st'),
    walkable: name.includes('&wk'),
    light: name.indexOf('&el') > 0,
    ...(near >= 0 && { detail: { key: name.slice(0, near), distance: 0 } }),
    ...(near < 0 && far >= 0 && { detail: { key: name.slice(0, far), distance: 5 } }),
  };
}

/** Visits every light and every leaf below a node; leaves come with their full name. */
export function eachLeaf(node: Object3D, visit: (leaf: Object3D, name: string) => void, suffix = ''): void {
  if ((node as { isLight?: boolean }).isLight || node.children.length === 0) {
    visit(node, node.name + suffix);
    return;
  }
  const isGroup = (node as { isGroup?: boolean }).isGroup === true;
  const mark = node.name.indexOf('&');
  const own = isGroup ? (mark < 0 ? '' : node.name.slice(mark)) : suffix;
  for (const child of [...node.children]) eachLeaf(child, visit, own);
}
