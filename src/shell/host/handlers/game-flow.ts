/*
 * Handles the turns of a game or paid event that need the page: restarting, prizes, the end of a
 * race and the offer to join an event. Most of them ask through a dialog, then either move the
 * user to another room or send the world an answer. The texts of an offer depend on its result
 * code, which also decides whether confirming pays.
 */
import { documents } from '../../../catalogue';
import type { FromWorldMessage } from '../../../bridge/messages';
import { said } from '../../texts/said';
import { handle } from '../core/dispatcher';
import type { Host } from '../core/host';
import type { Page } from '../../services/page';

const PRESENT = '/assets/items/gift.webp';

handle('restartRoom', ({ param }, { world, follow }) => {
  world.send('restartRoom', { param });
  return follow(param.room);
});

handle('panelOpen', ({ open }, { view }) => view.reading.set(open));
handle('triggerNotification', showReward);
handle('endGame', endGame);
handle('addToEvent', askToPay);

/** The player has found a prize on the track. */
export async function showReward(
  { param }: Pick<FromWorldMessage<'triggerNotification'>, 'param'>,
  { backend, dialogs, go, state }: Pick<Page, 'backend' | 'dialogs' | 'go' | 'state'>,
): Promise<void> {
  // The prize is kept per user, under its reward id and the user's uid; without a record no dialog
  // appears.
  const place = documents.triggerRewards(param.rewardId).at(state.instagramUser!.uid);
  const reward = (await backend.records.read(place)) as { link?: string } | undefined;
  if (!reward) return;
  const { link = '' } = reward;
  // Not awaited yet, so that the prize is marked as seen while the dialog is still open. A failed
  // mark is only logged and doesn't hold the player up.
  const answer = dialogs.ask({
    title: said('Parabéns você achou um prêmio'),
    picture: { src: PRESENT },
    text: said(`O link do seu prêmio é ${link}. Clique em ok para voltar para a praia`),
    footer: { text: 'link', link },
    confirm: 'OK',
    close: true,
  });
  backend.records.patch(place, { seen: true }).catch((error: unknown) => console.warn(error));
  // Closing the dialog any other way leaves the player where they are.
  if ((await answer).confirmed) go.room(param.goto);
}

/** The race is over: whichever way the dialog is closed, the player goes on. */
export async function endGame(
  { param: { title, text, goto } }: Pick<FromWorldMessage<'endGame'>, 'param'>,
  { dialogs, go }: Pick<Page, 'dialogs' | 'go'>,
): Promise<void> {
  await dialogs.ask({ title, text, confirm: 'OK', locked: true, close: true });
  go.room(goto);
}

const COSTS = 1;
const FULL = 2;

/** The event costs something, or has no room for more people. */
export async function askToPay(
  message: FromWorldMessage<'addToEvent'>,
  { dialogs, world, text }: Pick<Host, 'dialogs' | 'world' | 'text'>,
): Promise<void> {
  // `send` takes the kind as its own argument, so only the rest of the message travels on.
  const { kind: _, ...offer } = message;
  const { confirmed } = await dialogs.ask({ ...offerText(message, text('YES')), close: true });
  // Confirming the notice of a full event merely closes it.
  if (confirmed && offer.resultCode === COSTS) world.send('payForEvent', offer);
}

function offerText(
  { resultCode, participants, cost, zintels }: FromWorldMessage<'addToEvent'>,
  yes: string,
): { title?: string; text?: string; confirm?: string } {
  // `as const` keeps the template's literal type, which would otherwise widen to string.
  const crowd = `Esse evento já está com ${participants} participantes` as const;
  // Having exactly the price is enough: with cost 5, a balance of 5 is offered for use, while 4
  // brings the text about buying more.
  if (resultCode === COSTS)
    return {
      title: said(`Esse evento custa ${cost} zintels`),
      text:
        zintels >= cost
          ? said(`${crowd}. Você deseja usar ${cost} dos seus ${zintels} Zintels para entrar?`)
          : said(`${crowd}. Você só possui ${zintels} deseja comprar mais?`),
      confirm: yes,
    };
  if (resultCode === FULL)
    return {
      title: said('Esse evento está cheio'),
      text: said(
        `${crowd} e para permitir que o ambiente funcione na melhor experiência possível nós paramos as vendas`,
      ),
      confirm: 'Ok',
    };
  return {};
}
