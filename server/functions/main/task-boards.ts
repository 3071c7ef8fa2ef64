/*
 * Answers questions about a company's task boards, moves cards between its lists and draws one
 * card as a page. Boards, lists and members go through boardsFor, which lets in the company's own
 * people. The cards of a list can also be read and moved by whoever is in a room where they hang,
 * which boardsIn works out from the room's things. A single card is open to whoever knows its id.
 */
import { documents } from '../../../src/catalogue';
import type { Fields } from '../../contracts';
import { boardsOf, cardsIn } from '../../standins/task-boards';
import { HttpFault } from '../../web/http';
import { escapeHtml } from '../../web/plain-page';
import { defineFunction, Reply, type Call } from '../registry';
import { boardsIn, isOfCompany, refused } from './things/boards';

/**
 * Sign-in and company are checked before anything of the boards is read. The refusal is the same
 * for a company that the caller doesn't work for, whatever boards it has.
 */
async function boardsFor(call: Call, company: string) {
  call.signedIn();
  if (!(await isOfCompany(call, company))) throw refused();
  return boardsOf(call.platform.documents, company);
}

defineFunction('getAllBoards', async ({ companyId }, call) => (await boardsFor(call, companyId)).boards);

defineFunction('getAllLists', async ({ companyId, boardId }, call) => {
  const { lists } = await boardsFor(call, companyId);
  return lists.filter(({ board }) => board === boardId).map(({ id, name }) => ({ id, name }));
});

defineFunction(
  'getMembersOfBoard',
  async ({ companyId }, call) => (await boardsFor(call, companyId)).members,
);

defineFunction('getListCards', async ({ companyId, listId, room }, call) => {
  call.signedIn('guests too');
  // The room is asked first: the company's records are read only when the list doesn't hang there.
  const isOpen =
    (await boardsIn(call, companyId, room)).shown.has(listId) || (await isOfCompany(call, companyId));
  if (!isOpen) throw refused();
  return cardsIn(call.platform.documents, companyId, listId);
});

defineFunction('moveCardsToList', async ({ companyId, toListId, cardsToMove, room }, call) => {
  call.signedIn();
  const { shown, own, hangs } = await boardsIn(call, companyId, room);
  const isTheirs = await isOfCompany(call, companyId);
  // A visitor may also drop cards on the room's own list, where they then hang as single things.
  // Without a room both `shown` and `own` are empty, and only the company's people get past.
  if (!isTheirs && !shown.has(toListId) && toListId !== own) throw refused();
  await call.platform.documents.step(async (step) => {
    const { lists } = await boardsOf(step, companyId);
    if (!lists.some(({ id }) => id === toListId)) throw new HttpFault(404, 'There is no such list.');
    // Every card is read and checked before the first one is written: if the third of three is
    // refused, no write has been asked for the other two.
    const cards: [string, Fields][] = [];
    for (const id of cardsToMove) {
      const { path } = documents.taskCards(companyId).at(id);
      const card = await step.get(path);
      // For visitors a missing card is refused like a foreign one, so they don't learn which ids
      // exist. The company's people get the 404 below.
      if (!isTheirs && !(card && hangs(id, card))) throw refused();
      if (!card) throw new HttpFault(404, 'There is no such card.');
      cards.push([path, card]);
    }
    for (const [path, card] of cards) step.set(path, { ...card, list: toListId });
  });
});

/** Links to cards are passed on, and hang in rooms: whoever has one reads the card. */
defineFunction('getTaskCard', async ({ companyId, cardId }, { signedIn, read }) => {
  signedIn('guests too');
  const card = await read(documents.taskCards(companyId).at(cardId));
  if (!card) throw new HttpFault(404, 'There is no such card.');
  return new Reply(pageOf(card.name, card.text ?? ''), 'text/html; charset=utf-8');
});

/**
 * Escaping comes first. The other way round, the line breaks would be escaped too and show up as
 * text.
 */
const escaped = (text: string) => escapeHtml(text).replaceAll('\n', '<br>');

const pageOf = (name: string, text: string) => `<!doctype html>
<meta charset="utf-8"><meta name="viewport" content="width=device-width"><title>${escaped(name)}</title>
<style>body{max-width:34rem;margin:3rem auto;padding:0 1.25rem;font:1.0625rem/1.6 system-ui,sans-serif;color:#101b40}</style>
<h1>${escaped(name)}</h1><p>${escaped(text)}</p>`;
