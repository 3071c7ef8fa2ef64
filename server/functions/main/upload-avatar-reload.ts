import { documents } from '../../../src/catalogue';
import { HttpFault } from '../../web/http';
import { defineFunction } from '../registry';

/** The pictures are drawn by the page that shows the figure: here they are there, or not yet. */
defineFunction('uploadAvatarReload', async (_question, { read, signedIn }) => {
  const user = await read(documents.users().at(signedIn().uid));
  if (!user?.avatar2) throw new HttpFault(404, 'There are no pictures of this figure yet.');
});
