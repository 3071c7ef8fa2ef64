import { Reply, defineFunction } from '../registry';

/** The access that world pages show to the AI service. It runs out; the service's own key never leaves the server. */
defineFunction('main', '/getKey', {
  method: 'GET',
  run: ({ platform, signedIn }) =>
    new Reply(platform.accounts.issueServiceKey(signedIn('guests too')), 'text/plain'),
});
