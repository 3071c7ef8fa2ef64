import type { PlatformConfig } from '../config';

/** Functions of the main project: the parameters each takes, in the order they are sent. */
export interface MainFunctions {
  getObjectById: { collection: 'rooms' | 'companies'; id: string };
  getUser: { uid: string };
  getUserSkill: { uid: string; eventId: string };
  getNPC: { nid: string; company?: string };
  getKey: Record<never, never>;
  userLoggedOff: { uid: string; roomId: string; activeItens: string; logged?: number };
  getMetaDataPanoId: { panoId: string };
  getAdminAssets: { term: string; kind: string; voice?: string; avatar?: string; page?: string | number };
  uploadAvatarImages: { uid: string; half?: 'avatar2s' | 'avatar4s' };
  uploadAvatarReload: { uid: string };
  makeAvatarFromUser: { uid: string; url: string; avatarId: string };
  /** The avatar service's own key stays with the backend. */
  equipAvatar: { avatarId: string; assetId: string };
  updateGCMToken: { token: string; user?: unknown };
  sendGCMNotification: { token: string; title: string; message: string };
  sendUsersNotification: { title: string; message: string; kind: 'all' };
  /** The organiser's access token stays with the backend where a room is named. */
  makeSymplaCheckin: {
    token?: string;
    eventId: string;
    ticketId: string;
    room?: string;
    vantoraEvent?: string;
    key?: string;
  };
  getSymplaEvents: { token: string };
  getSymplaEventParticipant: { token: string; eventId: string };
  addFilesOnFolder: { user: string; type: string; name: string };
  downloadAndStore: { externalLink: string; path: string };
  getListCards: { companyId: string; listId: string };
  getMembersOfBoard: { companyId: string; boardId: string };
  moveCardsToList: { companyId: string; toListId: string; cardsToMove: string[] };
  getAllBoards: { companyId: string };
  getAllLists: { companyId: string; boardId: string };
  getCollectionsFromShopify: Record<never, never>;
  getProductsFromShopify: { collection_id: string };
  getElevenLabsVoices: Record<never, never>;
  getHeyGenVoices: Record<never, never>;
  getHeyGenAvatars: Record<never, never>;
  getHeyGenVideoStatus: { taskId: string };
  getEvents: Record<never, never>;
  postMail: { name: string; email: string; phone: string; subject: string; comment: string };
  subscribeMail: { email: string };
  zoomAuthentication: Record<string, string>;
  /** A session for somebody without an account. */
  guestSession: Record<never, never>;
}

/** Functions of the wallet project. `WalletService` knows their parameters. */
export type WalletFunction =
  | 'getWallet'
  | 'createWallet'
  | 'getWalletBalance'
  | 'getWalletTokens'
  | 'getWalletNFTs'
  | 'getDatabaseNFTs'
  | 'getNFTByOwner'
  | 'sendLamports'
  | 'sendWalletMail'
  | 'createNFT'
  | 'transferToken'
  | 'tokenForTokenTransaction'
  | 'buyFromVantora'
  | 'buyZintels'
  | 'transactionToZintel'
  | 'getTransactions';

type Query = Record<string, string | number | undefined>;

/** The address of a function, with its parameters when it is asked by GET. Absent ones are left out. */
export function functionAddress<F extends keyof MainFunctions>(
  config: Pick<PlatformConfig, 'functions'>,
  name: F,
  parameters?: MainFunctions[F],
): string {
  return withQuery(`${config.functions.main}/${name}`, (parameters ?? {}) as Query);
}

export function walletAddress(
  config: Pick<PlatformConfig, 'functions'>,
  name: WalletFunction,
  parameters: Query = {},
): string {
  return withQuery(`${config.functions.wallet}/${name}`, parameters);
}

function withQuery(address: string, parameters: Query): string {
  const query = Object.entries(parameters)
    .filter(([, value]) => value !== undefined)
    .map(([key, value]) => `${key}=${encodeURIComponent(String(value))}`);
  return query.length ? `${address}?${query.join('&')}` : address;
}
