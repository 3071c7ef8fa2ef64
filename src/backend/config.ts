import { platform, type PlatformSettings } from '../model/platform';
import { setClockBy } from './set-clock';

/** What `/config.json` tells a page: which backend it talks to. The only thing that differs between local and hosted. */
export interface PlatformConfig {
  /** The main project's client configuration, as the hosted backend's SDK takes it. */
  main: {
    apiKey: string;
    authDomain: string;
    databaseURL: string;
    projectId: string;
    storageBucket: string;
    messagingSenderId: string;
    appId: string;
    vapidKey?: string;
  };
  /** Base addresses of the cloud functions; a function's path (`/getUser`) is appended. */
  functions: { main: string; wallet: string };
  /** Set only when the platform's own server plays the backend. Ports are on the page's own host. */
  local?: {
    /** Ports that answer documents. A page picks one, since a browser opens six connections to an address. */
    documentPorts: number[];
  };
  /**
   * Where the server judges and writes what the hosted store's rules can't. Documents of which strangers see a part lie
   * there in two halves. The platform's own server needs neither.
   */
  door?: string;
  /** Hosts on which debugging is switched off. */
  productionHosts: string[];
  /** Address of the game server used where a room names none or the page is not on a production host. */
  gameServer: string;
  /** Servers that help browsers behind routers to find each other. On one network none is needed. */
  iceServers?: { urls: string | string[]; username?: string; credential?: string }[];
  /** Address of the file storage's object root; a path with `/` written as `%2F` is appended. */
  storage: string;
  /** What new records take from the deployment, where it differs from the usual. */
  platform?: Partial<PlatformSettings>;
  /** Page of the service where people make their figure. It stands in a frame and has an origin of its own. */
  avatarCreator?: string;
  /** The social network's browser library, the host of its data, and the platform's name there. */
  social?: { script: string; graph: string; appId: string };
  /** The advertising network's script, which fills the places that pages ask it to fill. */
  adverts?: { script: string };
  /** The calendar's browser client. */
  calendar?: { script: string };
  /** The older interface for accounts and pictures. */
  legacyApi?: string;
  /** What that interface knows this platform by. */
  legacyClient?: string;
  /** Where a page hands a card to the payment provider, who answers with a token for it. */
  cardTokens?: string;
  /** Street views of the world map. The key is the page's own: the service lets it work on this site only. */
  mapTiles?: { address: string; key: string };
  /** The video meeting that visitors join by a link. */
  meeting?: MeetingSettings;
  /** Outside services to which the public pages lead. */
  publicPages?: PublicPagesSettings;
  /** Where the world map's pictures from above come from: `{z}`, `{x}` and `{y}` stand in the address of each. */
  satellite?: { address: string; deepest: number; credit?: string };
  /** A server on the user's own machine that holds one room and its company as files. */
  deviceServer?: string;
}

export interface MeetingSettings {
  /** The meeting service's script for pages. Without one the platform's own meetings serve. */
  sdk?: string;
  key: string;
  number: string;
  password: string;
  /** What every visitor is called there. Without one, the word for a visitor in their own language. */
  name?: string;
  /** Where one is after the meeting. */
  leave: string;
  language: string;
  /** Lets pages join; without one the backend makes one for each visitor. */
  signature?: string;
}

export interface PublicPagesSettings {
  /** The sales team's number, without signs. */
  salesPhone: string;
  /** Where a message to a number is written: in the browser, and from a link. */
  messages: { web: string; api: string };
  /** Hosts of the networks on which visitors share a page. */
  share: { facebook: string; twitter: string; linkedin: string };
  films: { player: string; main: string; industry: string; playlist: string };
  tourFilm: { player: string; id: string; share: string };
}

const DEVICE_SERVER = 'http://127.0.0.1:8080';

/** Where the server on the user's own machine answers. */
export const deviceServerOf = ({ deviceServer }: Pick<PlatformConfig, 'deviceServer'>): string =>
  deviceServer ?? DEVICE_SERVER;

declare global {
  /** The answer for all who read the settings: `front-door.ts` asks while the page's scripts are on their way. */
  var settingsAhead: Promise<Response> | undefined;
}

const ask = () => fetch('/config.json');

let loading: Promise<PlatformConfig> | undefined;

/** Reads `/config.json` once a page. What couldn't be read is asked for again. */
export function loadConfig(): Promise<PlatformConfig> {
  loading ??= readConfig((globalThis.settingsAhead ??= ask())).catch((error: unknown) => {
    loading = globalThis.settingsAhead = undefined;
    throw error;
  });
  return loading;
}

/** The present ones. */
export async function readConfig(asked = ask()): Promise<PlatformConfig> {
  const answer = await asked;
  if (!answer.ok) throw new Error(`The platform's settings could not be read (${answer.status}).`);
  const config = (await answer.clone().json()) as PlatformConfig;
  Object.assign(platform, config.platform);
  void setClockBy(answer);
  return config;
}
