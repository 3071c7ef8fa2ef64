import { DEFAULT_ROOM, DEFAULT_WORLD } from '../../src/model/platform';
import type { Fields, Platform } from '../contracts';
import { Town, type Person } from '../hostile/town';
import type { RunningPlatform } from '../platform';
import { plantedDocuments, plantedFiles, plantedValues } from './planted';
import { Secrets } from './secrets';
import { uploadTo } from './deeds/files';
import { Visitor } from './visitor';
import { witness } from './witness';

/** Who only lives here. Helena runs the platform. */
export const bystanders = ['amara', 'beatriz', 'helena', 'vera'] as const;
/** Who tries everything, two of them without an account. */
export const strangers = ['mal', 'mob', 'guest1', 'guest2'] as const;
/** Who has never done anything: what they are shown, everybody may see. */
export const newcomers = ['nova', 'guest0'] as const;

/** Everybody's. The one that all demo worlds begin with counts at their own machine only. */
export const PASSWORD = 'laws-demo-1';

/** Accounts that the demo world doesn't have. */
const settlers = ['vera', 'mal', 'mob', 'nova'];

/** Brings everybody into a new town, with what is theirs, and hides Vera's secrets in it. */
export async function furnish(running: RunningPlatform) {
  const { platform } = running;
  for (const uid of settlers) await settleIn(platform, uid);
  await buildRooms(platform);
  const people = new Map<string, Person>();
  const visitors = new Map<string, Visitor>();
  for (const name of [...bystanders, ...strangers, ...newcomers]) {
    const town = await Town.at(`http://127.0.0.1:${running.port}`, `10.8.0.${people.size + 1}`);
    const person = await (name.startsWith('guest') ? town.guest() : town.signIn(emailOf(name), PASSWORD));
    people.set(name, person);
    visitors.set(name, new Visitor(name, person, town));
  }
  const secrets = await hideSecrets(platform, visitors);
  for (const visitor of visitors.values()) await visitor.leave();
  return { people, secrets };
}

const emailOf = (name: string) => `${name}@mundareu.example`;

/** Somebody with a bag and a purse like Beatriz's. */
async function settleIn({ accounts, documents }: Platform, uid: string): Promise<void> {
  await accounts.create({ uid, email: emailOf(uid), password: PASSWORD, name: uid });
  await documents.set(`users/${uid}`, { uid, full_name: uid, event: DEFAULT_WORLD, room: DEFAULT_ROOM });
  await documents.set(`wallets/user_${uid}`, { ...(await documents.get('wallets/user_helena')), id: uid });
  for (const [id, thing] of await documents.list('user-container/beatriz/itens'))
    await documents.set(`user-container/${uid}/itens/${id}`, { ...thing, owner: uid });
}

/** How many sofas Vera has: more than a visitor could add to. */
const SOFAS = 330;

async function buildRooms({ documents }: Platform): Promise<void> {
  const plaza = {
    ...(await documents.get(`rooms/${DEFAULT_ROOM}`)),
    company: '',
    admin: [],
    roomObjects: [],
  };
  const rooms = [
    ['veraroom', 'vera'],
    ['veraopen', 'vera'],
    ['malroom', 'mal'],
    ['mobroom', 'mob'],
  ] as const;
  const [[card, form]] = [...(await documents.list('user-container/beatriz/itens'))] as [[string, Fields]];
  for (const [id, user] of rooms) {
    await documents.set(`rooms/${id}`, { ...plaza, id, user, name: id, locked: id === 'veraroom' });
    const safe = { kind: 'container', param: { isDB: true, objectId: `${id}safe` } };
    const chest = { objectId: `${id}chest`, name: 'Safe', owner: user, room: id, event: DEFAULT_WORLD };
    const place = { static: true, position: { x: 1, y: 1, z: 0 }, triggers: { onClick: [safe] } };
    await documents.set(`roomObjects/${id}/itens/${id}chest`, { ...chest, ...place });
    // Some lie in it and some beside it, and everybody has more of them in the bag: all under one id.
    const cards = { ...form, owner: user, room: id, quantity: 12 };
    for (const place of [`container/${id}safe`, `roomObjects/${id}`])
      await documents.set(`${place}/itens/${card}`, cards);
  }
  const sofa = { name: 'Sofa', owner: 'vera', static: true, description: 'x'.repeat(2000) };
  const sofas = Array.from({ length: SOFAS }, (_, at) => {
    const place = { objectId: `sofa${at}`, position: { x: at % 20, y: 1, z: 0 } };
    return documents.set(`roomObjects/veraopen/itens/sofa${at}`, { ...sofa, ...place });
  });
  await Promise.all(sofas);
  const [start, end] = [Date.now() - 5 * HOUR, Date.now() + 300 * HOUR];
  const day = { id: 'veraday', name: 'Day', company: 'praca', start, end, rooms: [{ id: 'veraroom' }] };
  await documents.set('eventOnApp/veraday', day);
}

const HOUR = 3_600_000;

async function hideSecrets(
  { documents, realtime }: Platform,
  visitors: ReadonlyMap<string, Visitor>,
): Promise<Secrets> {
  const secrets = new Secrets();
  const planted: [string, unknown][] = [];
  for (const [path, fields] of plantedDocuments()) {
    if (witness.documents.has(path)) continue;
    await documents.set(path, fields);
    planted.push([path, fields]);
  }
  // Some of what is there already has fields that are hidden from others.
  await documents.update('users/vera', { phone: 'MARKphonez' });
  await documents.update('rooms/veraopen', { symplaToken: 'MARKticketz' });
  planted.push(['users/vera', 'MARKphonez'], ['rooms/veraopen', 'MARKticketz']);
  for (const [path, value] of plantedValues()) {
    await realtime.set(path, value);
    planted.push([path, value]);
  }
  for (const path of plantedFiles()) await uploadTo(visitors.get('vera')!, path);
  const asked = newcomers.map((name) => visitors.get(name)!);
  for (const [path, held] of planted) await secrets.learn(path, JSON.stringify(held), asked);
  return secrets;
}
