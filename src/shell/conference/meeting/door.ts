/*
 * Lets a user through a locked meeting's door or helps them ask for it. The control reads the bag,
 * and whoever is still not admitted gets one of three dialogs: one for a user without a name, one
 * for whoever runs the room, one for the rest. Two of them knock through ring, and askAtDoor
 * closes any of them as soon as talk reports an admission.
 */
import { knowBag } from '../../../backend/records/bag';
import type { Host } from '../../host/core/host';
import type { DialogAnswer, DialogOptions } from '../../kit/dialogs/dialog-options';
import { knock } from '../../host/requests/knock';
import { isEmpty, writeToKeeper } from '../../host/requests/nobody-in';
import { isGuest } from '../../../model/ids';
import { refusalText } from '../../services/refusals.texts';
import { runsHere } from '../../services/rights';
import '../conference.texts';

type AtDoor = Pick<Host, 'backend' | 'dialogs' | 'open' | 'state' | 'talk' | 'text' | 'toasts'>;

/** Before a locked meeting: whoever has its key lies in the bag. */
export async function lockedRoomControl(host: AtDoor): Promise<void> {
  const { state } = host;
  // This has to be finished before admitted() is asked below, or a key in the bag would come too
  // late to spare its owner the dialog.
  if (!isGuest(state.instagramUser?.uid)) await knowBag(host);
  if (!host.talk.admitted()) await popUpLockedRoom(host);
}

/** Asks until somebody has opened the door. */
async function askAtDoor(options: DialogOptions, { dialogs, talk }: AtDoor): Promise<DialogAnswer> {
  const question = dialogs.show(options);
  const end = talk.onAdmitted(() => question.end('replaced'));
  // The listener goes however the dialog ends, so a later admission doesn't reach a closed
  // question.
  return question.answer.finally(end);
}

async function popUpLockedRoom(host: AtDoor): Promise<void> {
  const { open, state, text, toasts } = host;
  const ring = async (name?: string) => {
    let isAlone: boolean;
    try {
      await knock(host, name);
      isAlone = await isEmpty(host);
    } catch (error) {
      console.error('Nobody heard the knock.', error);
      return refusalText(error, { text }, 'ASK_FAULT');
    }
    // In an empty room there is nobody to hear the bell, so the keeper is written to, without
    // waiting for it.
    if (isAlone) void writeToKeeper(host);
    else toasts.show(text('DOOR_RANG'), 'bell');
    return undefined;
  };
  const title = text('DOOR_LOCKED');
  // The missing name is looked at first, so even somebody who runs the room is asked for one here.
  if (!state.instagramUser?.full_name) {
    await askAtDoor(
      {
        title,
        text: text('DOOR_NAME'),
        inputs: [{ name: 'name', label: text('DOOR_YOUR_NAME') }],
        confirm: text('SAVE'),
        cancel: text('CANCEL'),
        work: ({ name }) => ring(String(name ?? '')),
      },
      host,
    );
  } else if (runsHere(state)) {
    const { confirmed } = await askAtDoor(
      {
        title,
        text: text('DOOR_KEY'),
        confirm: text('DOOR_ENTER'),
        cancel: text('CANCEL'),
      },
      host,
    );
    // No knock here: whoever runs the room goes in by their own confirmation.
    if (confirmed) await open.open('jitsiReload');
  } else {
    await askAtDoor(
      {
        title,
        text: text('DOOR_ASK'),
        confirm: text('YES'),
        close: true,
        work: () => ring(),
      },
      host,
    );
  }
}
