/*
 * Tells from a file's ending which content type to send it with, and from that type whether to
 * compress it. One table serves both the type and the question whether a name is a file's, so a
 * new ending is added in one place.
 */
import { extname } from 'node:path';

/**
 * Keys are in lower case and without the dot, as the lookups bring endings into that form first.
 */
const types: Record<string, string> = {
  html: 'text/html; charset=utf-8',
  js: 'text/javascript; charset=utf-8',
  mjs: 'text/javascript; charset=utf-8',
  css: 'text/css; charset=utf-8',
  json: 'application/json; charset=utf-8',
  map: 'application/json; charset=utf-8',
  webmanifest: 'application/manifest+json; charset=utf-8',
  txt: 'text/plain; charset=utf-8',
  md: 'text/plain; charset=utf-8',
  xml: 'application/xml; charset=utf-8',
  tmx: 'application/xml; charset=utf-8',
  csv: 'text/csv; charset=utf-8',
  svg: 'image/svg+xml; charset=utf-8',
  png: 'image/png',
  jpg: 'image/jpeg',
  jpeg: 'image/jpeg',
  gif: 'image/gif',
  webp: 'image/webp',
  avif: 'image/avif',
  ico: 'image/x-icon',
  hdr: 'image/vnd.radiance',
  mp3: 'audio/mpeg',
  wav: 'audio/wav',
  ogg: 'audio/ogg',
  m4a: 'audio/mp4',
  mp4: 'video/mp4',
  webm: 'video/webm',
  m3u8: 'application/vnd.apple.mpegurl',
  pdf: 'application/pdf',
  woff: 'font/woff',
  woff2: 'font/woff2',
  ttf: 'font/ttf',
  wasm: 'application/wasm',
  glb: 'model/gltf-binary',
  gltf: 'model/gltf+json',
};

/**
 * Only the last ending counts: `a/Photo.JPG` gives `jpg` and so `image/jpeg`. Unknown or missing
 * endings become plain bytes.
 */
export const contentTypeOf = (path: string): string =>
  types[extname(path).slice(1).toLowerCase()] ?? 'application/octet-stream';

/** Whether an address ends like a file of ours: names like `acme.com` don't. */
export const namesFile = (path: string): boolean => extname(path).slice(1).toLowerCase() in types;

/**
 * Tied to the start only, since types may carry a charset behind. SVG and TTF are named singly
 * because other pictures and the WOFF fonts are compressed in themselves.
 */
const packable =
  /^(text\/|application\/(json|xml|manifest\+json|wasm|vnd\.apple)|image\/svg|model\/|font\/ttf)/;

/** Whether compression pays: pictures, sounds and films are packed already. */
export const isPackable = (type: string): boolean => packable.test(type);
