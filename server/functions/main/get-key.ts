import { defineFunction } from '../registry';

/** It runs out; the AI service's own key never leaves the server. */
defineFunction('getKey', (_, { platform, signedIn }) =>
  platform.accounts.issueServiceKey(signedIn('guests too')),
);
