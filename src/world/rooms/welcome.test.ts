import { expect, test } from 'vitest';
import '../actions/to-shell';
import { welcomeTo } from './welcome';

test('in a film some of what a space does waits for its moment, and comes with each showing', () => {
  const links: string[] = [];
  const client = {
    room: { id: '1', background3d: [{}] },
    page: { lg: 'pt' },
    pose: { at: { x: 0, y: 0, z: 0 } },
    things: { areShown: true },
    postMessage: (kind: string, { param }: { param: { link: string } }) =>
      kind === 'openLink' && links.push(param.link),
  };
  const film = Object.assign(new EventTarget(), { currentTime: 0 });
  // Moves the film and hands back the links opened by that, emptying the list so that each step is
  // judged alone.
  const runs = (seconds: number) => {
    film.currentTime = seconds;
    film.dispatchEvent(new Event('timeupdate'));
    return links.splice(0);
  };
  const link = (address: string, startParam?: number) => ({
    kind: 'openLink',
    param: { link: address, startParam },
  });
  // The moment is in milliseconds but the film's currentTime in seconds, so 8000 falls between 7.9
  // and 8.1.
  const onEnter = [link('/now'), link('/fireworks', 8000)];
  const enter = (from?: number) => welcomeTo(client as never, 'dusk', { onEnter }, film as never, from)!;

  const leave = enter();
  expect(links.splice(0)).toEqual(['/now']);
  // Going back to 0.2 makes the moment due again, so 8.2 opens the link a second time.
  expect([runs(7.9), runs(8.1), runs(9), runs(0.2), runs(8.2)]).toEqual([
    [],
    ['/fireworks'],
    [],
    [],
    ['/fireworks'],
  ]);
  leave();
  expect(runs(0)).toEqual([]);
  // Whoever comes back into the middle has missed the beginning.
  film.currentTime = 12;
  const leaveAgain = enter();
  expect([links.splice(0), runs(12.3)]).toEqual([['/now'], []]);
  leaveAgain();
  // Who saw it from the beginning, before the things stood, misses nothing.
  enter(0);
  client.things.areShown = false;
  expect([links.splice(0), runs(12.5)]).toEqual([['/now'], []]);
  // The moment at 8 seconds was held back while the things were hidden; it is made up for at the
  // next timeupdate, and just once.
  client.things.areShown = true;
  expect([runs(12.8), runs(13)]).toEqual([['/fireworks'], []]);
});
