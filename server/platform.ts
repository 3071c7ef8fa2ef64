/*
 * Puts the whole platform together on one data folder and behind one HTTP server. The stores and
 * services come first, then the demo world is planted, and only then does the server listen,
 * followed by the document ports, the rooms and the work in the background. Requests go to one
 * list of handlers, web sockets to whichever part takes their upgrade. Each part that must be
 * ended adds its ending to a shared list, which is run backwards on closing and also when a start
 * fails half way.
 */
import { createServer } from 'node:http';
import { fileURLToPath } from 'node:url';
import { createAccounts } from './accounts';
import { serveAdministrators } from './accounts/administrators';
import { serveAi } from './ai/relay';
import type { Platform, RequestHandler } from './contracts';
import { createDocuments, type DocumentService } from './documents';
import { Doors } from './documents/doors';
import { serveDoor } from './door';
import { countedFor, Quota } from './fairness/quota';
import { createFiles } from './files';
import { createFunctions } from './functions';
import { watchDoors } from './attendance/doors';
import { clearLeftBehind } from './attendance/left-behind';
import { keepRoomLogs } from './attendance/log';
import { createRealtime } from './realtime';
import { startGameServer } from './rooms';
import { backendOf } from './rooms/backend';
import { behindFrontDoor, type TakeUpgrade } from './rooms/front-door';
import { serveRoomsLink } from './rooms/link/serve';
import { roomsKeyOf } from './rooms-key';
import { documentRules } from './rules/documents';
import { claimWhatStands } from './rules/documents/claims';
import { createFileRules } from './rules/files';
import { plantSeed } from './plant';
import type { Seed } from './seed/types';
import type { ServerSettings } from './settings';
import { serveCardProvider } from './standins/card-provider';
import { serveAvatarCreator } from './standins/avatar-creator';
import { serveDocuments } from './standins/documents';
import { serveLegacyApi } from './standins/legacy-api';
import { serveLive } from './standins/live';
import { serveOutsidePages } from './standins/outside-pages';
import { serveShop } from './standins/shop';
import { serveSocialGraph } from './standins/social-graph';
import { serveStreetViews } from './standins/street-views';
import { openStore } from './store';
import { serveReached } from './reach/answer';
import { bringLooksAfter } from './wealth';
import { clearAway } from './wealth/clearing';
import { serveTokenDocuments } from './wealth/token-documents';
import { serveConfig } from './web/config';
import { knowOwnName } from './web/own-name';
import { PortFault, dispatch, listen, stop } from './web/server';
import { serveStatic } from './web/static';

/**
 * Counts from the folder above this one, so it does not matter from where the process was started.
 */
const home = (path: string) => fileURLToPath(new URL(`../${path}`, import.meta.url));

export interface RunningPlatform {
  platform: Platform;
  /**
   * The port really taken, which the settings do not tell when they ask for port 0.
   */
  port: number;
  /** Whether the demo accounts began with the present demo password. */
  passwordHolds: boolean;
  /** Where the platform's mails can be read, with the key to them. */
  outbox: string;
  /**
   * Ends the parts one by one, the last started first. Called again, it finds nothing left to end.
   */
  close(): Promise<void>;
}

/** Starts the rooms' game server for a platform that answers at that address. */
export type StartRooms = (
  platform: Platform,
  origin: string,
  key: string,
) => Promise<{ take: TakeUpgrade; close(): Promise<void> }>;

/**
 * Needs no key: in the same process the rooms reach the platform directly.
 */
const startRoomsHere: StartRooms = (platform, origin) => startGameServer(backendOf(platform, origin));

/** Starts the whole platform on one data folder. What was already running ends when a later part cannot start. */
export async function startPlatform(
  settings: ServerSettings,
  createSeed: () => Seed,
  startRooms = startRoomsHere,
  openDocuments = createDocuments,
): Promise<RunningPlatform> {
  // Filled by `assemble` as it goes along, so after a failure it holds exactly what had been
  // started by then.
  const endings: (() => Promise<unknown>)[] = [];
  const close = async () => {
    // `splice` empties the list, so no ending runs twice. Backwards means that the store, opened
    // first, is closed last, when nobody writes to it any more.
    for (const end of endings.splice(0).reverse()) await end();
  };
  try {
    return { ...(await assemble(settings, createSeed, { startRooms, openDocuments }, endings)), close };
  } catch (error) {
    await close();
    throw error;
  }
}

