import { call } from '../../backend/call';
import type { ShopProduct } from '../../catalogue';
import { platform } from '../../model/platform';
import { saidIn } from '../../model/texts/wording';
import { pageLanguage } from '../host/quests/tell';
import type { Thing } from '../kit/lists/things.component';

export interface Product extends Thing {
  url: string;
}

/** What one of the online shop's collections holds. */
export async function productsOf(collection: string): Promise<Product[]> {
  const { products } = await call('getProductsFromShopify', { collection_id: collection });
  return products.map(productOf);
}

/** A shop lists some products without pictures or prices. */
function productOf({ image, vendor, title, handle, variants, wording }: ShopProduct): Product {
  const said = (text: string) => saidIn(wording, pageLanguage(), text);
  const price = priceOf(variants?.[0]?.price);
  const page = handle || title.replaceAll(' ', '-');
  return {
    id: page,
    name: said(vendor),
    detail: [said(title), price].filter(Boolean).join(' · '),
    picture: image?.src,
    url: `${platform.storefront}/products/${encodeURIComponent(page)}`,
  };
}

/** The shop counts in reais, and tells prices as plain numbers. */
function priceOf(price = ''): string {
  const amount = Number(price);
  return price && Number.isFinite(amount)
    ? amount.toLocaleString(pageLanguage(), { style: 'currency', currency: 'BRL' })
    : price;
}
