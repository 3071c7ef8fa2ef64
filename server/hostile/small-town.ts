/** The platform with the small world in which the cases of the access rules play: everywhere there is somebody who may write. */
import { isGuest } from '../../src/model/ids';
import { startPlatform } from '../platform';
import { documentsThere, fileWrites, realtimeThere, realtimeWrites, writes } from '../rules/cases';
import { readSettings } from '../settings';

const names = [
  ...writes.flatMap(([, , , may]) => may),
  ...fileWrites.flatMap(([, may]) => may),
  ...realtimeWrites.map(([who]) => who),
];
const accounts = [...new Set(names)]
  // Guests come by themselves, and strangers have no name.
  .filter((uid) => uid && !isGuest(uid))
  .map((uid) => ({ uid, name: uid, email: `${uid}@mundareu.example` }));

const running = await startPlatform(readSettings(process.env), () => ({
  accounts,
  documents: new Map(Object.entries(documentsThere)),
  realtime: new Map(Object.entries(realtimeThere)),
}));
console.log(`running:  http://127.0.0.1:${running.port}`);
process.on('SIGTERM', () => void running.close().then(() => process.exit()));
