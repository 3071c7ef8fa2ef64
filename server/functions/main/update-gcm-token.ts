import { HttpFault } from '../../web/http';
import { defineFunction } from '../registry';

/** Keeps a device's push token in its owner's record. The owner is the caller, whatever `user` in the body says. */
defineFunction('main', '/updateGCMToken', {
  method: 'POST',
  async run({ json, platform, signedIn }) {
    const { uid } = signedIn();
    const { token } = await json();
    if (typeof token !== 'string' || !token || token.length > 4096)
      throw new HttpFault(400, 'The token is missing.');
    if (!(await platform.documents.get(`users/${uid}`)))
      throw new HttpFault(404, 'This account has no record yet.');
    await platform.documents.update(`users/${uid}`, { token });
  },
});
