/*
 * Puts together the list of what can be done with one thing of the bag, each entry with its name,
 * icon and action. The thing's own data, its recipe and the room decide which entries are added.
 * Most of the work is done elsewhere; an entry ties the thing and the host to the function that
 * does it, and nothing happens until its run is called.
 */
import { clickAction } from '../../model/actions';
import type { ItemDocument } from '../../model/item';
import type { RecipeBean } from '../../model/recipe';
import { viewOf } from '../../model/room';
import { isTitle } from '../../model/titles';
import type { Host } from '../host/core/host';
import type { IconName } from '../kit/icon/icons';
import type { TextKey } from '../texts/keys';
import { agrees } from '../services/agree';
import { askServer } from '../services/ask-server';
import { drop, give, hold, throwAway } from './parting';
import { relabel, rename } from './label';
import { pictureOf, share } from '../host/things/share-thing';
import { WALLET } from './unique';
import { useOf } from './uses';

/** Something that can be done with a thing. */
export interface Verb {
  /**
   * Must be unique within one list, since the card finds a verb by it. Putting on and taking off
   * may share one because they never appear together.
   */
  id: string;
  text: TextKey;
  icon: IconName;
  /** Takes the thing away for good. */
  danger?: boolean;
  run(): unknown;
}

export interface Handled {
  thing: ItemDocument;
  recipe: RecipeBean | undefined;
  /** Puts the bag away. */
  away(): void;
  wear(on: boolean): unknown;
}

/** What the user can do with a thing of the bag; what one most likely wants comes first. */
export function verbsFor({ thing, recipe, away, wear }: Handled, host: Host): Verb[] {
  const { masterpiece, equipped, where } = thing;
  // Such things cannot be dropped, given or sold from here.
  const stays = thing.location === WALLET || isTitle(thing);
  const verbs: Verb[] = [];
  // Takes any value as condition and adds the verb if it is truthy. The order of the calls is the
  // order on the card, where the first two verbs get buttons.
  const add = (when: unknown, verb: Verb) => void (when && verbs.push(verb));

  add(where && !equipped, { id: 'wear', text: 'BAG_WEAR', icon: 'clothes', run: () => wear(true) });
  add(where && equipped, { id: 'wear', text: 'BAG_TAKE_OFF', icon: 'clothes', run: () => wear(false) });
  add(isHeld(thing) && hasHands(host), {
    id: 'hold',
    text: 'BAG_HOLD',
    icon: 'wave',
    run: () => {
      // The bag goes first, so it is closed even when the thing then turns out not to be allowed
      // out of it.
      away();
      return hold(thing, host);
    },
  });
  // Kept for later as well: the link to show and the tests for keys and controls below come from
  // it.
  const known = useOf(thing, recipe);
  if (known) {
    const { use, param } = known;
    add(true, {
      id: 'use',
      text: use.text,
      icon: use.icon,
      run: () => use.run({ thing, param, away }, host),
    });
  }
  add(!equipped && !masterpiece && !stays, {
    id: 'drop',
    text: 'BAG_DROP',
    icon: 'arrowDown',
    run: () => drop(thing, host),
  });
  // What is a room's goes with the room.
  add(!equipped && !stays, {
    id: 'give',
    text: 'BAG_GIVE',
    icon: 'gift',
    run: () => give(thing, host),
  });
  // Nobody's stall takes it: one sells to people.
  add(!equipped && !stays, {
    id: 'sell',
    text: 'BAG_SELL',
    icon: 'shop',
    run: () => host.dialogs.ask({ title: host.text('BAG_SELL'), text: host.text('PERSON_SELL') }),
  });
  const { link } = known?.param ?? {};
  // A link is preferred to the picture. With neither, the verb for showing is left out.
  const shown = typeof link === 'string' && link ? link : pictureOf(thing);
  // The label serves as the mark of the use: in the table one entry alone has BAG_CONTROL and one
  // alone BAG_UNLOCK. Giving another use either label would change the verbs below.
  const kind = known?.use.text;
  add(shown, {
    id: 'show',
    text: 'BAG_SHOW',
    icon: 'share',
    // It is of use to its holder alone.
    run: () =>
      kind === 'BAG_CONTROL'
        ? host.dialogs.fail(host.text('CONTAINER_MODAL_24'))
        : share(thing, shown!, host),
  });
  add(where && !equipped, {
    id: 'paint',
    text: 'CONTAINER_MODAL_48',
    icon: 'palette',
    run: () => {
      away();
      return host.open.open('paintModal', { selectedItem: thing });
    },
  });
  add(kind === 'BAG_UNLOCK', {
    id: 'rename',
    text: 'BAG_RENAME',
    icon: 'edit',
    run: () => rename(thing, host),
  });
  add(isEmbed(thing, recipe), {
    id: 'link',
    text: 'CONTAINER_MODAL_45',
    icon: 'link',
    run: () => relabel(thing, host),
  });
  add(recipe?.baseItem, {
    id: 'convert',
    text: 'BAG_CONVERT',
    icon: 'craft',
    // The verb exists only where the recipe names a base item, so the recipe is certain here.
    run: () => convert(thing, recipe!.baseItem, host),
  });
  add(!equipped && !masterpiece, {
    id: 'throw',
    text: 'BAG_THROW',
    icon: 'remove',
    danger: true,
    run: () => throwAway(thing, host),
  });
  return verbs;
}

/**
 * Undefined for a thing without such triggers, which add takes as no.
 */
const isHeld = ({ triggers }: ItemDocument) => triggers?.onGrab?.some(({ kind }) => kind === 'equipable');
/** On tiles nobody has any. */
const hasHands = ({ state: { room } }: Host) => room && viewOf(room) !== 'flat';

/**
 * Asks for the same click action as useOf, so both agree on what the thing is.
 */
const isEmbed = (thing: ItemDocument, recipe?: RecipeBean) => clickAction(thing, recipe)?.kind === 'embed';

async function convert({ objectId }: ItemDocument, into: string, host: Host): Promise<void> {
  const { state, text } = host;
  // If no recipe of the event has this id, the question is asked without a name.
  const { name = '' } = state.eventRecipes.find(({ id }) => id === into) ?? {};
  const confirmed = await agrees(host, {
    title: text('CONTAINER_MODAL_21'),
    text: `${text('CONTAINER_MODAL_22')}${name}?`,
  });
  // The server gets only the thing's id, not what it is to become.
  if (confirmed) await askServer(host, 'convertItem', { item: objectId! });
}
