import { defineFunction } from '../registry';

defineFunction('main', '/guestSession', {
  method: 'POST',
  run: ({ platform }) => platform.accounts.newGuest(),
});
