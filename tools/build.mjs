/** `npm run build`: builds every page anew. */
import { buildPages, checkNode, installPackages } from './setup.mjs';

checkNode();
installPackages();
buildPages({ force: true });
