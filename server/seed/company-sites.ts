/*
 * Writes the public pages of the two companies, the workshop's courses and the events announced to
 * everybody. Each page and each event gets a `Script` of its own; the small builders say their
 * texts through it, which leaves the Portuguese in the record and collects all three languages in
 * its `wording`. The pages are plain data put together from these builders. The events take whole
 * room records out of the book, so the rooms must have been written before `writeCompanySites` is
 * called.
 */
import type { EventOnAppBean } from '../../src/model/agenda';
import type { CompanyLandingBean, LandingFilm, LandingSection } from '../../src/model/landing';
import type { Book } from './book';
import { Script, type Line } from './characters/script';
import { writeCourses } from './courses';
import { profileOf } from './people';
import { rooms } from './rooms';
import { pictureOf } from './things';

/**
 * Takes the bare name, without folder or ending: 'all-meet' becomes
 * '/assets/companies/all-meet.avif'. Sections, galleries and events all name their pictures this
 * way.
 */
export const companyPicture = (name: string) => `/assets/companies/${name}.avif`;

/** Where the square's own site is found. */
export const SQUARE_SITE = '/landing?id=praca&lid=praca';
/** And the workshop's. */
export const WORKSHOP_SITE = '/landing?id=feitoamao&lid=oficina';

/** What companies show of themselves to people who have not been in their rooms yet. */
export function writeCompanySites(book: Book): void {
  // The path and the address above belong together: `id` is the company, `lid` the last part of
  // the path. For the workshop's site that is 'feitoamao' and 'oficina'. If one of them changes,
  // the other has to follow, or the link leads to a page that isn't in the book.
  book.document('company-landing/praca/websites/praca', square(new Script()));
  book.document('company-landing/feitoamao/websites/oficina', workshop(new Script()));
  // Writes `company-landing/feitoamao` itself, the document above the workshop's `websites`. So
  // the workshop has two pages with separate texts and separate `wording`, and a new name has to
  // be given in both.
  writeCourses(book);
  // Reads the rooms back from the book, while the pages above get by with a room's id.
  writePublicEvents(book);
}

/**
 * A page together with its translations. Both pages give back the script's own list and not a
 * copy, so it holds every line said by the time the page is written.
 */
type Written = CompanyLandingBean & { wording: Script['wording'] };

/**
 * `say` can be taken out of the script like this because it is an arrow function and keeps its
 * `this`; as an ordinary method it would lose the list it writes to. `more` is spread last, so it
 * can add fields, such as `videos`, and would also replace the ones set here. Texts inside `more`
 * are said before the section's own, since arguments are worked out before the call.
 */
const section = (
  { say }: Script,
  id: string,
  image: string,
  title: Line,
  description: Line,
  more: Partial<LandingSection> = {},
): LandingSection => ({
  id,
  title: say(...title),
  description: say(...description),
  image: companyPicture(image),
  ...more,
});

/** By the moment that stands for it. */
const courseFilm = (moment: string, title: string): LandingFilm => ({
  title,
  url: `/assets/courses/${moment.split('-')[0]}.webm`,
  image: `/assets/courses/${moment}.webp`,
});

/**
 * The title comes as three separate arguments, not as one array as in `section`. As `Line` is a
 * tuple, the compiler refuses a title that lacks a language.
 */
const picture = ({ say }: Script, name: string, ...title: Line) => ({
  image: companyPicture(name),
  title: say(...title),
});

/**
 * The words are translated, the name is not. `uid` has to be one that `profileOf` knows how to
 * look up, as name and picture come from there and are not repeated on the page.
 */
const voice = ({ say }: Script, uid: string, ...text: Line) => {
  // Just the name gets a default. Without a picture in the profile, `image` is undefined.
  const { full_name = '', profile_picture } = profileOf(uid);
  return { name: full_name, text: say(...text), image: profile_picture };
};

