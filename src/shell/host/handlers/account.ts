import { handle } from '../core/dispatcher';

/** A visitor without an account wants something that needs one. */
handle('needLogin', (_message, { open }) => open.open('registerSocialModal'));
