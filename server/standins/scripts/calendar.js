/** Plays the calendar's browser client, as far as pages use it: being signed in, and the list of events. */

const ask = async (...words) => (await import('/standins/dialog.js')).ask(...words);
const HOUR = 3_600_000;
const DAY = 24 * HOUR;
const TITLES = [
  'Café na praça',
  'Ensaio do coral',
  'Visita à oficina',
  'Feriado da cidade',
  'Aula de desenho',
  'Reunião dos moradores',
  'Roda de leitura',
  'Feira de plantas',
  'Corrida do sorvete',
  'Concerto no jardim',
];

const listeners = [];
let signedIn = false;
const tell = (value) => {
  signedIn = value;
  for (const listener of listeners) listener(value);
};

/** Ten events, one a day; one of them lasts the whole day. */
function eventsFrom(time) {
  const morning = Math.ceil(time / DAY) * DAY;
  return TITLES.map((summary, i) => {
    const start = new Date(morning + i * DAY + (9 + (i % 8)) * HOUR).toISOString();
    return { summary, start: i === 3 ? { date: start.slice(0, 10) } : { dateTime: start } };
  });
}

const instance = {
  isSignedIn: { get: () => signedIn, listen: (listener) => listeners.push(listener) },
  async signIn() {
    if (await ask('Agenda (demonstração)', 'Permitir que o Mundaréu leia sua agenda?', 'Permitir'))
      tell(true);
  },
  async signOut() {
    tell(false);
  },
};

globalThis.gapi = {
  load: (_modules, ready) => ready(),
  auth2: { getAuthInstance: () => instance },
  client: {
    init: async () => undefined,
    calendar: {
      events: {
        list: async ({ timeMin, maxResults }) => ({
          result: { items: eventsFrom(Date.parse(timeMin)).slice(0, maxResults) },
        }),
      },
    },
  },
};
