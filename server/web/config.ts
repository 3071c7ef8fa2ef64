import type { RequestHandler, Settings } from '../contracts';
import { ROOMS_PATH } from '../rooms/front-door';
import { projectId } from '../accounts/sessions';
import { bucket, storageRoot } from '../files';
import { cardTokens } from '../standins/card-provider';
import { legacyApi } from '../standins/legacy-api';
import { meetingOf } from '../standins/meetings';
import { outsidePages } from '../standins/outside-pages';
import { functionBases } from './ahead';
import { cameDirectly, machineOf, originOf, sendJson } from './http';
import { iceServersOf } from './relay';

/** The SDK takes every address without a port for an encrypted one. */
const withPort = (origin: string) => (/^http:.*(?<!:\d+)$/.test(origin) ? `${origin}:80` : origin);

/**
 * Tells the pages that this server plays the backend. Addresses follow the name by which the page was opened. The ports
 * for documents are known once they are open.
 */
export function serveConfig(documentPorts: readonly number[], settings: Settings): RequestHandler {
  return (request, response, url) => {
    if (url.pathname !== '/config.json') return false;
    const origin = originOf(request);
    const config = {
      main: {
        apiKey: 'local',
        authDomain: new URL(origin).hostname,
        databaseURL: `${withPort(origin)}?ns=${projectId}`,
        projectId: settings.hosted?.project ?? projectId,
        storageBucket: bucket,
        messagingSenderId: '0',
        appId: 'local',
      },
      functions: functionBases,
      // A proxy has one port, and needs no more: browsers ask many things at once there.
      local: { documentPorts: cameDirectly(request) ? documentPorts : [] },
      ...(settings.hosted && { door: settings.hosted.door }),
      productionHosts: settings.address ? [new URL(settings.address).hostname] : [],
      gameServer: settings.gameServer ?? `${origin.replace('http', 'ws')}${ROOMS_PATH}`,
      ...(settings.relay && { iceServers: iceServersOf(settings.relay, machineOf(request)) }),
      ...(settings.supportMail && { platform: { supportMail: settings.supportMail } }),
      storage: storageRoot,
      legacyApi,
      cardTokens,
      social: { script: '/standins/social.js', graph: '', appId: 'local' },
      mapTiles: { address: '', key: 'local' },
      adverts: { script: '/standins/adverts.js' },
      calendar: { script: '/standins/calendar.js' },
      meeting: meetingOf(settings),
      publicPages: outsidePages,
      avatarCreator: settings.avatarCreator ?? `${origin}/creator.html`,
    };
    // The page, the world in it and each worker ask.
    sendJson(response, config, 200, 'private, max-age=60');
    return true;
  };
}
