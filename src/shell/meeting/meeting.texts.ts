import { addTexts } from '../texts/dictionary';

addTexts({ MEETING: { pt: 'Reunião', es: 'Reunión', en: 'Meeting' } });
