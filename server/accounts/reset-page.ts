/*
 * Serves the form at `/nova-senha` where somebody with a reset code chooses a new password. A GET
 * shows the form, a POST tries the change through `service.reset`, and both take the code and the
 * language along. `showForm` also draws the form again after a mistake, and a code that no longer
 * holds leads to a page with status 400.
 */
import type { ServerResponse } from 'node:http';
import { SHORTEST_PASSWORD } from '../../src/model/user';
import type { RequestHandler } from '../contracts';
import { answer, readBody } from '../web/http';
import { escapeHtml, sendPage } from '../web/plain-page';
import type { Language } from '../../src/model/user';
import { resetLanguage, resetTexts } from './reset-texts';
import { AccountFault, type AccountService } from './service';

/** The page behind the link of a reset mail. */
export function serveResetPage(service: AccountService): RequestHandler {
  return (request, response, url) => {
    if (url.pathname !== '/nova-senha') return false;
    return answer(request, response, async () => {
      const form =
        request.method === 'POST'
          ? new URLSearchParams((await readBody(request, 20_000)).toString())
          : undefined;
      // The link brings code and language in the query, the form in hidden fields, since its
      // action has no query.
      const asked = form ?? url.searchParams;
      const code = asked.get('oobCode') ?? '';
      const language = resetLanguage(asked.get('lang') ?? request.headers['accept-language']);
      const texts = resetTexts(language);
      // Looks the code up on each showing, so a bad one throws here and ends in the `catch` below
      // instead of in a form that can't work.
      const show = (fault?: string) =>
        showForm(response, { email: service.resetting(code).email, code, language, fault });
      try {
        // Showing the form does not use the code up, so the link can be opened more than once.
        if (!form) return show();
        const password = form.get('password') ?? '';
        // Compared before `reset`, so a typing mistake does not cost the code.
        if (password !== form.get('again')) return show(texts.different);
        await service.reset(code, password);
        const content = `<p>${texts.done}</p><a class="button" href="/">${texts.enter}</a>`;
        sendPage(response, texts.title, content, { language });
      } catch (error) {
        if (!(error instanceof AccountFault)) throw error;
        // `reset` checks the password before it uses the code up, so the same code still works in
        // the form shown again. Code faults such as `EXPIRED_OOB_CODE` lack the word and go on
        // below.
        if (error.message.includes('PASSWORD')) return show(texts.short);
        const content = `<p>${texts.expired}</p><a class="button" href="/">${texts.back}</a>`;
        sendPage(response, texts.title, content, { language, status: 400 });
      }
    });
  };
}

interface Form {
  email: string;
  code: string;
  language: Language;
  fault?: string;
}

/**
 * `email`, `code` and `language` pass through `escapeHtml` on their way into the markup; `fault`
 * goes in as it is and must be one of the fixed texts.
 */
function showForm(response: ServerResponse, { email, code, language, fault }: Form): void {
  const texts = resetTexts(language);
  const field = (name: string, label: string, more = '') =>
    `<label for="${name}">${label}</label>` +
    `<input id="${name}" name="${name}" type="password" minlength="${SHORTEST_PASSWORD}" required autocomplete="new-password"${more}>`;
  const hidden = (name: string, value: string) =>
    `<input type="hidden" name="${name}" value="${escapeHtml(value)}">`;
  sendPage(
    response,
    texts.title,
    `<form method="post" action="/nova-senha"><p>${texts.choose} <b>${escapeHtml(email)}</b>.</p>` +
      (fault ? `<p class="fault" role="alert">${fault}</p>` : '') +
      // Password managers keep the new password under the address.
      `<input type="email" name="email" value="${escapeHtml(email)}" autocomplete="username" hidden>` +
      field('password', texts.password, ' autofocus aria-describedby="hint"') +
      `<small id="hint">${texts.hint}</small>` +
      field('again', texts.again) +
      hidden('oobCode', code) +
      hidden('lang', language) +
      `<button class="button">${texts.change}</button></form>`,
    { language, status: fault ? 400 : 200 },
  );
}
