import { characterOf } from '../../quests/character';
import { defineFunction } from '../registry';

defineFunction('getNPC', ({ nid, company }, { platform }) => characterOf(platform.documents, nid, company));
