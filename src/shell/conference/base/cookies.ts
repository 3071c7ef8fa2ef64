import type { Page } from '../../services/page';

type Tells = Pick<Page, 'dialogs' | 'text'>;

/** Whether the browser keeps cookies, without which nobody stays logged in. Otherwise the user is told. */
export function checkCookie(page: Tells): boolean {
  return navigator.cookieEnabled || keepsOne() || showCookieFail(page);
}

function keepsOne(): boolean {
  document.cookie = 'testcookie=1; SameSite=Lax';
  return document.cookie.includes('testcookie');
}

function showCookieFail({ dialogs, text }: Tells): false {
  void dialogs.ask({ title: text('NO_COOKIES'), text: text('NO_COOKIES_TEXT') });
  return false;
}
