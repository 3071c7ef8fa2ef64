/*
 * Draws the platform's icons from one mark in two settings, rounded and full-bleed, and writes
 * them out with the web app manifest. The list of icons decides which files are drawn; the
 * manifest names three of them by hand, so a renamed icon has to be changed in both places.
 */
import { drawn, INK, mark, palettePng } from '../kit/draw';
import { publicFile, save } from '../kit/files';

const rounded = `<rect width="32" height="32" rx="8" fill="${INK.azul}"/>${mark}`;
/** Phones cut their own shape out of it: the mark keeps off the edges. */
const bleeding = `<rect width="32" height="32" fill="${INK.azul}"/>
  <g transform="translate(16 16) scale(0.76) translate(-16 -15.6)">${mark}</g>`;

const icons: [name: string, pixels: number, body: string][] = [
  ['favicon-32x32', 32, rounded],
  ['android-icon-144x144', 144, rounded],
  ['android-icon-192x192', 192, rounded],
  ['android-icon-512x512', 512, rounded],
  ['maskable-512x512', 512, bleeding],
  ['apple-icon-180x180', 180, bleeding],
];

/**
 * Without a purpose, undefined is spread, which adds nothing, so the key stays out of the JSON.
 */
const icon = (name: string, sizes: string, purpose?: string) => ({
  src: `/assets/favicon/${name}.png`,
  sizes,
  type: 'image/png',
  ...(purpose && { purpose }),
});

/** What a phone needs to put the platform on its home screen. */
const manifest = {
  name: 'Mundaréu',
  short_name: 'Mundaréu',
  lang: 'pt-BR',
  start_url: '/',
  display: 'standalone',
  background_color: INK.noite,
  theme_color: INK.noite,
  icons: [
    icon('android-icon-192x192', '192x192'),
    icon('android-icon-512x512', '512x512'),
    icon('maskable-512x512', '512x512', 'maskable'),
  ],
};

export async function buildBrand(): Promise<void> {
  // Each body is drawn in 32 units and only the last argument sets the pixels, so one drawing
  // serves 32 and 512 alike.
  for (const [name, pixels, body] of icons) {
    await save(publicFile(`favicon/${name}.png`), await palettePng(drawn(32, 32, body, pixels)));
  }
  await save(publicFile('fixme/logo.png'), await palettePng(drawn(32, 32, rounded, 256)));
  await save(publicFile('favicon/app.webmanifest'), `${JSON.stringify(manifest, null, 2)}\n`);
}
