/*
 * Makes a document of the given type for a signed-in user, refusing names that are blank once
 * trimmed.
 */
import { makeDocument } from '../../standins/documents';
import { HttpFault } from '../../web/http';
import { defineFunction } from '../registry';

defineFunction('addFilesOnFolder', ({ type, name }, { platform, signedIn }) => {
  const { uid } = signedIn();
  if (!name.trim()) throw new HttpFault(400, 'A document needs a name.');
  return makeDocument(platform, uid, type, name.trim());
});
