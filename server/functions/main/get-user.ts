import { publicProfile, type UserRecord } from '../../../src/model/user';
import { HttpFault } from '../../web/http';
import { isDocumentId } from '../ids';
import { defineFunction } from '../registry';

defineFunction('main', '/getUser', {
  method: 'GET',
  async run({ need, platform, caller }) {
    const uid = need('uid');
    const record = isDocumentId(uid) ? await platform.documents.get(`users/${uid}`) : undefined;
    if (!record) throw new HttpFault(404, 'There is no such user.');
    return caller?.uid === uid ? record : publicProfile(record as unknown as UserRecord);
  },
});
