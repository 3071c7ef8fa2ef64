import { languageOf } from '../../model/user';

/** What the visitor chose on this site, else what their browser speaks. */
function chosen(): string {
  try {
    return localStorage.getItem('lang') ?? navigator.language;
  } catch {
    // Some browsers keep nothing for pages inside others.
    return navigator.language;
  }
}

/** The page that holds this one may say in its address which language its user reads. */
export const language = languageOf(new URLSearchParams(location.search).get('lg') ?? chosen());
document.documentElement.lang = language === 'pt' ? 'pt-BR' : language;
