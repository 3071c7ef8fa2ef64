/** For tests that are run by themselves: `npm test` has drawn them before. */
export { drawAssets as setup } from './setup.mjs';
