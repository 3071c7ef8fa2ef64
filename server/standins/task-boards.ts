/*
 * Reads a company's task boards from the store and gives its cards the shape of an outside
 * service. One record holds boards, lists and members; the cards are records of their own, found
 * by their list.
 */
import { documents, type BoardCard } from '../../src/catalogue';
import type { TaskBoards } from '../../src/model/tasks';
import type { Documents } from '../contracts';

/** Plays the service of task boards: plain records, and a page for each card. */

export async function boardsOf(store: Pick<Documents, 'get'>, company: string) {
  // A missing record or key gives empty arrays, so callers needn't check.
  const found = (await store.get(documents.taskBoards().at(company).path)) as Partial<TaskBoards> | undefined;
  const { boards = [], lists = [], members = [] } = found ?? {};
  return { boards, lists, members };
}

export async function cardsIn(store: Documents, company: string, list: string): Promise<BoardCard[]> {
  const { lists } = await boardsOf(store, company);
  // Cards name only their list, so the board is looked up through it; an unknown list gives ''.
  const idBoard = lists.find(({ id }) => id === list)?.board ?? '';
  const cards = await store.query(documents.taskCards(company).path, { where: [['list', '==', list]] });
  return [...cards].map(([id, { name, labels, members }]) => ({
    id,
    name: String(name ?? ''),
    url: `/functions/main/getTaskCard?companyId=${encodeURIComponent(company)}&cardId=${encodeURIComponent(id)}`,
    labels: textsIn(labels).map((label) => ({ id: label })),
    idMembers: textsIn(members),
    idBoard,
  }));
}

/**
 * Anything but an array counts as empty.
 */
const textsIn = (value: unknown): string[] => (Array.isArray(value) ? value.map(String) : []);
