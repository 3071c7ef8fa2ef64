import type { ActionParam, TriggerMap } from './actions/types';
import { newId } from './ids';
import { originOf, withOrigin } from './origin';
import type { Orientation } from './orientation';
import type { Wording } from './texts/wording';
import { DEFAULT_WORLD } from './platform';
import { SpacialBean, type StoredPoint } from './spacial';
import type { SpaceId } from './same-space';
import { stored } from './stored';
import { tokenMetadata, type TokenMetadata } from './token-metadata';

export type EquipmentSlot = 'chest' | 'legs' | 'feet' | 'head';

/** Recolours one material of an item's model: `value` is rgb(R,G,B), or empty for the model's own colour. */
export interface ColourEntry {
  property: string;
  value: string;
}

/** What `toDB` writes: these keys in this order. */
export interface ItemForm {
  objectId: string;
  name: string;
  quantity: number;
  cost: number;
  tokenId: string;
  tokenQtd: number;
  kind: string;
  triggers: TriggerMap;
  src: string;
  location: string;
  thumbnail: string;
  model: string;
  dimension: StoredPoint;
  collision: boolean | '';
  orientation: Orientation;
  colours: ColourEntry[];
  size: number;
  owner: string;
  admin: string[];
  lastTransaction: string;
  event: string;
  room: string;
  recipeId: string;
  position: StoredPoint;
  rotation: StoredPoint;
  scale: StoredPoint;
  masterpiece: boolean;
  static: boolean;
  space: SpaceId;
  equipped: boolean;
  where: EquipmentSlot | '';
  version: number;
}

/** A place to put a thing back to. */
export type ThingHome = Pick<ItemForm, 'position' | 'rotation'>;

/** What stored items may carry besides: the world pages and editors read it straight from the document. */
export interface ItemExtras {
  /** An NPC's `nid`, a particle item's `url`, a key's `room`. */
  param?: ActionParam;
  /** Ball items: name of the room texture. */
  texture?: string;
  fbx?: string;
  /** Drawn as a disc with this text. */
  text?: string;
  opacity?: number;
  /** An animated picture sheet. */
  cols?: number;
  rows?: number;
  animation?: unknown;
  /** Seat offsets. */
  deltas?: StoredPoint;
  /** How far away a static item can be collected, in steps of 150 scene units; 2 when absent. */
  reach?: number;
  /** An AR item's marker. */
  pattern?: string;
  video?: string;
  thumbnailRow?: number;
  thumbnailColumn?: number;
  id?: string;
  description?: string;
  /** The texts in other languages. */
  wording?: readonly Wording[];
  /** The tint laid over it, rgb(R,G,B,A), and the picture without it. */
  color?: string;
  thumbnailSrc?: string;
  /** Never leaves the bag for a floor. */
  undroppable?: boolean;
  /** Where it belongs, once somebody else than its owner has moved it. */
  home?: ThingHome;
}

/** An item as the store holds it, in any of its versions. */
export type ItemDocument = Partial<ItemForm> & ItemExtras;

/** The universal record of a thing: in a room, a bag, a container or a shop, worn, or standing for a token. */
export class ItemBean implements ItemForm {
  objectId = newId();
  name = '';
  quantity = 0;
  cost = 0;
  tokenId = '';
  tokenQtd = 1;
  kind = '';
  triggers: TriggerMap = {};
  src = '';
  location = 'bag';
  thumbnail = '';
  model = '';
  dimension = new SpacialBean();
  collision: boolean | '' = false;
  orientation: Orientation = 0;
  colours: ColourEntry[] = [];
  size = 1;
  owner = '';
  admin: string[] = [];
  lastTransaction = '';
  event = DEFAULT_WORLD;
  room = '';
  recipeId = '';
  position = new SpacialBean();
  rotation = new SpacialBean();
  scale = new SpacialBean();
  masterpiece = false;
  static = false;
  space: SpaceId = '';
  equipped = false;
  where: EquipmentSlot | '' = '';
  version = 3;

  /** In memory only: comes from the recipe or token, goes into the token's metadata. */
  description = '';

  param?: ActionParam;
  /** The document's fields that this class has no name for, kept so that writing the item back loses nothing. */
  extras: Omit<ItemExtras, 'param'> = {};

