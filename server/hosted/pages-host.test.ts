/*
 * Checks which address a request counts for after `behindPages` has handled it. Each case starts a
 * server on a free local port, sends one request with both headers and compares the address that
 * comes back.
 */
import { createServer } from 'node:http';
import { expect, test } from 'vitest';
import { readSettings } from '../settings';
import { machineOf, sendText } from '../web/http';
import { dispatch, listen, stop } from '../web/server';
import { behindPages } from './pages-host';

const known = '198.51.100.0/24, 2001:db8::/32';

/** What stands before the container adds who sent the request to the end of `forwarded`. */
test.each([
  ['the pages’ host', known, '198.51.100.7', '192.0.2.1', '192.0.2.1'],
  ['the pages’ host, by its other network', known, '2001:db8::7', '192.0.2.1', '192.0.2.1'],
  ['somebody else', known, '203.0.113.5', '192.0.2.1', '203.0.113.5'],
  ['a home with many addresses', known, '2001:db9::3:4:5:6:7', '192.0.2.1', '2001:db9:0:3::'],
  ['somebody who poses as the host', known, '198.51.100.7, 203.0.113.5', '192.0.2.1', '203.0.113.5'],
  ['the host, which names no address', known, '198.51.100.7', 'anybody', '198.51.100.7'],
  ['a host that nobody has made known', '', '198.51.100.7', '192.0.2.1', '198.51.100.7'],
])('whose limits count when asked by %s', async (_, PAGES_NETWORKS, forwarded, named, machine) => {
  // `behindPages` answers false, so the request goes on to the second handler, which sees the
  // headers as they were left for it.
  const server = createServer(
    dispatch([
      behindPages(readSettings({ PAGES_NETWORKS })),
      (request, response) => (sendText(response, machineOf(request)), true),
    ]),
  );
  const headers = { 'X-Forwarded-For': forwarded, 'Fastly-Client-IP': named };
  const answer = await fetch(`http://127.0.0.1:${await listen(server, 0, '127.0.0.1')}`, { headers });
  expect(await answer.text()).toBe(machine);
  await stop(server);
});
