/*
 * Lists the things of a small demonstration shop and serves a page for each, all from fixed rows
 * in memory. Callers get the collections, then the products of one of them, to which the Spanish
 * and English wordings are joined by their Portuguese text. The request handler looks up the same
 * rows by handle, so a listed product also has a page. Nothing here is changed while the program
 * runs.
 */
import type { ShopProduct } from '../../src/catalogue';
import type { Wording } from '../../src/model/texts/wording';
import type { RequestHandler } from '../contracts';
import { escapeHtml, sendPage } from '../web/plain-page';

/** Plays the online shop: what it sells, by collection, and a page for each thing. */
const collections = [
  { id: 101, title: 'Café e cozinha' },
  { id: 102, title: 'Vestir' },
];

/**
 * The vendor field carries the thing's name and title its description, as in 'Café Aurora' and
 * '250 g, torra média'. Without a picture or price the key is left out altogether, not set to
 * undefined.
 */
const product = (
  collection: number,
  handle: string,
  vendor: string,
  title: string,
  picture: string | undefined,
  price: string | undefined,
) => ({
  collection,
  handle,
  title,
  vendor,
  ...(picture && { image: { src: `/assets/items/${picture}.webp` } }),
  ...(price && { variants: [{ price }] }),
});

/**
 * The collection number serves only to sort the rows here; productsIn takes it off before handing
 * them out.
 */
const products: (ShopProduct & { collection: number })[] = [
  product(101, 'cafe-aurora', 'Café Aurora', '250 g, torra média', 'beans', '38.00'),
  product(101, 'caneca-da-praca', 'Caneca da Praça', 'Esmaltada, 300 ml', 'coffee', '54.00'),
  product(101, 'bolo-de-fuba', 'Bolo de fubá', 'Receita da Dona Cida', 'cake', '32.00'),
  // Asked for by mail: it has neither a picture nor a price yet.
  product(101, 'cesta-surpresa', 'Cesta surpresa', 'Muda a cada semana', undefined, undefined),
  product(102, 'camiseta-aurora', 'Camiseta Aurora', 'Algodão, do P ao GG', 'shirt', '79.00'),
  product(102, 'bone-da-praca', 'Boné da Praça', 'Regulável', 'hat', '62.00'),
  product(102, 'cachecol-horizonte', 'Cachecol Horizonte', 'Lã, feito à mão', 'scarf', '96.00'),
];

/**
 * Each Portuguese text must match a vendor or title above letter for letter. A product whose text
 * is changed in one place only loses that translation without any error.
 */
const wording: Wording[] = [
  ['Café Aurora', 'Café Aurora', 'Aurora coffee'],
  ['250 g, torra média', '250 g, tueste medio', '250 g, medium roast'],
  ['Caneca da Praça', 'Taza de la plaza', 'The square’s mug'],
  ['Esmaltada, 300 ml', 'Esmaltada, 300 ml', 'Enamel, 300 ml'],
  ['Bolo de fubá', 'Bizcocho de maíz', 'Cornmeal cake'],
  ['Receita da Dona Cida', 'Receta de doña Cida', 'Dona Cida’s recipe'],
  ['Cesta surpresa', 'Cesta sorpresa', 'Surprise basket'],
  ['Muda a cada semana', 'Cambia cada semana', 'Changes every week'],
  ['Camiseta Aurora', 'Camiseta Aurora', 'Aurora T-shirt'],
  ['Algodão, do P ao GG', 'Algodón, de la S a la XL', 'Cotton, S to XL'],
  ['Boné da Praça', 'Gorra de la plaza', 'The square’s cap'],
  ['Regulável', 'Regulable', 'One size fits all'],
  ['Cachecol Horizonte', 'Bufanda Horizonte', 'Horizonte scarf'],
  ['Lã, feito à mão', 'Lana, hecha a mano', 'Wool, made by hand'],
].map(([pt, es, en]) => ({ pt, es, en }));

/**
 * The ids are numbers here, while productsIn takes the id as text, or '1' for everything.
 */
export const shopCollections = () => collections;

/** The shop window, which every shop has. */
const EVERYTHING = '1';

/** An unknown collection has nothing in it. */
export const productsIn = (collection: string): ShopProduct[] =>
  products
    .filter((one) => collection === EVERYTHING || String(one.collection) === collection)
    .map(({ collection: _, ...rest }) => ({
      ...rest,
      wording: wording.filter(({ pt }) => pt === rest.vendor || pt === rest.title),
    }));

const PAGES = '/products/';

/**
 * False leaves the request to others; true means it was answered, even with a 404. The rest of the
 * path must be the exact handle, so '/products/cafe-aurora' is found and '/products/cafe-aurora/'
 * is not.
 */
export const serveShop: RequestHandler = (_request, response, { pathname }) => {
  if (!pathname.startsWith(PAGES)) return false;
  const found = products.find(({ handle }) => handle === pathname.slice(PAGES.length));
  if (!found) {
    sendPage(response, 'Não encontramos este produto', '<p>Talvez ele já tenha saído da loja.</p>', {
      status: 404,
    });
    return true;
  }
  const { title, vendor, image, variants } = found;
  const picture = image && `<img src="${escapeHtml(image.src)}" alt="" width="180" height="180">`;
  // '38.00' is shown as 'R$ 38,00'. The surprise basket has no variants and gets the sentence
  // instead.
  const price = variants?.[0] ? `R$ ${variants[0].price.replace('.', ',')}` : 'Preço sob consulta';
  sendPage(
    response,
    vendor,
    `${picture ?? ''}<p>${escapeHtml(title)}</p><p><b>${price}</b></p><p class="quiet">Loja de demonstração: aqui nada é cobrado nem enviado.</p>`,
  );
  return true;
};
