import { documents } from '../../../src/catalogue';
import type { Fields } from '../../contracts';
import { HttpFault } from '../../web/http';
import { escapeHtml } from '../../web/plain-page';
import { defineFunction, Reply } from '../registry';

/** Plays the companies' task boards: plain records, and a page for each card. */

defineFunction('getAllBoards', async ({ companyId }, { signedIn, read }) => {
  signedIn();
  return (await read(documents.taskBoards().at(companyId)))?.boards ?? [];
});

defineFunction('getAllLists', async ({ companyId, boardId }, { signedIn, read }) => {
  signedIn();
  const { lists = [] } = (await read(documents.taskBoards().at(companyId))) ?? {};
  return lists.filter(({ board }) => board === boardId).map(({ id, name }) => ({ id, name }));
});

defineFunction('getMembersOfBoard', async ({ companyId }, { signedIn, read }) => {
  signedIn();
  return (await read(documents.taskBoards().at(companyId)))?.members ?? [];
});

defineFunction('getListCards', async ({ companyId, listId }, { signedIn, platform, read }) => {
  signedIn('guests too');
  const { lists = [] } = (await read(documents.taskBoards().at(companyId))) ?? {};
  const idBoard = lists.find(({ id }) => id === listId)?.board ?? '';
  const cards = await platform.documents.query(documents.taskCards(companyId).path, {
    where: [['list', '==', listId]],
  });
  return [...cards].map(([id, { name, labels, members }]) => ({
    id,
    name: String(name ?? ''),
    url: `/functions/main/getTaskCard?companyId=${encodeURIComponent(companyId)}&cardId=${encodeURIComponent(id)}`,
    labels: textsIn(labels).map((label) => ({ id: label })),
    idMembers: textsIn(members),
    idBoard,
  }));
});

const textsIn = (value: unknown): string[] => (Array.isArray(value) ? value.map(String) : []);

defineFunction('moveCardsToList', async ({ companyId, toListId, cardsToMove }, { signedIn, platform }) => {
  signedIn();
  await platform.documents.step(async (step) => {
    const board = await step.get(documents.taskBoards().at(companyId).path);
    const lists = (board?.lists ?? []) as { id: string }[];
    if (!lists.some(({ id }) => id === toListId)) throw new HttpFault(404, 'There is no such list.');
    const places = cardsToMove.map((card) => documents.taskCards(companyId).at(card).path);
    const cards: [string, Fields | undefined][] = [];
    for (const place of places) cards.push([place, await step.get(place)]);
    if (cards.some(([, card]) => !card)) throw new HttpFault(404, 'There is no such card.');
    for (const [place, card] of cards) step.set(place, { ...card, list: toListId });
  });
});

defineFunction('getTaskCard', async ({ companyId, cardId }, { signedIn, read }) => {
  signedIn('guests too');
  const card = await read(documents.taskCards(companyId).at(cardId));
  if (!card) throw new HttpFault(404, 'There is no such card.');
  return new Reply(pageOf(card.name, card.text ?? ''), 'text/html; charset=utf-8');
});

const escaped = (text: string) => escapeHtml(text).replaceAll('\n', '<br>');

const pageOf = (name: string, text: string) => `<!doctype html>
<meta charset="utf-8"><meta name="viewport" content="width=device-width"><title>${escaped(name)}</title>
<style>body{max-width:34rem;margin:3rem auto;padding:0 1.25rem;font:1.0625rem/1.6 system-ui,sans-serif;color:#101b40}</style>
<h1>${escaped(name)}</h1><p>${escaped(text)}</p>`;
