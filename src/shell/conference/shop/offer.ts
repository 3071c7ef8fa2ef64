/*
 * Sells one thing for the desk, from the question to the finished item. offer reads the balance
 * and asks; a yes leads to the card window if there is too little, to makeItem for a thing with a
 * type, and to makePostIt for one without. Both ways pay through buy, inside whileMoving, which
 * hands back a fault instead of throwing it. For a document the payment is only the first of three
 * steps, so makeItem remembers what is done and can go on from there.
 */
import { call } from '../../../backend/call';
import { documents } from '../../../catalogue';
import type { ItemDocument } from '../../../model/item';
import { officePrices } from '../../../model/money';
import { DEFAULT_WORLD } from '../../../model/platform';
import { agrees } from '../../services/agree';
import type { DeskThing } from '../../services/desk/things';
import type { Page } from '../../services/page';
import { refusalText } from '../../services/refusals.texts';
import { whileMoving } from '../../services/while-moving';
import type { TextKey } from '../../texts/keys';
import './shop.texts';

type Needs = Pick<Page, 'backend' | 'dialogs' | 'open' | 'state' | 'text' | 'wallets'>;

/** What each of them costs, in the currency. Of post-its one gets a pack for that. */
const PRICE = 1;
const MOVING = { title: 'BUY_WAIT', text: 'BUY_BUSY', failed: 'BUY_FAILED' } as const;

/**
 * Keyed by the ids of the things, so a new id doesn't compile until it has its words here.
 */
const words: Record<DeskThing['id'], { title: TextKey; what: TextKey; enough: TextKey; tooLittle: TextKey }> =
  {
    postitImg: {
      ...{ title: 'BUY_POSTIT', what: 'BUY_POSTIT_TEXT' },
      ...{ enough: 'BUY_POSTIT_YES', tooLittle: 'BUY_POSTIT_NO' },
    },
    docs: { title: 'BUY_BOOK', what: 'BUY_BOOK_TEXT', enough: 'BUY_BOOK_YES', tooLittle: 'BUY_BOOK_NO' },
    excel: { title: 'BUY_SHEET', what: 'BUY_SHEET_TEXT', enough: 'BUY_SHEET_YES', tooLittle: 'BUY_NO' },
    powerpoint: {
      ...{ title: 'BUY_EASEL', what: 'BUY_SLIDES_TEXT' },
      ...{ enough: 'BUY_EASEL_YES', tooLittle: 'BUY_NO' },
    },
    draw: { title: 'BUY_EASEL', what: 'BUY_DRAWING_TEXT', enough: 'BUY_EASEL_YES', tooLittle: 'BUY_NO' },
  };

/** Says what the thing is for and what the user has; whoever has more than it costs may buy it. */
export async function offer(thing: DeskThing, page: Needs): Promise<void> {
  const { dialogs, open, text, wallets } = page;
  const { title, what, enough, tooLittle } = words[thing.id];
  let balance: number;
  try {
    // Fetched anew, because both the sentence shown and the decision below rest on this number.
    balance = await wallets.refresh();
  } catch (error) {
    await dialogs.fail(refusalText(error, { text }));
    return;
  }
  // A balance of 2 passes, a balance of 1 doesn't.
  const mayBuy = balance > PRICE;
  const sure = await agrees(page, {
    title: text(title),
    text: text(what) + balance + text(mayBuy ? enough : tooLittle),
  });
  if (!sure) return;
  // The question then ended with tooLittle, so this yes was one to getting more currency, not to
  // the thing.
  if (!mayBuy) await open.open('cardModal');
  else if (thing.type) await makeItem(thing, thing.type, page);
  else await makePostIt(thing, page);
}

async function makePostIt(thing: DeskThing, page: Needs): Promise<void> {
  const { dialogs, text } = page;
  const fault = await whileMoving(page, MOVING, () => buy(thing, page));
  await (fault ? dialogs.fail(fault) : dialogs.succeed(text('BOUGHT_PACK')));
}

/** A document has a name, and a page on which everybody writes who has the thing. */
async function makeItem(thing: DeskThing, type: string, page: Needs): Promise<void> {
  const { dialogs, state, text } = page;
  const { confirmed, values } = await dialogs.ask({
    title: text('NOTE_NAME'),
    inputs: [{ name: 'name', label: text(thing.text) }],
    confirm: text('SAVE'),
    cancel: text('CANCEL'),
    // Spaces alone don't count as a name: a text returned here is the complaint, undefined lets
    // the dialog go on.
    work: async ({ name }) => (String(name ?? '').trim() ? undefined : text('NOTE_NO_NAME')),
  });
  if (!confirmed) return;
  const name = String(values['name']).trim();
  let bought: ItemDocument | undefined;
  let link = '';
  // Can be run again without paying twice. If the file fails after the purchase, bought is already
  // set, so the next run starts at the file; if only the label fails, link is kept too and just
  // the label is repeated.
  const make = async () => {
    bought ??= await buy(thing, page);
    link ||= await call('addFilesOnFolder', { user: state.instagramUser!.uid, type, name });
    await call('labelItem', { item: bought.objectId!, name, link });
  };
  // If the purchase itself failed, bought is still empty: the loop is skipped and the fault is
  // shown at the end.
  let fault = await whileMoving(page, MOVING, make);
  // Once it is paid for, only what is missing is tried again.
  while (fault && bought) {
    const again = { title: text('FAIL'), text: text('BOUGHT_BLANK'), confirm: text('TRY_AGAIN') };
    // Whoever gives up here keeps the item, without its document or label.
    if (!(await agrees(page, { ...again, cancel: text('CANCEL') }))) return;
    fault = await whileMoving(page, MOVING, make);
  }
  await (fault ? dialogs.fail(fault) : dialogs.succeed(text('BOUGHT_ONE')));
}

async function buy({ recipe }: DeskThing, { backend, state, wallets }: Needs): Promise<ItemDocument> {
  const sold = await backend.records.read(documents.recipes(DEFAULT_WORLD).at(recipe));
  // Checked before any payment, as the transfer needs the token's id.
  if (!sold?.tokenId) throw new Error(`There is no recipe ${recipe}.`);
  const { uid } = state.instagramUser!;
  // The quantity is what the fixed price buys at the price of a single piece: at 0.1 each, 1 / 0.1
  // gives 10. Rounding keeps it whole where the division doesn't come out even.
  const purchase = {
    from: { kind: 'event', id: String(state.event?.id ?? DEFAULT_WORLD) },
    to: { kind: 'user', id: uid },
    token: sold.tokenId,
    quantity: Math.round(PRICE / officePrices[recipe]!),
  } as const;
  const bought = await wallets.makePurchaseTransfer({ ...purchase, target: [uid, 'user-container'] }, PRICE);
  // Neither awaited nor allowed to fail: the purchase has gone through by now, and an error from
  // here would make it look unpaid and invite a second payment.
  void wallets.refresh().catch(() => undefined);
  return bought;
}
