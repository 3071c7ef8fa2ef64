import { deviceStorage } from '../../backend/storage';
import { languageOf } from '../../model/user';
import { storedRecord } from './session/stored-record';

export const LANGUAGE_KEY = 'lang';

/** What the visitor chose here, else the user's own. */
export const chosenLanguage = () => deviceStorage.getItem(LANGUAGE_KEY) ?? storedRecord.read()?.lang;

/** Tells the browser which language the page speaks, or is about to. */
export function declareLanguage(): void {
  const language = languageOf(chosenLanguage() || navigator.language);
  document.documentElement.lang = language === 'pt' ? 'pt-BR' : language;
}
