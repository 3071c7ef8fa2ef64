import type { Wording } from '../../model/texts/wording';
import { done, get, json, post, tells, text as page } from './declare';
import { id, list, optional, text, words } from './readers';

interface Named {
  id: string;
  name: string;
}

export interface BoardCard extends Named {
  url: string;
  labels: { id: string }[];
  idMembers: string[];
  idBoard: string;
}

export interface ShopProduct {
  title: string;
  vendor: string;
  handle: string;
  image?: { src: string };
  variants?: { price: string }[];
  /** Its words in other languages, where the shop has them. */
  wording?: Wording[];
}

/** Ticketing, task boards, the shop and video meetings. Their accounts' keys stay with the backend. */
export const outsideFunctions = {
  /** The organiser's access token is looked up where a room is named. */
  makeSymplaCheckin: get(
    {
      token: optional(words),
      eventId: words,
      ticketId: words,
      room: optional(id),
      vantoraEvent: optional(id),
      key: optional(text),
      /** The page's own id of the request: a ticket lets in once, and whoever didn't hear of it may ask again. */
      request: optional(id),
    },
    json<unknown>(),
  ),
  getSymplaEvents: tells({ token: words }, json<unknown>()),
  getSymplaEventParticipant: tells({ token: words, eventId: words }, json<unknown>()),

  /** Boards are their company's. A list that hangs in a room is there for all who come in: they name the `room`. */
  getAllBoards: tells({ companyId: id }, json<Named[]>()),
  getAllLists: tells({ companyId: id, boardId: id }, json<Named[]>()),
  getListCards: tells({ companyId: id, listId: id, room: optional(id) }, json<BoardCard[]>()),
  getMembersOfBoard: tells({ companyId: id, boardId: id }, json<{ id: string; fullName: string }[]>()),
  moveCardsToList: post({ companyId: id, toListId: id, cardsToMove: list(id), room: optional(id) }, done),
  /** A page to read. */
  getTaskCard: tells({ companyId: id, cardId: id }, page),

  getCollectionsFromShopify: tells({}, json<{ smart_collections: { id: number; title: string }[] }>()),
  getProductsFromShopify: tells({ collection_id: id }, json<{ products: ShopProduct[] }>()),

  /** For the events carousel of the public pages. Dates are written for the reader, who says in which `zone` they live. */
  getEvents: tells({ zone: optional(words) }, json<{ image: string; date: string; name: string }[]>()),
  /** What lets a page join a video meeting. */
  zoomAuthentication: post({ meetingNumber: words }, json<{ signature: string }>()),
};
