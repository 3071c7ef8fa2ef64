import { WebSocket } from 'ws';
import type { Guest, Platform } from '../bots/session';

/** What hostile guests do over and over while the others walk about. Nothing of it may work, or hurt. */
const deeds: ((platform: Platform, guest: Guest) => Promise<unknown>)[] = [
  // Noise at the game server.
  async ({ config }) => {
    const socket = new WebSocket(config.gameServer);
    await new Promise((done) => socket.once('open', done).once('error', done));
    for (let sent = 0; sent < 500 && socket.readyState === socket.OPEN; sent++)
      socket.send(Uint8Array.from({ length: 64 }, () => Math.random() * 256));
    socket.terminate();
  },
  // A megabyte said in a chat, and a farewell that nobody can carry out.
  async (platform, { uid, idToken }) => {
    const socket = new WebSocket(platform.realtime);
    await new Promise((done) => socket.once('open', done).once('error', done));
    if (socket.readyState !== socket.OPEN) return;
    const ask = (r: number, a: string, b: object) => socket.send(JSON.stringify({ t: 'd', d: { r, a, b } }));
    ask(1, 'auth', { cred: idToken });
    ask(2, 'p', { p: 'chatOnRoom/soak/1', d: { text: 'x'.repeat(1e6), user: { _id: uid } } });
    ask(3, 'o', { p: 'chatOnRoom/soak/2', d: { 'a.b': 1, user: { _id: uid } } });
    await new Promise((done) => setTimeout(done, 500));
    socket.terminate();
  },
  // Passwords, twenty at a time.
  ({ web }) =>
    Promise.all(
      Array.from({ length: 20 }, (_, n) =>
        fetch(`${web}/identitytoolkit.googleapis.com/v1/accounts:signInWithPassword`, {
          method: 'POST',
          body: JSON.stringify({ email: `p${n}@x.org`, password: 'senha1234' }),
        }).then((answer) => answer.text()),
      ),
    ),
  // Everybody's place, taken away.
  (platform, guest) => platform.remove(guest, `userPosition/soak/position/${guest.uid}0`),
];

/** Goes on until it is told to stop. */
export async function behaveBadly(platform: Platform, going: () => boolean): Promise<void> {
  for (let turn = 0; going(); turn++) {
    const deed = deeds[turn % deeds.length]!;
    await deed(platform, await platform.guest()).catch(() => undefined);
    await new Promise((done) => setTimeout(done, 1000));
  }
}
