/*
 * Updates the caller's own profile, whose path comes from the signed-in uid and not from the
 * request; a missing profile gives 404.
 */
import { documents } from '../../../src/catalogue';
import { withoutAbsent } from '../../../src/model/stored';
import { cut } from '../../../src/model/texts/letters';
import { LONGEST_BIO } from '../../../src/model/user';
import { HttpFault } from '../../web/http';
import { defineFunction } from '../registry';

defineFunction('keepProfile', (written, { platform, signedIn }) => {
  const { path } = documents.users().at(signedIn().uid);
  return platform.documents.step(async (step) => {
    if (!(await step.get(path))) throw new HttpFault(404, 'There is no such profile.');
    const { bio, ...rest } = written;
    // Without a `bio` in the request no such key is added here.
    step.update(path, withoutAbsent({ ...rest, ...(bio !== undefined && { bio: cut(bio, LONGEST_BIO) }) }));
  });
});
