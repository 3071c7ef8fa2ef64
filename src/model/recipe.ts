/*
 * Turns stored recipe documents into working recipes and back, and makes items from them. The way
 * in is `recipeOf`, which parses a document into a new recipe, with a fallback beside each field
 * that is read through `stored`. `toDB` gives plain data again, and `toItem` makes a single item
 * that remembers its recipe by `recipeId`. Requisites and the dimension are objects with methods
 * of their own, so both directions hand them on to their own `parse` and `toDB`.
 */
import { listsOf } from './actions/resolve';
import type { ActionParam } from './actions/types';
import { newId } from './ids';
import { ItemBean, type ColourEntry, type EquipmentSlot } from './item';
import type { Wording } from './texts/wording';
import { SpacialBean, type StoredPoint } from './spacial';
import { stored } from './stored';

/**
 * Both fields are optional, so the `{}` that a recipe starts with names no skill.
 */
export interface RecipeSkill {
  /** Matched against the user's skills. */
  name?: string;
  tokenId?: string;
}

/**
 * The fields without the methods, so that a plain object from the store fits the type.
 */
export type RecipeRequisiteForm = Omit<RecipeRequisiteBean, 'parse' | 'toDB'>;
/**
 * Everything is optional here, as a document may lack any field. `requisite` and `dimension` are
 * taken out and declared again because they are stored as plain data, not as the objects that a
 * recipe holds.
 */
export type RecipeDocument = Partial<
  Omit<RecipeBean, 'parse' | 'toDB' | 'toItem' | 'requisite' | 'dimension'>
> & { requisite?: Partial<RecipeRequisiteForm>[]; dimension?: StoredPoint };

/** One thing that making an item consumes: items of a recipe, or a token balance when `tokenId` equals `id`. */
export class RecipeRequisiteBean {
  id = newId();
  name = '';
  use = false;
  quantity = 0;
  thumbnail = '';
  tokenId = '';

  /**
   * An entry that is null gives a blank requisite of quantity 0 instead of an error.
   */
  parse(value: Partial<RecipeRequisiteForm> | null | undefined): void {
    // Only a missing entry gets a fresh id. One that is there without an id falls back to '-1', so
    // several of them share it: don't take these ids for unique.
    this.id = value ? stored(value.id, '-1') : newId();
    this.name = stored(value?.name, '');
    this.use = stored(value?.use, false);
    this.quantity = stored(value?.quantity, 0);
    this.thumbnail = stored(value?.thumbnail, '');
    this.tokenId = stored(value?.tokenId, '');
  }

  /**
   * The return type demands each field, so a new one that is forgotten here doesn't compile.
   */
  toDB(): RecipeRequisiteForm {
    const { id, name, quantity, use, thumbnail, tokenId } = this;
    return { id, name, quantity, use, thumbnail, tokenId };
  }
}

/** The template of an item in a world: looks, behaviour, and what making it takes and yields. */
export class RecipeBean {
  /**
   * Holds for recipes made from nothing. `parse` replaces it, with '' as the fallback, and doesn't
   * make up an id for a document.
   */
  id = newId();
  name = '';
  baseQuantity = 0;
  description = '';
  cost = 0;
  /** Skill above which making always succeeds, and below which it always fails. */
  maxSkill = 0;
  minSkill = 0;
  requisite: RecipeRequisiteBean[] = [];
  skill: RecipeSkill = {};
  skillId: number | string = 0;
  timeInSeconds = 0;
  /** A film of the work. */
  video = '';
  tokenId = '';
  /** "craft": listed in the crafting menu; "coin": a token balance, no item. */
  kind = '';
  action = '';
  closeAction = '';
  param: ActionParam = {};
  closeParam: ActionParam = {};
  model = '';
  thumbnail = '';
  src = '';
  colours: ColourEntry[] = [];
  size = 1;
  /**
   * In radians: an eighth of a turn. `parse` falls back to the same value.
   */
  orientation = Math.PI / 4;
  /**
   * '' stands for no slot.
   */
  where: EquipmentSlot | '' = '';
  dimension = new SpacialBean();
  /**
   * A new recipe has false, while `parse` falls back to ''. Both are falsy, so ask whether it is
   * truthy rather than comparing it with false.
   */
  collision: boolean | '' = false;
  baseItem = '';
  /** The texts in other languages; the items take them along. */
  wording?: readonly Wording[];

