import { basename, join } from 'node:path';
import type { Plugin } from 'vite';
import { pages } from '../../src/pages/public/pages';
import { renderPage } from '../../src/pages/public/render';

/** The public pages as entries of a build: no file holds them, one generator writes them all. */
export const publicEntries = (root: string): [name: string, path: string][] =>
  Object.keys(pages).map((name) => [name, join(root, `${name}.html`)]);

export function writePublicPages(root: string): Plugin {
  const paths = new Set(publicEntries(root).map(([, path]) => path));
  return {
    name: 'public-pages',
    enforce: 'pre',
    resolveId: (source) => (paths.has(source) ? source : undefined),
    load: (id) => (paths.has(id) ? renderPage(basename(id, '.html')) : undefined),
  };
}
