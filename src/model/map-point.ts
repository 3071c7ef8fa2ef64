/** How a plot looks on the map until its owner gives it a picture. */
export const BOUGHT_PLOT = '/assets/items/house.webp';
/** What a plot costs for which nobody has named a price. */
export const USUAL_PRICE = 100;

/** The document `maps/{event}/locations/{id}`: a plot on the world map. */
export interface MapPoint {
  /** Also the id of the plot's room. */
  id: string;
  room: string;
  /** The plot's token. */
  nft: string;
  location: { latitude: number; longitude: number };
  icon: string;
  price: number;
  token: string;
  city?: string;
  neightbour?: string;
  name: string;
  /** 1: a whole block. */
  block?: number;
  /** Empty while the plot is for sale. */
  owner: string;
  signature?: string;
  /** What the map's list shows it under. */
  filter?: 'tourism' | 'event';
  /** Everyone may enter the plot's room. */
  built?: boolean;
}