async function assemble(
  settings: ServerSettings,
  createSeed: () => Seed,
  { startRooms, openDocuments }: { startRooms: StartRooms; openDocuments: typeof createDocuments },
  endings: (() => Promise<unknown>)[],
) {
  const store = openStore(settings.dataDir);
  endings.push(() => store.close());
  const quota = new Quota(store, settings.accountStorage);
  const accounts = createAccounts(store, settings);
  endings.push(async () => accounts.close());
  const documents = openDocuments({
    store,
    accounts: accounts.api,
    rules: documentRules,
    // `realtime` is made further down and itself needs `documents`. The arrow function puts off
    // the access; a call before that line would throw.
    read: (way) => realtime.read(way),
    quota,
  });
  endings.push(async () => documents.close());
  // When `stored` is there, realtime is told so, the looks are not brought after below, and one
  // more handler serves the documents through it.
  const { stored } = documents;
  const { asking, grounds } = documents;
  const realtime = createRealtime(store, accounts.api, asking, stored !== undefined, quota, grounds);
  const files = createFiles({
    store,
    dataDir: settings.dataDir,
    accounts: accounts.api,
    rules: createFileRules(documents.asking),
    defaults: home('assets/storage'),
    quota,
  });
  // Handlers and functions get only these `api` sides. Sessions, sockets and closing stay in here.
  const platform: Platform = {
    settings,
    documents: documents.api,
    realtime: realtime.api,
    files: files.api,
    accounts: accounts.api,
  };
  // Waited for before the server listens, so nobody meets a half-planted world.
  const passwordHolds = await plantSeed(platform, store, createSeed, accounts.service);
  await claimWhatStands(platform.documents);
  // Remembers in the data folder what needs doing once. The mark is set after the work, so work
  // that was cut off is done again at the next start.
  const settled = store.table<boolean>('settled');
  if (!stored && !settled.get('looks')) {
    await bringLooksAfter(platform.documents);
    await store.soon(() => settled.putSync('looks', true));
  }
  const functions = await createFunctions(platform);

  // Handed to `serveConfig` while still empty, since the ports are known only after the server
  // listens. It must be filled in place: a new array would not reach the handler.
  const documentPorts: number[] = [];
  // `serveStatic` covers everything below `/` and therefore stands behind the narrower handlers.
  // Those within `countedFor` come with a way to find the caller by the session; a new handler
  // that should be counted belongs in there.
  const server = createServer(
    dispatch([
      serveReached,
      knowOwnName(settings.address),
      documents.handle,
      ...(stored ? [serveDoor({ ...platform, documents: stored }, accounts.api)] : []),
      ...accounts.handlers,
      serveAdministrators(documents.api, accounts.service.records, accounts.outboxKey),
      files.handle,
      countedFor(
        (request) => accounts.service.sessions.callerOf(request),
        [
          functions,
          serveAi(platform),
          serveLegacyApi(platform),
          serveCardProvider,
          serveDocuments(platform),
          serveSocialGraph,
          serveShop,
          serveLive(platform),
          serveStreetViews,
          serveOutsidePages,
          serveAvatarCreator(platform),
        ],
      ),
      serveTokenDocuments(platform),
      serveConfig(documentPorts, settings),
      serveStatic(
        [
          { address: '/assets/', folder: home('assets/public') },
          // For the pages that the server writes itself.
          { address: '/fonts/', folder: home('node_modules/@fontsource-variable/gabarito/files') },
          { address: '/standins/', folder: home('server/standins/scripts') },
          { address: '/motions/', folder: home('assets/storage/avatars/animations') },
          { address: '/', folder: home('dist/pages') },
          { address: '/', folder: home('dist/shell') },
          // For pages that were opened before the last build.
          { address: '/', folder: home('dist/earlier') },
        ],
        home('dist/shell/shell.html'),
      ),
    ]),
  );
  // The link here and the rooms that are started below must have the same key, or they would not
  // find together.
  const roomsKey = roomsKeyOf(settings);
  const roomsLink = serveRoomsLink(platform, roomsKey);
  // Holds until the rooms have started, and for good when `gameServer` is set. The listener reads
  // the variable at each upgrade, so setting it later is enough.
  let enterRooms: TakeUpgrade = (_request, socket) => socket.destroy();
  // Once there is a listener for upgrades, Node leaves the socket to it. One that nobody takes
  // must be destroyed here, or it would stay open.
  server.on('upgrade', (request, socket, head) => {
    if (realtime.upgrade(request, socket, head) || roomsLink.upgrade(request, socket, head)) return;
    const url = behindFrontDoor(request.url);
    // Changes the address on the request itself, as the rooms need the real request object and not
    // a copy of its fields.
    if (url) enterRooms(Object.assign(request, { url }), socket, head);
    else socket.destroy();
  });
  const port = await listen(server, settings.port, settings.host);
  // Endings run backwards: what is added below this line is closed before the server.
  endings.push(() => stop(server));
  // Before the server, which waits for the end of every web socket.
  endings.push(() => realtime.close());
  endings.push(async () => roomsLink.close());
  if (settings.documentPorts)
    documentPorts.push(
      ...(await openPorts(settings.documentPorts, port, listenerFor(documents, settings, endings))),
    );
  if (!settings.gameServer) {
    // Only after listening, because the rooms are given the address at which the platform answers,
    // with its real port.
    const rooms = await startRooms(platform, `http://${ownHost(settings.host)}:${port}`, roomsKey);
    endings.push(() => rooms.close());
    enterRooms = rooms.take;
  }
  // Each gets the platform and gives back what ends it. Started last, they end first, while the
  // stores are still open.
  for (const begin of [clearLeftBehind, keepRoomLogs, clearAway, watchDoors]) {
    const end = begin(platform);
    endings.push(async () => end());
  }
  return { platform, port, passwordHolds, outbox: `/outbox?key=${accounts.outboxKey}` };
}

