/*
 * Adds the live show's texts in three languages and makes their keys known to the type checker.
 */
import { addTexts } from '../../texts/dictionary';

export const texts = addTexts({
  LIVE_SHOW: { pt: 'Ao vivo', es: 'En directo', en: 'Live' },
  LIVE_REACT: { pt: 'Reagir ao show', es: 'Reaccionar al show', en: 'React to the show' },
});

declare module '../../texts/keys' {
  interface FeatureTexts {
    liveShow: typeof texts;
  }
}
