import type { ServerResponse } from 'node:http';
import { SHORTEST_PASSWORD } from '../../src/model/user';
import type { RequestHandler } from '../contracts';
import { answer, readBody } from '../web/http';
import { escapeHtml, sendPage } from '../web/plain-page';
import { AccountFault, type AccountService } from './service';

const title = 'Nova senha';

/** The page behind the link of a reset mail. */
export function serveResetPage(service: AccountService): RequestHandler {
  return (request, response, url) => {
    if (url.pathname !== '/nova-senha') return false;
    return answer(request, response, async () => {
      const form =
        request.method === 'POST'
          ? new URLSearchParams((await readBody(request, 20_000)).toString())
          : undefined;
      const code = (form ?? url.searchParams).get('oobCode') ?? '';
      try {
        const account = service.resetting(code);
        if (!form) return showForm(response, account.email, code);
        const password = form.get('password') ?? '';
        if (password !== form.get('again'))
          return showForm(response, account.email, code, 'As duas senhas são diferentes.');
        await service.reset(code, password);
        sendPage(response, title, '<p>Sua senha foi trocada. <a href="/">Entrar</a></p>');
      } catch (error) {
        if (!(error instanceof AccountFault)) throw error;
        if (!error.message.includes('PASSWORD')) return showExpired(response);
        showForm(
          response,
          service.resetting(code).email,
          code,
          `A senha precisa de pelo menos ${SHORTEST_PASSWORD} caracteres.`,
        );
      }
    });
  };
}

function showForm(response: ServerResponse, email: string, code: string, fault?: string): void {
  const field = (name: string, label: string) =>
    `<label for="${name}">${label}</label>` +
    `<input id="${name}" name="${name}" type="password" minlength="${SHORTEST_PASSWORD}" required autocomplete="new-password">`;
  sendPage(
    response,
    title,
    `<form method="post" action="/nova-senha"><p>Escolha a nova senha de <b>${escapeHtml(email)}</b>.</p>` +
      (fault ? `<p class="fault" role="alert">${fault}</p>` : '') +
      field('password', 'Nova senha') +
      field('again', 'Repita a senha') +
      `<input type="hidden" name="oobCode" value="${escapeHtml(code)}"><button>Trocar a senha</button></form>`,
    fault ? 400 : 200,
  );
}

function showExpired(response: ServerResponse): void {
  sendPage(
    response,
    title,
    '<p>Este endereço já foi usado ou venceu. Peça outro na página de entrada.</p>',
    400,
  );
}