/**
 * Texts land in `wording` in the order in which they are said, from top to bottom: 2 for name and
 * description, 8 for the four sections, 1 for the film, 4 for the gallery and 2 for the voices, 17
 * in all. In the section 'horizonte' the film's title comes before the section's own. No index is
 * stored anywhere here, so sections can be moved about freely.
 */
function square(script: Script): Written {
  return {
    room: rooms.plaza,
    border: '#c9341c',
    logo: pictureOf('house'),
    name: script.say('Associação da Praça', 'Asociación de la Plaza', 'Friends of the Square'),
    description: script.say(
      'Os vizinhos que cuidam da praça, do café e do Horizonte.',
      'Los vecinos que cuidan la plaza, el café y el Horizonte.',
      'The neighbours who look after the square, the café and the Horizonte.',
    ),
    sections: [
      section(
        script,
        'praca',
        'square-terrace',
        ['A praça é de quem chega', 'La plaza es de quien llega', 'The square is yours when you walk in'],
        [
          'Uma fonte, um café e cadeiras para todo mundo. Aberta dia e noite, do lado de dentro do seu navegador.',
          'Una fuente, un café y sillas para todo el mundo. Abierta día y noche, dentro de tu navegador.',
          'A fountain, a café and enough chairs for everybody. Open day and night, right inside your browser.',
        ],
        { homeOverlay: 'rgb(11 21 51 / 52%)' },
      ),
      section(
        script,
        'cafe',
        'square-counter',
        ['O café do Tomás', 'El café de Tomás', 'Tomás’s café'],
        [
          'Torra na quinta, bolo no sábado e conversa todos os dias. Sente no balcão: quem está perto te escuta, quem está longe nem desconfia.',
          'Tueste los jueves, pastel los sábados y charla todos los días. Siéntate en la barra: quien está cerca te oye, quien está lejos ni se entera.',
          'Roasting on Thursdays, cake on Saturdays, conversation every day. Sit at the counter: people nearby can hear you, and nobody further off will know a thing.',
        ],
      ),
      section(
        script,
        'horizonte',
        'square-stage',
        ['Sexta é dia de palco', 'El viernes hay escenario', 'Friday is stage night'],
        [
          'No Horizonte o microfone fica aberto das oito até a última música. Quem toca escolhe a próxima.',
          'En el Horizonte el micrófono queda abierto desde las ocho hasta la última canción. Quien toca elige la siguiente.',
          'At the Horizonte the microphone is open from eight until the last song. Whoever plays picks the next one.',
        ],
        {
          videos: [
            {
              title: script.say(
                'Um passeio pelas salas',
                'Un paseo por las salas',
                'A walk through the rooms',
              ),
              url: '/assets/films/places.webm',
              image: companyPicture('all-square'),
            },
          ],
        },
      ),
      section(
        script,
        'cinema',
        'square-screen',
        ['Cinema ao ar livre', 'Cine al aire libre', 'Open-air cinema'],
        [
          'A tela fica ao lado da banca de sorvete. Escolha um filme, chame os amigos e guarde um lugar no banco.',
          'La pantalla está junto al puesto de helados. Elige una película, llama a tus amigos y guarda sitio en el banco.',
          'The screen stands next to the ice-cream stall. Pick a film, call your friends and save a place on the bench.',
        ],
      ),
    ],
    gallery: [
      picture(
        script,
        'square-fountain',
        'Fim de tarde na fonte',
        'Atardecer en la fuente',
        'Late afternoon at the fountain',
      ),
      picture(script, 'all-meet', 'Mutirão de domingo', 'Los vecinos, un domingo', 'The Sunday crew'),
      picture(
        script,
        'all-square',
        'A praça vista da torre',
        'La plaza desde la torre',
        'The square from the tower',
      ),
      picture(
        script,
        'all-stage',
        'Noite cheia no Horizonte',
        'Noche llena en el Horizonte',
        'A full night at the Horizonte',
      ),
    ],
    voices: [
      voice(
        script,
        'amara',
        'Vim contar quantas pessoas passam pela fonte. Desisti no segundo café.',
        'Vine a contar cuánta gente pasa por la fuente. Me rendí al segundo café.',
        'I came to count the people passing the fountain. I gave up after the second coffee.',
      ),
      voice(
        script,
        'lucia',
        'Os bancos estão onde um banco deve estar: à sombra e de frente para alguém.',
        'Los bancos están donde debe estar un banco: a la sombra y frente a alguien.',
        'The benches are where a bench should be: in the shade, facing somebody.',
      ),
    ],
    wording: script.wording,
  };
}

