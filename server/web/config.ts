import type { RequestHandler, Settings } from '../contracts';
import { projectId } from '../accounts/sessions';
import { bucket, storageRoot } from '../files';
import { cardTokens } from '../standins/card-provider';
import { legacyApi } from '../standins/legacy-api';
import { isHttps, originOf, sendJson } from './http';

/** Known once their servers listen. */
interface Ports {
  documentPorts: number[];
  gamePort: number;
  avatarCreator: number;
}

/** Tells the pages that this server plays the backend. Addresses follow the name by which the page was opened. */
export function serveConfig(ports: Ports, settings: Settings): RequestHandler {
  return (request, response, url) => {
    if (url.pathname !== '/config.json') return false;
    const origin = originOf(request);
    const { documentPorts, gamePort, avatarCreator } = ports;
    const config = {
      main: {
        apiKey: 'local',
        authDomain: new URL(origin).hostname,
        databaseURL: `${origin}?ns=${projectId}`,
        projectId,
        storageBucket: bucket,
        messagingSenderId: '0',
        appId: 'local',
      },
      functions: { main: '/functions/main', wallet: '/functions/wallet' },
      local: { documentPorts },
      productionHosts: [],
      gameServer:
        settings.gameServer ?? `${isHttps(request) ? 'wss' : 'ws'}://${new URL(origin).hostname}:${gamePort}`,
      storage: storageRoot,
      legacyApi,
      cardTokens,
      social: { script: '/standins/social.js', graph: '', appId: 'local' },
      mapTiles: { address: '', key: 'local' },
      calendar: { script: '/standins/calendar.js' },
      avatarCreator:
        settings.avatarCreator ??
        `${isHttps(request) ? 'https' : 'http'}://${new URL(origin).hostname}:${avatarCreator}/`,
    };
    // The page, the world in it and each worker ask.
    sendJson(response, config, 200, 'max-age=60');
    return true;
  };
}
