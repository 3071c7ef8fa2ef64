import { defineFunction } from '../registry';

defineFunction('guestSession', (_, { platform }) => platform.accounts.newGuest());