/**
 * The films' moments are file names from the courses: 'chair-4' gives the film `chair.webm` and
 * the picture `chair-4.webp`. 4, 3 and 4 are the last steps of the three courses, the same
 * pictures that `course` takes for their covers. The covers follow when a course gets another
 * step, these names don't. The text beside them speaks of three short films, so a fourth course
 * touches that line in each language, too.
 */
function workshop(script: Script): Written {
  return {
    room: rooms.workshop,
    border: '#2f7d6b',
    logo: pictureOf('hammer'),
    courses: true,
    name: script.say('Feito à mão', 'Hecho a mano', 'Made by hand'),
    description: script.say(
      'Uma oficina aberta: madeira, papel e uma mesa grande.',
      'Un taller abierto: madera, papel y una mesa grande.',
      'An open workshop: wood, paper and one big table.',
    ),
    sections: [
      section(
        script,
        'oficina',
        'bench-room',
        [
          'Saia daqui com algo que você fez',
          'Sal de aquí con algo hecho por ti',
          'Leave with something you made',
        ],
        [
          'Bancadas livres, ferramentas afiadas e gente que já errou antes de você. Entre pela porta, a qualquer hora.',
          'Bancos libres, herramientas afiladas y gente que ya se equivocó antes que tú. Entra por la puerta, a cualquier hora.',
          'Free benches, sharp tools, and people who made the mistakes before you did. Walk in through the door at any hour.',
        ],
        { homeOverlay: 'rgb(36 22 12 / 55%)' },
      ),
      section(
        script,
        'mesa',
        'bench-table',
        ['Uma mesa para oito', 'Una mesa para ocho', 'A table for eight'],
        [
          'Ninguém trabalha de costas. O que você começar aqui espera por você, com o seu nome embaixo.',
          'Nadie trabaja de espaldas. Lo que empieces aquí te espera, con tu nombre debajo.',
          'Nobody works with their back to the room. What you begin here waits for you, with your name underneath.',
        ],
      ),
      section(
        script,
        'ferramentas',
        'bench-tools',
        ['Cada ferramenta no seu prego', 'Cada herramienta en su clavo', 'Every tool on its own nail'],
        [
          'Pegue, use, devolva afiada. Três filmes curtos mostram como se faz.',
          'Tómala, úsala, devuélvela afilada. Tres películas cortas muestran cómo se hace.',
          'Take it, use it, bring it back sharp. Three short films show how it’s done.',
        ],
        {
          videos: [
            courseFilm('chair-4', script.say('Uma cadeira', 'Una silla', 'A chair')),
            courseFilm('edge-3', script.say('Um fio', 'Un filo', 'An edge')),
            courseFilm('notebook-4', script.say('Um caderno', 'Un cuaderno', 'A notebook')),
          ],
        },
      ),
      section(
        script,
        'loja',
        'bench-shop',
        ['O que sobra, vende', 'Lo que sobra, se vende', 'What’s left over is for sale'],
        [
          'Vasos, tábuas, brinquedos. O dinheiro compra a madeira do próximo mês.',
          'Jarrones, tablas, juguetes. El dinero compra la madera del mes que viene.',
          'Vases, boards, toys. The money buys next month’s wood.',
        ],
      ),
    ],
    gallery: [
      picture(script, 'all-benches', 'Terça de manhã', 'Martes por la mañana', 'Tuesday morning'),
      picture(
        script,
        'bench-sofa',
        'Pausa também é trabalho',
        'El descanso también es trabajo',
        'Breaks are work too',
      ),
      picture(
        script,
        'bench-tools',
        'Qual destas era mesmo?',
        '¿Cuál de estas era?',
        'Now which one was it?',
      ),
    ],
    voices: [
      voice(
        script,
        'kenji',
        'Fiz o tabuleiro do meu jogo aqui. A primeira versão virou bandeja de café.',
        'Hice aquí el tablero de mi juego. La primera versión acabó de bandeja de café.',
        'I made my game board here. The first version became a coffee tray.',
      ),
      voice(
        script,
        'beatriz',
        'Entrei para me esconder da chuva e saí com um porta-lápis.',
        'Entré para esconderme de la lluvia y salí con un portalápices.',
        'I came in to hide from the rain and left with a pencil holder.',
      ),
    ],
    wording: script.wording,
  };
}

