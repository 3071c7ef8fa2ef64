import type { Person, Town } from './town';

/** The quest that everybody can take on, which pays once. */
export const FIRST_DAY = 'boas-vindas';
const lounge = '1644803653159';

export const balanceOf = async (town: Town, as: Person): Promise<number> =>
  (await town.ask<{ value: number }>(`/functions/wallet/getWalletBalance?uid=${as.uid}`, { as })).body.value;

export async function signUp(town: Town, email: string): Promise<Person> {
  const body = { email, password: 'senha1234', returnSecureToken: true };
  await town.ask('/identitytoolkit.googleapis.com/v1/accounts:signUp', { body });
  const person = await town.signIn(email, body.password);
  await town.write(person, `users/${person.uid}`, { uid: person.uid, full_name: 'x', room: lounge });
  return person;
}

/** Says all that a page would say of somebody who does it from the beginning, in the lounge. */
export async function finishFirstDay(town: Town, as: Person): Promise<void> {
  for (const [name, question] of firstDay((await town.read(as, 'npcs/sol'))!))
    await town.call(as, name, question);
}

/** The same as what it asks of the server, by what its character says. */
export const firstDay = (character: object) =>
  [
    ['questStep', { step: 'give', quest: FIRST_DAY, job: 0, restart: true }],
    ['questArrival', { room: lounge }],
    ['npcChoice', { npc: 'sol', node: pathOf(character, FIRST_DAY)!, room: lounge }],
    ['questTicks', { quest: FIRST_DAY, job: 2, ticks: [true, false, true], done: true }],
    ['questArrival', { room: lounge }],
  ] as const;

/** Where in a character's talk the user reports to it for a quest. */
function pathOf(record: object, quest: string): string | undefined {
  for (const [at, node] of Object.entries((record as { questions?: object[] }).questions ?? [])) {
    const below = pathOf(node, quest);
    if ((node as { writTest?: { group: string } }).writTest?.group === quest) return `questions.${at}`;
    if (below) return `questions.${at}.${below}`;
  }
  return undefined;
}
