/** Plays the social network's browser library, as far as pages use it: login status, login and the hook at its start. */

const ask = async (...words) => (await import('/standins/dialog.js')).ask(...words);
const granted = { status: 'connected', authResponse: { accessToken: 'local-social' } };
let session = { status: 'unknown', authResponse: null };

globalThis.FB = {
  init() {},
  AppEvents: { logPageView() {} },
  getLoginStatus: (answer) => answer(session),
  async login(answer) {
    const allowed = await ask(
      'Rede social (demonstração)',
      'Permitir que o Mundaréu veja suas páginas?',
      'Permitir',
    );
    if (allowed) session = granted;
    answer(session);
  },
};
globalThis.fbAsyncInit?.();
