/*
 * Adds the small heading of the meeting panel to the dictionary, in three languages.
 */
import { addTexts } from '../texts/dictionary';

export const texts = addTexts({ MEETING: { pt: 'Reunião', es: 'Reunión', en: 'Meeting' } });

declare module '../texts/keys' {
  interface FeatureTexts {
    meeting: typeof texts;
  }
}