/** What the public pages announce. */
function writePublicEvents(book: Book): void {
  // Days are counted from the seeding, so the events are still ahead whenever the world is
  // written. Hours run from 0 to 23. `image` is a bare name for `companyPicture`, and `room` has
  // to be the id of a room already in the book.
  const events: [company: string, days: number, hour: number, room: string, image: string, name: Line][] = [
    [
      'praca',
      3,
      20,
      rooms.lounge,
      'square-stage',
      [
        'Microfone aberto no Horizonte',
        'Micrófono abierto en el Horizonte',
        'Open microphone at the Horizonte',
      ],
    ],
    [
      'feitoamao',
      6,
      18,
      rooms.workshop,
      'bench-table',
      ['Uma cadeira em três noites', 'Una silla en tres noches', 'A chair in three evenings'],
    ],
    [
      'praca',
      10,
      21,
      rooms.plaza,
      'square-screen',
      ['Cinema na praça', 'Cine en la plaza', 'Cinema on the square'],
    ],
    [
      'praca',
      17,
      16,
      rooms.plaza,
      'square-counter',
      ['Prova de cafés com o Tomás', 'Cata de cafés con Tomás', 'Coffee tasting with Tomás'],
    ],
    [
      'feitoamao',
      24,
      19,
      rooms.workshop,
      'bench-tools',
      ['Noite do conserto', 'Noche de reparaciones', 'Repair night'],
    ],
    [
      'praca',
      45,
      15,
      rooms.plaza,
      'all-meet',
      ['Festa dos vizinhos', 'Fiesta de los vecinos', 'The neighbours’ party'],
    ],
  ];
  // Each event lasts two hours. The latest begins at 21 and ends at 23; one that began at 22 or
  // later would ask `daysAhead` for an hour of 24 or more.
  for (const [company, days, hour, room, image, name] of events) {
    // A new one for each event, so that its `wording` holds its own name and not those of the
    // events before it.
    const script = new Script();
    // The whole room record goes into the event, not just its id. The cast to `never` silences the
    // compiler, so it won't notice a room that has not been written yet. Each company but 'praca'
    // gets 'mateo' as its organizer: that fits the two there are, but a third company needs a case
    // of its own.
    const event: EventOnAppBean & Pick<Written, 'wording'> = {
      id: book.nextId(),
      name: script.say(...name),
      start: book.daysAhead(days, hour),
      end: book.daysAhead(days, hour + 2),
      company,
      background: companyPicture(image),
      rooms: [book.documents.get(`rooms/${room}`) as never],
      organizers: [profileOf(company === 'praca' ? 'helena' : 'mateo')],
      wording: script.wording,
    };
    // The id drawn for the event also names its document, so `nextId` must be called once for each
    // event and not again here.
    book.document(`eventOnApp/${event.id}`, event);
  }
}