  parse(document: RecipeDocument): void {
    this.id = stored(document.id, '');
    this.name = stored(document.name, '');
    this.baseQuantity = stored(document.baseQuantity, 0);
    this.description = stored(document.description, '');
    this.cost = stored(document.cost, 0);
    this.maxSkill = stored(document.maxSkill, 0);
    this.minSkill = stored(document.minSkill, 0);
    // Each entry becomes a real `RecipeRequisiteBean`, since `toDB` calls a method on every one of
    // them.
    this.requisite = stored(document.requisite, []).map((entry) => {
      const requisite = new RecipeRequisiteBean();
      requisite.parse(entry);
      return requisite;
    });
    this.skill = stored(document.skill, {});
    this.skillId = stored(document.skillId, 0);
    this.timeInSeconds = stored(document.timeInSeconds, 0);
    this.video = stored(document.video, '');
    this.tokenId = stored(document.tokenId, '');
    this.kind = stored(document.kind, '');
    this.action = stored(document.action, '');
    this.closeAction = stored(document.closeAction, '');
    this.param = stored(document.param, {});
    this.closeParam = stored(document.closeParam, {});
    this.model = stored(document.model, '');
    this.thumbnail = stored(document.thumbnail, '');
    this.src = stored(document.src, '');
    this.colours = stored(document.colours, []);
    this.size = stored(document.size, 1);
    this.orientation = stored(document.orientation, Math.PI / 4);
    this.where = stored(document.where, '');
    // A new object rather than the present one, so that nothing of an earlier dimension stays
    // behind.
    this.dimension = new SpacialBean();
    this.dimension.parse(document.dimension);
    this.collision = stored(document.collision, '');
    this.baseItem = stored(document.baseItem, '');
    // Unlike the other fields, this one is not reset where the document has none. Parsing into a
    // used recipe would keep the former texts, so start from a new one as `recipeOf` does.
    if (document.wording) this.wording = document.wording;
  }

  /**
   * `skill`, `param`, `closeParam` and `colours` are the recipe's own objects, not copies:
   * changing them in the result changes the recipe. `wording` gets a key only where there is one,
   * so no undefined value is handed on.
   */
  toDB(): RecipeDocument {
    return {
      id: this.id,
      name: this.name,
      baseQuantity: this.baseQuantity,
      description: this.description,
      cost: this.cost,
      maxSkill: this.maxSkill,
      minSkill: this.minSkill,
      requisite: this.requisite.map((requisite) => requisite.toDB()),
      skill: this.skill,
      skillId: this.skillId,
      timeInSeconds: this.timeInSeconds,
      tokenId: this.tokenId,
      kind: this.kind,
      action: this.action,
      closeAction: this.closeAction,
      param: this.param,
      closeParam: this.closeParam,
      model: this.model,
      thumbnail: this.thumbnail,
      src: this.src,
      colours: this.colours,
      size: this.size,
      orientation: this.orientation,
      where: this.where,
      dimension: this.dimension.toDB(),
      collision: this.collision,
      baseItem: this.baseItem,
      ...(this.wording && { wording: this.wording }),
    };
  }

  /** A new item of this recipe, with an id, size and colours of its own: changing it leaves the recipe alone. */
  toItem(): ItemBean {
    const item = new ItemBean();
    item.name = this.name;
    item.description = this.description;
    item.cost = this.cost;
    item.tokenId = this.tokenId;
    item.kind = this.kind;
    item.model = this.model;
    item.thumbnail = this.thumbnail;
    item.src = this.src;
    // Copying the array alone would leave its entries shared, and recolouring one item would
    // recolour the recipe.
    item.colours = this.colours.map((entry) => ({ ...entry }));
    item.size = this.size;
    item.orientation = this.orientation;
    // Parsed into the item's own dimension; assigning it would tie item and recipe to the same
    // object.
    item.dimension.parse(this.dimension);
    item.collision = this.collision;
    item.where = this.where;
    // One piece, whatever `baseQuantity` says.
    item.quantity = 1;
    // Names can change later; by this id `holdsKey` still finds out what a thing was made from.
    item.recipeId = this.id;
    // `action` and `closeAction` are not set on the item as such: the whole recipe goes to
    // `listsOf`, and the item keeps the result.
    item.triggers = listsOf(this);
    item.param = this.param;
    if (this.wording) item.extras.wording = this.wording;
    return item;
  }
}

/** A recipe from its stored document. */
export function recipeOf(document: RecipeDocument): RecipeBean {
  const recipe = new RecipeBean();
  recipe.parse(document);
  return recipe;
}
