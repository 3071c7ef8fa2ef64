import { call, CallRefused } from '../../../backend/call';
import type { ParamOf } from '../../../model/actions';
import type { Client } from '../../client/client';
import { goToRoom } from '../../entry/go';
import { playSound } from '../../notices/sounds';
import { formOf } from '../form';
import { defineAction, type ActionRun } from '../registry';
import { DoorPanel } from './door-panel';

const panels = new WeakMap<Client, DoorPanel>();

// Rooms of tiles leave the question to the shell.
defineAction('door', (param, run) => {
  const { client, target } = run;
  if (!param.password || client.flat || !target.objectId) return pass(param, run);
  panels.get(client)?.close();
  const panel = new DoorPanel(client, {
    longest: Number(run.action.param.maxLength) || undefined,
    check: (password) => faultOf(client, target.objectId!, password),
    // It has been told by now, and says that the user wants to go on.
    opened: () => pass({ ...param, password: '', direct: true }, run),
  });
  panels.set(client, panel);
});

/** The page itself doesn't know the password: the backend says whether it is right. */
async function faultOf(
  { room, notices }: Client,
  item: string,
  password: string,
): Promise<string | undefined> {
  try {
    const { open } = await call('checkDoorPassword', { room: room.id, item, password });
    return open ? undefined : notices.text('wrongPassword');
  } catch (fault) {
    const tooMany = fault instanceof CallRefused && fault.status === 429;
    return notices.text(tooMany ? 'tooManyPasswords' : 'doorSilent');
  }
}

function pass(param: ParamOf<'door'>, run: ActionRun): void {
  const { client } = run;
  playSound('door');
  const { roomToGo, password, locked, writ, writTest } = param;
  // Without a shell nobody can be asked for a key or a quest: only open doors to other rooms lead anywhere.
  if (client.hasShell) client.postMessage('door', formOf({ ...param }, run));
  else if (roomToGo && !password && !locked && !writ && !writTest) goToRoom(client, roomToGo);
}
