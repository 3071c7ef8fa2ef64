/*
 * Holds the words and picture names that set one subject's page apart from another's, in
 * Portuguese, Spanish and English. It is plain data: a lookup goes by subject, then by part, then
 * by language, so `subjects.tour.title.en` gives 'Open the door at any hour'. The declared types
 * are the safeguard when editing, since a subject without texts or a text without one of the
 * languages doesn't compile. Words that don't depend on the subject, such as form labels and
 * button names, stand in common.ts.
 */
import type { Language } from '../../../model/user';
import type { Subject } from '../../../model/public-pages';

/**
 * One text in each language of the site. Because the keys come from `Language`, adding a language
 * there makes each text in this table an error until it is translated, and a misspelled key is
 * refused too. An empty string would still pass, as the type asks for a string and not for
 * content. `Readonly` works at compile time only: it stops assignments to a translation in typed
 * code, but doesn't freeze the object while the program runs.
 */
type Said = Readonly<Record<Language, string>>;

/**
 * The shape that each subject must fill completely, as no member is optional. Picture names are
 * plain strings without folder or extension, so a mistyped one compiles and shows up only in the
 * page. Several names serve more than one subject: 'all-meet' is the main picture of home and also
 * a point's picture under everyone, and 'bench-tools' appears under both tour and industry.
 * Replacing the picture behind a name therefore changes more than one page. In `voice`, `who` is
 * translated like the text, because the words after the name differ by language.
 */
interface SubjectTexts {
  /** Names of pictures in the folder of the companies' pictures. */
  picture: string;
  /**
   * A short line without a full stop, which the headings of the points follow as well.
   * `renderPage` puts it into og:title, the title that other sites show when a page is shared, so
   * it has to make sense without the lead beside it. The document's own title element is a
   * separate matter and comes from `titleOf`. For the industry page in Spanish the og:title is
   * 'Entrena antes de encender la máquina'.
   */
  title: Said;
  /**
   * Whole sentences, closed with a full stop. The same text goes into the page's meta description,
   * where it stands alone and outside the layout, so it must be understandable without the title
   * or the picture. It is written as plain text: it lands inside an HTML attribute there, where
   * markup would have no effect as markup. Keep that in mind when adding emphasis or links; they
   * belong in the parts that build the page, not in these strings.
   */
  lead: Said;
  /**
   * Each subject has three points at present, but the type sets no number: two, four or an empty
   * list would compile just as well, so the layout has to be looked at after such a change. The
   * order in the list is part of the content, as nothing here carries a rank or an id to sort by.
   * `readonly` guards the list against push, sort or replaced items in typed code; the members of
   * a single point are not marked so. Heading and text are translated separately, and a picture is
   * shared by the three languages, so it shouldn't depend on words in one of them.
   */
  points: readonly { picture: string; heading: Said; text: Said }[];
  /** What closes the case before the forms. */
  voice: { text: Said; who: Said };
}

