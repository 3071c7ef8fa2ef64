/** What the platform is called, wherever somebody reads it. Pages that are plain HTML hold it once more. */
export const PRODUCT = 'Mundaréu';

/** Records that every deployment holds. */
export const DEFAULT_WORLD = '1592880902713';
export const DEFAULT_ROOM = '1644803653158';
/** Without a room's name, a way into the worlds leads to where the user was last. */
export const PLAZA_ADDRESS = `/gameevent/${DEFAULT_WORLD}?room=${DEFAULT_ROOM}`;
export const KEY_RECIPE = '1640530071119';
export const TEXT_DOCUMENT_RECIPE = '1639442415373';
export const SHEET_RECIPE = '1639448112414';
/** Slides and drawings stand on it. */
export const EASEL_RECIPE = '1639448539824';
export const SHARED_FILE_RECIPE = '1628517247776';
export const PLAIN_CUBE_RECIPE = 'BASECUBE';
export const POST_IT_RECIPE = 'POSTIT';
/** What the platform's own company has ready for characters to wear. */
export const WARDROBE = '1708116271394';

/** What new records take from the deployment. `/config.json` may name other values than these. */
export interface PlatformSettings {
  /** User who administers every world. */
  administrator: string;
  /** Company that owns the rooms the shell creates. */
  company: string;
  /** Taken from the page's own game server on: `/` is that server itself, a whole address another one. */
  gameServer: string;
  conferenceServer: string;
  /** On-chain address named as the creator of every item's token. */
  nftCreator: string;
  /** Tokens of the wallet that the platform itself knows: its money, and what makes a thing a plot or a building. */
  currency: string;
  terrainToken: string;
  buildingToken: string;
  /** Where people ask for help: an address for mail, and a phone that receives messages. */
  supportMail: string;
  supportPhone: string;
  /** Where people go on air; it opens in a window of its own. */
  liveStudio: string;
  /** The online shop's address, to which the pages of its products belong. */
  storefront: string;
  /** Behind meetings and talks whose room has no picture for that. */
  meetingBackground: string;
}

export const platform: PlatformSettings = {
  administrator: 'helena',
  company: 'praca',
  gameServer: '/',
  conferenceServer: '',
  nftCreator: '',
  currency: 'ZintelDemo1111111111111111111111111111111111',
  terrainToken: 'TerrainDemo111111111111111111111111111111111',
  buildingToken: 'BuildingDemo11111111111111111111111111111111',
  supportMail: 'ajuda@mundareu.example',
  supportPhone: '',
  liveStudio: '/standins/studio.html',
  storefront: '',
  meetingBackground: '/assets/rooms/lounge/thumbnail.jpg',
};