  get wording(): ItemDocument['wording'] {
    return this.extras.wording;
  }

  parse(document: ItemDocument): void {
    const id = stored(document.id, '') || newId();
    this.objectId = stored(document.objectId, id);
    this.name = stored(document.name, '');
    this.quantity = stored(document.quantity, 0);
    this.cost = stored(document.cost, 0);
    this.tokenId = stored(document.tokenId, id);
    this.tokenQtd = stored(document.tokenQtd, 1);
    this.kind = stored(document.kind, '');
    this.triggers = stored(document.triggers, {});
    this.src = stored(document.src, '');
    this.location = stored(document.location, 'bag');
    this.thumbnail = stored(document.thumbnail, '');
    this.model = stored(document.model, '');
    this.dimension = spacial(document.dimension);
    this.collision = stored(document.collision, '');
    this.orientation = stored(document.orientation, 0);
    this.colours = stored(document.colours, []);
    this.size = stored(document.size, 1);
    this.owner = stored(document.owner, '');
    this.admin = stored(document.admin, []);
    this.lastTransaction = stored(document.lastTransaction, '');
    this.event = stored(document.event, DEFAULT_WORLD);
    this.room = stored(document.room, '');
    this.recipeId = stored(document.recipeId, '');
    this.position = spacial(document.position);
    this.rotation = spacial(document.rotation);
    this.scale = spacial(document.scale);
    this.masterpiece = stored(document.masterpiece, false);
    this.static = stored(document.static, false);
    this.space = stored(document.space, '');
    this.equipped = stored(document.equipped, false);
    this.where = stored(document.where, '');
    this.keepExtras(document);
    this.keepOrigin(document);
  }

  toDB(): ItemForm {
    return {
      objectId: this.objectId,
      name: this.name,
      quantity: this.quantity,
      cost: this.cost,
      tokenId: this.tokenId,
      tokenQtd: this.tokenQtd,
      kind: this.kind,
      triggers: this.triggers,
      src: this.src,
      location: this.location,
      thumbnail: this.thumbnail,
      model: this.model,
      dimension: this.dimension.toDB(),
      collision: this.collision,
      orientation: this.orientation,
      colours: this.colours,
      size: this.size,
      owner: this.owner,
      admin: this.admin,
      lastTransaction: this.lastTransaction,
      event: this.event,
      room: this.room,
      recipeId: this.recipeId,
      position: this.position.toDB(),
      rotation: this.rotation.toDB(),
      scale: this.scale.toDB(),
      masterpiece: this.masterpiece,
      static: this.static,
      space: this.space,
      equipped: this.equipped,
      where: this.where,
      version: 4,
    };
  }

  /** The whole document: what every store, feed and move writes. Carries the fields `toDB` has no name for. */
  storedForm(): ItemDocument {
    return {
      ...this.extras,
      ...(Object.keys(this.param ?? {}).length > 0 && { param: this.param }),
      ...this.toDB(),
    };
  }

  makeNFT(): TokenMetadata {
    return tokenMetadata(this);
  }

  /** What parsing had to make up itself counts as read. */
  private keepOrigin(document: ItemDocument): void {
    const { objectId, tokenId } = this;
    withOrigin(this, originOf(document)?.with({ objectId, tokenId }));
  }

  private keepExtras(document: ItemDocument): void {
    const extras = Object.entries(document).filter(([key]) => !OWN_KEYS.has(key));
    this.extras = Object.fromEntries(extras);
    this.param = document.param;
  }
}

const OWN_KEYS = new Set([...Object.keys(new ItemBean().toDB()), 'param']);

function spacial(value: StoredPoint | undefined): SpacialBean {
  const vector = new SpacialBean();
  vector.parse(value);
  return vector;
}

/** An item from its stored document. */
export function itemOf(document: ItemDocument): ItemBean {
  const item = new ItemBean();
  item.parse(document);
  return item;
}

/** Whether there is anything to see of it, beside what it does. */
export const hasLook = ({ model, fbx, text, thumbnail }: ItemDocument): boolean =>
  Boolean(model || fbx || text || thumbnail);