/** What each subject's page has to say. */
export const subjects: Readonly<Record<Subject, SubjectTexts>> = {
  home: {
    picture: 'all-meet',
    title: {
      pt: 'Encontre gente, não janelinhas',
      es: 'Encuentra gente, no ventanitas',
      en: 'Meet people, not little boxes',
    },
    lead: {
      pt: 'Salas para visitar com outras pessoas, direto no navegador. Você anda, chega perto e conversa. Quem está longe não escuta.',
      es: 'Salas para visitar con otras personas, directo en el navegador. Caminas, te acercas y conversas. Quien está lejos no oye.',
      en: 'Rooms to visit with other people, right in your browser. You walk about, come closer and talk. Whoever is far off can’t hear you.',
    },
    points: [
      {
        picture: 'square-terrace',
        heading: {
          pt: 'A conversa tem distância',
          es: 'La charla tiene distancia',
          en: 'Talk has a distance',
        },
        text: {
          pt: 'Três pessoas na mesa do café, duas na fonte, uma só ouvindo o violão. Cada roda tem o seu assunto, como em qualquer praça.',
          es: 'Tres personas en la mesa del café, dos en la fuente, una solo escuchando la guitarra. Cada grupo tiene su tema, como en cualquier plaza.',
          en: 'Three people at the café table, two by the fountain, one just listening to the guitar. Every circle has its own subject, as on any square.',
        },
      },
      {
        picture: 'all-stage',
        heading: {
          pt: 'Seu evento com lugar para ficar depois',
          es: 'Tu evento, con un lugar para quedarse',
          en: 'Your event, with somewhere to stay on',
        },
        text: {
          pt: 'Palco, plateia e um bar ao lado. Quando a palestra acaba, ninguém é jogado para fora: é aí que as pessoas se conhecem.',
          es: 'Escenario, público y un bar al lado. Cuando la charla termina no se echa a nadie: ahí es cuando la gente se conoce.',
          en: 'A stage, an audience and a bar next door. When the talk ends nobody gets thrown out: that’s when people get to know each other.',
        },
      },
      {
        picture: 'bench-table',
        heading: {
          pt: 'Coisas que se pega com a mão',
          es: 'Cosas que se toman con la mano',
          en: 'Things you can pick up',
        },
        text: {
          pt: 'Um cartaz que toca vídeo, uma chave que abre a sala, um martelo que faz uma cadeira. Você monta tudo sem programar.',
          es: 'Un cartel que pasa video, una llave que abre la sala, un martillo que hace una silla. Lo montas todo sin programar.',
          en: 'A poster that plays a film, a key that opens a room, a hammer that makes a chair. You set it all up without programming.',
        },
      },
    ],
    voice: {
      text: {
        pt: 'Fizemos a reunião anual aqui. Pela primeira vez pediram para ela durar mais.',
        es: 'Hicimos aquí la reunión anual. Por primera vez pidieron que durara más.',
        en: 'We held the annual meeting here. For the first time people asked for it to go on.',
      },
      who: { pt: 'Helena, da praça', es: 'Helena, de la plaza', en: 'Helena, from the square' },
    },
  },
  tourism: {
    picture: 'all-square',
    title: {
      pt: 'Sua cidade, antes da mala',
      es: 'Tu ciudad, antes de la maleta',
      en: 'Your city, before they pack',
    },
    lead: {
      pt: 'Deixe as pessoas passearem pela praça, falarem com um guia e escolherem o que ver. Quem já andou por uma rua volta para ela.',
      es: 'Deja que la gente pasee por la plaza, hable con un guía y elija qué ver. Quien ya caminó por una calle vuelve a ella.',
      en: 'Let people stroll across the square, talk to a guide and choose what to see. Whoever has walked down a street comes back to it.',
    },
    points: [
      {
        picture: 'square-fountain',
        heading: {
          pt: 'Um passeio, não um folheto',
          es: 'Un paseo, no un folleto',
          en: 'A stroll, not a leaflet',
        },
        text: {
          pt: 'Fotos em 360 graus ligadas umas às outras: a visita segue pelo mercado, sobe a ladeira e para no mirante.',
          es: 'Fotos en 360 grados unidas entre sí: la visita sigue por el mercado, sube la cuesta y para en el mirador.',
          en: 'Pictures in 360 degrees, joined to one another: the visit goes on through the market, up the hill and stops at the lookout.',
        },
      },
      {
        picture: 'square-counter',
        heading: {
          pt: 'Quem conta é quem mora lá',
          es: 'Lo cuenta quien vive allí',
          en: 'Told by those who live there',
        },
        text: {
          pt: 'O barista, a florista, o sineiro: personagens que respondem em três línguas, dia e noite. E gente de verdade, quando vocês quiserem.',
          es: 'El barista, la florista, el campanero: personajes que responden en tres idiomas, día y noche. Y gente de verdad, cuando ustedes quieran.',
          en: 'The barista, the florist, the bell-ringer: characters who answer in three languages, day and night. And real people, whenever you like.',
        },
      },
      {
        picture: 'square-screen',
        heading: {
          pt: 'Um convite com data',
          es: 'Una invitación con fecha',
          en: 'An invitation with a date',
        },
        text: {
          pt: 'Abra a festa da cidade também para quem está longe. Parte deles compra a passagem para a próxima.',
          es: 'Abre la fiesta de la ciudad también a quien está lejos. Parte de ellos compra el pasaje para la próxima.',
          en: 'Open the town’s feast to people far away, too. Some of them will buy a ticket for the next one.',
        },
      },
    ],
    voice: {
      text: {
        pt: 'Cheguei na praça de verdade e já sabia onde ficava a sombra.',
        es: 'Llegué a la plaza de verdad y ya sabía dónde estaba la sombra.',
        en: 'When I got to the real square I already knew where the shade was.',
      },
      who: { pt: 'Lucía, arquiteta', es: 'Lucía, arquitecta', en: 'Lucía, architect' },
    },
  },
  tour: {
    picture: 'bench-room',
    title: {
      pt: 'Abra a porta a qualquer hora',
      es: 'Abre la puerta a cualquier hora',
      en: 'Open the door at any hour',
    },
    lead: {
      pt: 'Loja, escola, casa à venda: quem visita anda pelas salas, olha em volta e pergunta na hora para alguém da equipe.',
      es: 'Tienda, escuela, casa en venta: quien visita camina por las salas, mira alrededor y pregunta en el momento a alguien del equipo.',
      en: 'A shop, a school, a house for sale: visitors walk through the rooms, look around and ask somebody of your team on the spot.',
    },
    points: [
      {
        picture: 'bench-shop',
        heading: {
          pt: 'Uma tarde de fotos basta',
          es: 'Basta una tarde de fotos',
          en: 'One afternoon of photos will do',
        },
        text: {
          pt: 'Fotografe cada sala com uma câmera 360 e solte os arquivos na página. As portas entre elas você marca com dois cliques.',
          es: 'Fotografía cada sala con una cámara 360 y suelta los archivos en la página. Las puertas entre ellas las marcas con dos clics.',
          en: 'Photograph each room with a 360 camera and drop the files on the page. You mark the doors between them with two clicks.',
        },
      },
      {
        picture: 'bench-tools',
        heading: {
          pt: 'Cada coisa explica a si mesma',
          es: 'Cada cosa se explica sola',
          en: 'Every thing explains itself',
        },
        text: {
          pt: 'Ponha um filme na parede, o preço na estante e a ficha técnica na máquina. Um clique abre, outro fecha.',
          es: 'Pon una película en la pared, el precio en el estante y la ficha técnica en la máquina. Un clic abre, otro cierra.',
          en: 'Put a film on the wall, the price on the shelf and the data sheet on the machine. One click opens it, another closes it.',
        },
      },
      {
        picture: 'bench-sofa',
        heading: { pt: 'Visitas em grupo', es: 'Visitas en grupo', en: 'Visits in company' },
        text: {
          pt: 'O casal decide junto, cada um na sua cidade. Você acompanha a visita, ou deixa os dois no sofá conversando.',
          es: 'La pareja decide junta, cada uno en su ciudad. Tú acompañas la visita, o los dejas charlando en el sofá.',
          en: 'A couple decides together, each from their own city. You show them round, or leave the two of them talking on the sofa.',
        },
      },
    ],
    voice: {
      text: {
        pt: 'Metade das perguntas que eu respondia por telefone a parede responde agora.',
        es: 'La mitad de las preguntas que contestaba por teléfono ahora las contesta la pared.',
        en: 'Half of the questions I used to answer on the phone are now answered by the wall.',
      },
      who: { pt: 'Mateo, da oficina', es: 'Mateo, del taller', en: 'Mateo, from the workshop' },
    },
  },
  everyone: {
    picture: 'square-terrace',
    title: {
      pt: 'O metaverso cabe no seu celular',
      es: 'El metaverso cabe en tu celular',
      en: 'The metaverse fits on your phone',
    },
    lead: {
      pt: 'Sem óculos, sem instalar nada, sem conta. Se você sabe abrir um link, já sabe entrar.',
      es: 'Sin gafas, sin instalar nada, sin cuenta. Si sabes abrir un enlace, ya sabes entrar.',
      en: 'No headset, nothing to install, no account. If you can open a link, you already know how to get in.',
    },
    points: [
      {
        picture: 'all-meet',
        heading: { pt: 'Seja quem você é', es: 'Sé quien eres', en: 'Come as yourself' },
        text: {
          pt: 'Faça uma figura com a sua cara em dois minutos, ou chegue de camiseta emprestada e mude depois.',
          es: 'Haz una figura con tu cara en dos minutos, o llega con camiseta prestada y cámbiala después.',
          en: 'Make a figure that looks like you in two minutes, or arrive in a borrowed shirt and change later.',
        },
      },
      {
        picture: 'bench-table',
        heading: {
          pt: 'Feito para mãos e ouvidos diferentes',
          es: 'Hecho para manos y oídos distintos',
          en: 'Made for all kinds of hands and ears',
        },
        text: {
          pt: 'Ande com teclado, mouse ou polegar. A conversa pode ser lida enquanto é falada.',
          es: 'Camina con teclado, ratón o pulgar. La charla se puede leer mientras se habla.',
          en: 'Walk with keys, mouse or thumb. You can read the conversation while it’s being spoken.',
        },
      },
      {
        picture: 'square-stage',
        heading: {
          pt: 'De graça, e não por um mês',
          es: 'Gratis, y no por un mes',
          en: 'Free, and not just for a month',
        },
        text: {
          pt: 'Visitar, conversar e guardar o que encontrar não custa nada. Quem paga são as empresas que abrem salas.',
          es: 'Visitar, charlar y guardar lo que encuentres no cuesta nada. Pagan las empresas que abren salas.',
          en: 'Visiting, talking and keeping what you find costs nothing. Companies that open rooms are the ones who pay.',
        },
      },
    ],
    voice: {
      text: {
        pt: 'Minha mãe entrou antes de mim e guardou um lugar.',
        es: 'Mi madre entró antes que yo y me guardó sitio.',
        en: 'My mother got in before me and kept me a seat.',
      },
      who: { pt: 'Caio, violonista', es: 'Caio, guitarrista', en: 'Caio, guitarist' },
    },
  },
  industry: {
    picture: 'all-benches',
    title: {
      pt: 'Treine antes de ligar a máquina',
      es: 'Entrena antes de encender la máquina',
      en: 'Train before you switch the machine on',
    },
    lead: {
      pt: 'Uma cópia da sua fábrica onde errar não custa um dedo nem um turno. A equipe aprende junta, cada um na sua unidade.',
      es: 'Una copia de tu fábrica donde equivocarse no cuesta un dedo ni un turno. El equipo aprende junto, cada uno en su planta.',
      en: 'A copy of your plant where a mistake costs neither a finger nor a shift. Your team learns together, each at their own site.',
    },
    points: [
      {
        picture: 'bench-tools',
        heading: {
          pt: 'Passo a passo, na bancada',
          es: 'Paso a paso, en el banco',
          en: 'Step by step, at the bench',
        },
        text: {
          pt: 'Cada tarefa vira uma missão: pegue a ferramenta certa, faça na ordem certa, mostre para quem confere.',
          es: 'Cada tarea es una misión: toma la herramienta correcta, hazlo en el orden correcto, muéstraselo a quien revisa.',
          en: 'Every task becomes a quest: take the right tool, do it in the right order, show it to whoever checks.',
        },
      },
      {
        picture: 'bench-room',
        heading: {
          pt: 'Visita técnica sem viagem',
          es: 'Visita técnica sin viaje',
          en: 'Site visits without the trip',
        },
        text: {
          pt: 'Clientes, auditores e gente nova andam pela linha com quem entende dela. Capacete é opcional.',
          es: 'Clientes, auditores y gente nueva recorren la línea con quien la conoce. El casco es opcional.',
          en: 'Customers, auditors and new people walk the line with somebody who knows it. Helmets are optional.',
        },
      },
      {
        picture: 'bench-shop',
        heading: {
          pt: 'Números que dizem algo',
          es: 'Números que dicen algo',
          en: 'Figures that tell you something',
        },
        text: {
          pt: 'Quem entrou, quanto tempo ficou e em que passo parou. Você melhora o treinamento, não o relatório.',
          es: 'Quién entró, cuánto se quedó y en qué paso paró. Mejoras la formación, no el informe.',
          en: 'Who came, how long they stayed and at which step they stopped. You improve the training, not the report.',
        },
      },
    ],
    voice: {
      text: {
        pt: 'O primeiro corte torto foi de mentira. O segundo já saiu reto, de verdade.',
        es: 'El primer corte torcido fue de mentira. El segundo ya salió recto, de verdad.',
        en: 'The first crooked cut was make-believe. The second came out straight, for real.',
      },
      who: { pt: 'Kenji, da oficina', es: 'Kenji, del taller', en: 'Kenji, from the workshop' },
    },
  },
};
