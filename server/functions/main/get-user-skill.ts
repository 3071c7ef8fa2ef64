import { HttpFault } from '../../web/http';
import { isDocumentId } from '../ids';
import { defineFunction } from '../registry';

defineFunction('main', '/getUserSkill', {
  method: 'GET',
  async run({ need, platform }) {
    const [uid, event] = [need('uid'), need('eventId')];
    const named = isDocumentId(uid) && isDocumentId(event);
    const record = named ? await platform.documents.get(`userSkills/${event}/users/${uid}`) : undefined;
    if (!record) throw new HttpFault(404, 'This user has no skills in this event yet.');
    return record;
  },
});
