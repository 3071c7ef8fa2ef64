import { deviceStorage } from '../../backend/storage';
import { languageOf, type UserRecord } from '../../model/user';

/** What the visitor chose on this site, else their account's language, else their browser's: as in the shell. */
function chosen(): string {
  try {
    const user = () => JSON.parse(deviceStorage.getItem('instagramUser') ?? 'null') as UserRecord | null;
    return deviceStorage.getItem('lang') ?? user()?.lang ?? navigator.language;
  } catch {
    return navigator.language;
  }
}

/** The page that holds this one may say in its address which language its user reads. */
export const language = languageOf(new URLSearchParams(location.search).get('lg') ?? chosen());
document.documentElement.lang = language === 'pt' ? 'pt-BR' : language;
