import { expect, test } from 'vitest';
import '../actions/to-shell';
import { welcomeTo } from './welcome';

test('in a film some of what a space does waits for its moment, and comes with each showing', () => {
  const links: string[] = [];
  const client = {
    room: { id: '1', background3d: [{}] },
    page: { lg: 'pt' },
    pose: { at: { x: 0, y: 0, z: 0 } },
    postMessage: (kind: string, { param }: { param: { link: string } }) =>
      kind === 'openLink' && links.push(param.link),
  };
  const film = Object.assign(new EventTarget(), { currentTime: 0 });
  const runs = (seconds: number) => {
    film.currentTime = seconds;
    film.dispatchEvent(new Event('timeupdate'));
    return links.splice(0);
  };
  const link = (address: string, startParam?: number) => ({
    kind: 'openLink',
    param: { link: address, startParam },
  });
  const onEnter = [link('/now'), link('/fireworks', 8000)];
  const enter = () => welcomeTo(client as never, 'dusk', { onEnter }, film as never)!;

  const leave = enter();
  expect(links.splice(0)).toEqual(['/now']);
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
  enter();
  expect([links.splice(0), runs(12.3)]).toEqual([['/now'], []]);
});