/** By which this machine reaches itself. */
const ownHost = (host: string) => (['0.0.0.0', '::'].includes(host) ? '127.0.0.1' : host);

/**
 * The next free ports after another one: the same ones at every start, as long as nobody takes them, so that
 * open pages find their way back.
 */
async function openPorts(count: number, after: number, listenOn: ListenOn): Promise<number[]> {
  const ports: number[] = [];
  // Tries at most 49 ports. With the server at 3000 and a count of 2 it takes 3001 and 3002, or
  // 3002 and 3003 if the first is taken. When the range runs out, the list is shorter than asked
  // for, without an error.
  for (let port = after + 1; ports.length < count && port < after + 50; port++) {
    try {
      ports.push(await listenOn(port));
    } catch (error) {
      // A taken port is passed over; any other failure ends the whole start.
      if (!(error instanceof PortFault)) throw error;
    }
  }
  return ports;
}

/** Throws a {@link PortFault} when the port is taken. */
type ListenOn = (port: number) => Promise<number>;

function serving(
  handlers: RequestHandler[],
  { host }: ServerSettings,
  endings: (() => Promise<unknown>)[],
): ListenOn {
  return async (port) => {
    const server = createServer(dispatch(handlers));
    const taken = await listen(server, port, host);
    // Added only once the server listens, so a port that was taken leaves nothing to stop.
    endings.push(() => stop(server));
    return taken;
  };
}

function listenerFor(
  documents: DocumentService,
  settings: ServerSettings,
  endings: (() => Promise<unknown>)[],
): ListenOn {
  const { documentThreads, documentPorts, host } = settings;
  // Without threads each port gets a server in this process, with the same handler that the main
  // port has.
  if (!documentThreads) return serving([documents.handle], settings, endings);
  // No more threads than ports: 8 threads for 3 ports become 3.
  const doors = new Doors(Math.min(documentThreads, documentPorts), documents.handle);
  // One ending for all the ports, added before the first is opened, so it also covers a failure
  // between two of them.
  endings.push(() => doors.close());
  return (port) => doors.listen(port, host);
}
