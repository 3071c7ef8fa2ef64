/*
 * Builds the course page of the workshop: three courses, a few questions and some voices. The
 * courses bring only an id and their texts, and `course` gives them their common shape and works
 * out the names of pictures and film from the id and the number of the step. One `Script` is
 * handed to every builder, so that all texts of the page end up in a single `wording` list. That
 * list goes into the document at the very end, when everything has been said.
 */
import type { CompanyLandingBean, CourseItem, LandingSection } from '../../src/model/landing';
import type { Book } from './book';
import { Script, type Line } from './characters/script';
import { profileOf } from './people';
import { rooms } from './rooms';
import { pictureOf } from './things';

/**
 * Takes the whole file name with its ending, since courses have pictures as well as films.
 * `courseFilm` among the company sites spells out the same folder for itself, so moving the files
 * means changing both places.
 */
const file = (name: string) => `/assets/courses/${name}`;

/** The workshop's courses. What they say works outside of the world, too. */
export function writeCourses(book: Book): void {
  // All builders have to use this one script, because no other list is written with the page. A
  // text said through a second `Script` would stand in the record in Portuguese, with its Spanish
  // and English left behind. As it is, the list gets 41 entries: 2 for the page, 10, 8 and 10 for
  // the courses, 8 for the questions and 3 for the voices.
  const script = new Script();
  // Taking `say` out of the object is fine as long as it stays an arrow function in `Script`,
  // bound to its own list. Turned into a method it would fail at the first text, with no `this` to
  // write to. The builders below that take `{ say }` rely on the same thing.
  const { say } = script;
  // Has no `wording` yet, as `CompanyLandingBean` stands for the page alone. The fields are worked
  // out from top to bottom, so the list starts with the page's name and description, goes on with
  // the courses in the order shown here, and ends with the voices. The order of `sections` is also
  // the order of the courses in the record.
  const portal: CompanyLandingBean = {
    room: rooms.workshop,
    border: '#2f7d6b',
    logo: pictureOf('hammer'),
    name: say('Feito à mão', 'Hecho a mano', 'Made by hand'),
    description: say(
      'Cursos curtos para quem aprende fazendo. Veja um passo, faça, volte para o próximo.',
      'Cursos cortos para quien aprende haciendo. Mira un paso, hazlo, vuelve por el siguiente.',
      'Short courses for people who learn by doing. Watch a step, make it, come back for the next.',
    ),
    sections: [chair(script), edge(script), notebook(script)],
    questions: questions(script),
    voices: voices(script),
  };
  // This is the company's own landing document; its other page lies below it, under
  // `websites/oficina`, and is written elsewhere. The spread makes a new object with the
  // translations added and leaves `portal` as it was. Reading `script.wording` here is right
  // because building `portal` has already run through every builder; a text said after this line
  // would come too late if the book keeps a copy.
  book.document('company-landing/feitoamao', { ...portal, wording: script.wording });
}

/** The first step shows the course's film, the others a moment of it. */
function course(
  { say }: Script,
  id: string,
  name: Line,
  description: Line,
  steps: [title: Line, text: Line][],
): LandingSection {
  // Files are numbered from 1 while `i` starts at 0. 'edge' with its three steps needs
  // `edge-1.webp` to `edge-3.webp` and `edge.webm`, and its cover is `edge-3.webp`, the picture of
  // the last step, where the work is finished. A step put in between moves the numbers of all
  // later ones, so their pictures have to be renamed with them. For later steps `i === 0 && …` is
  // false, and spreading false leaves `video` out altogether. Without any steps the cover would
  // ask for number 0, which no step has.
  return {
    id,
    kindName: say(...name),
    description: say(...description),
    image: file(`${id}-${steps.length}.webp`),
    sections: steps.map(([title, text], i): CourseItem => ({
      title: say(...title),
      text: say(...text),
      image: file(`${id}-${i + 1}.webp`),
      ...(i === 0 && { video: file(`${id}.webm`) }),
    })),
  };
}

/**
 * Four steps, so four pictures, the last of which is the cover. The measures in the texts depend
 * on each other: the legs take 2 × 43 + 2 × 80 = 246 cm of the 350 cm of batten in the first step,
 * which leaves 104 cm for the rails. Changing a length means checking that sum and changing it in
 * all three languages. Within a text, `\n` parts the paragraphs, and each language has the same
 * number of them.
 */
const chair = (script: Script) =>
  course(
    script,
    'chair',
    ['Sua primeira cadeira', 'Tu primera silla', 'Your first chair'],
    [
      'Com o Mateo. Quatro pernas, um assento e nenhuma pressa.',
      'Con Mateo. Cuatro patas, un asiento y ninguna prisa.',
      'With Mateo. Four legs, a seat and no hurry at all.',
    ],
    [
      [
        ['Escolher a madeira', 'Elegir la madera', 'Choosing the wood'],
        [
          'Bata na tábua com os nós dos dedos. Se o som é claro, ela está seca. Se é surdo, ainda guarda água e vai entortar na sua sala.\nDepois olhe pela ponta, como quem faz mira: tábua torcida fica para quem faz caixotes.\nPara esta cadeira bastam três metros e meio de sarrafo de 4 × 4 cm e uma tábua de 40 × 40 cm.',
          'Golpea la tabla con los nudillos. Si suena clara, está seca. Si suena sorda, todavía guarda agua y se va a torcer en tu salón.\nLuego mírala por la punta, como si apuntaras: la tabla torcida es para quien hace cajas.\nPara esta silla bastan tres metros y medio de listón de 4 × 4 cm y una tabla de 40 × 40 cm.',
          'Knock on the board. If it rings clear, it’s dry. If it sounds dull, there’s still water in it, and it will warp in your living room.\nThen look along it from the end, as if taking aim: leave twisted boards to people who make crates.\nThis chair takes three and a half metres of 4 × 4 cm batten and one board of 40 × 40 cm.',
        ],
      ],
      [
        ['Medir e cortar', 'Medir y cortar', 'Measuring and cutting'],
        [
          'Duas pernas de 43 cm para a frente, duas de 80 cm para trás: as de trás sobem e viram encosto. Para as travessas, o que sobrar.\nMeça duas vezes e risque com lápis duro. A serra passa ao lado do risco, do lado da sobra. O risco fica na peça.\nCorte as duas pernas de cada par juntas, presas uma na outra. Se ficarem um pouco curtas, ficam curtas iguais.',
          'Dos patas de 43 cm para delante, dos de 80 cm para atrás: las de atrás suben y hacen de respaldo. Para los travesaños, lo que sobre.\nMide dos veces y marca con lápiz duro. La sierra pasa al lado de la raya, por donde sobra. La raya se queda en la pieza.\nCorta juntas las dos patas de cada par, sujetas una a la otra. Si quedan algo cortas, quedan cortas iguales.',
          'Two legs of 43 cm for the front, two of 80 cm for the back: those go on up and become the backrest. The rails come out of what’s left.\nMeasure twice and mark with a hard pencil. Saw beside the line, on the waste side. The line stays on the piece.\nCut both legs of a pair together, clamped to each other. If they end up a little short, at least they’re equally short.',
        ],
      ],
      [
        ['Montar', 'Armar', 'Putting it together'],
        [
          'Monte tudo uma vez sem cola. Se for preciso forçar, falta lixar; se balança, falta madeira.\nAgora com cola, e só um pouco: o excesso que escorre não segura nada. Aperte e meça as duas diagonais do assento. Iguais, está no esquadro.\nDeixe em paz até amanhã. Esta é a parte mais difícil do curso.',
          'Arma todo una vez sin cola. Si hay que forzar, falta lijar; si baila, falta madera.\nAhora con cola, y poca: la que se escurre no sujeta nada. Aprieta y mide las dos diagonales del asiento. Si son iguales, está a escuadra.\nDéjala en paz hasta mañana. Es la parte más difícil del curso.',
          'Put it all together once without glue. If you have to force it, sand some more; if it wobbles, there’s wood missing.\nNow with glue, and not much: what runs out holds nothing. Clamp it and measure both diagonals of the seat. If they’re equal, it’s square.\nLeave it alone until tomorrow. That’s the hardest part of this course.',
        ],
      ],
      [
        ['Lixar e proteger', 'Lijar y proteger', 'Sanding and oiling'],
        [
          'Lixa 80, depois 120, depois 220, sempre no sentido do veio. Pare quando a mão deslizar de olhos fechados.\nPasse óleo de linhaça com um pano, espere quinze minutos e tire o que a madeira não bebeu.\nAbra o pano e deixe secar estendido lá fora: pano com óleo, embolado, pega fogo sozinho. Depois, sente.',
          'Lija 80, luego 120, luego 220, siempre en el sentido de la veta. Para cuando la mano se deslice con los ojos cerrados.\nDa aceite de linaza con un trapo, espera quince minutos y quita lo que la madera no haya bebido.\nExtiende el trapo y déjalo secar fuera: un trapo con aceite, hecho una bola, se prende solo. Después, siéntate.',
          'Sandpaper 80, then 120, then 220, always along the grain. Stop when your hand glides with your eyes shut.\nRub in linseed oil with a rag, wait fifteen minutes and wipe off what the wood didn’t drink.\nSpread the rag out to dry outside: an oily rag in a heap can catch fire by itself. Then sit down.',
        ],
      ],
    ],
  );

/**
 * The one course with three steps: one of the voices below counts them aloud, so another step
 * would make that voice wrong. The steps build on each other and can't change places. The burr
 * raised in the second is what the third takes off, and the wet stone of the first is what both
 * work on. Its id also names the files, and the workshop's site asks for 'edge-3', so it can't be
 * renamed here alone.
 */
const edge = (script: Script) =>
  course(
    script,
    'edge',
    ['Afiar um formão', 'Afilar un formón', 'Sharpening a chisel'],
    [
      'Com o Kenji. Ferramenta cega machuca mais do que afiada.',
      'Con Kenji. La herramienta sin filo hace más daño que la afilada.',
      'With Kenji. A blunt tool hurts more than a sharp one.',
    ],
    [
      [
        ['A pedra', 'La piedra', 'The stone'],
        [
          'Ponha a pedra na água até parar de soltar bolhas, uns dez minutos. Água antes, água durante, água depois.\nUma pedra de grão 1000 resolve quase tudo. A de 6000 é para quem quer fazer a barba com o formão.\nPrenda a pedra em cima de um pano molhado, para que só a sua mão se mexa.',
          'Mete la piedra en agua hasta que deje de soltar burbujas, unos diez minutos. Agua antes, agua durante, agua después.\nUna piedra de grano 1000 resuelve casi todo. La de 6000 es para quien quiera afeitarse con el formón.\nApoya la piedra sobre un trapo mojado, para que solo se mueva tu mano.',
          'Put the stone in water until it stops bubbling, about ten minutes. Water before, water during, water after.\nA 1000-grit stone does nearly everything. The 6000 is for people who want to shave with their chisel.\nSet the stone on a wet cloth, so that nothing moves but your hand.',
        ],
      ],
      [
        ['O ângulo', 'El ángulo', 'The angle'],
        [
          'Apoie o chanfro inteiro na pedra: é ele que conhece o ângulo, uns 25 graus. Levante a mão e você sente quando ele perde o apoio.\nTrave o pulso e mexa o braço. Para a frente com um pouco de peso, para trás sem nenhum.\nContinue até sentir uma rebarba no lado de trás, de ponta a ponta. Antes disso ainda não está afiado, só mais limpo.',
          'Apoya el bisel entero en la piedra: él es quien sabe el ángulo, unos 25 grados. Levanta la mano y notarás cuándo pierde el apoyo.\nBloquea la muñeca y mueve el brazo. Hacia delante con algo de peso, hacia atrás sin ninguno.\nSigue hasta notar una rebaba por detrás, de punta a punta. Antes de eso no está afilado, solo más limpio.',
          'Lay the whole bevel on the stone: it knows the angle, about 25 degrees. Lift your hand and you’ll feel when it loses its footing.\nLock your wrist and move your arm. Forwards with a little weight, backwards with none.\nGo on until you feel a burr on the back, from corner to corner. Until then it isn’t sharp, only cleaner.',
        ],
      ],
      [
        ['O teste', 'La prueba', 'The test'],
        [
          'Vire o formão, deite o lado reto na pedra e dê duas passadas: a rebarba cai.\nTeste na ponta de um pedaço de pinho. Se sair uma lasca enrolada e a madeira brilhar, está pronto.\nNão teste no polegar. Ele não enrola.',
          'Gira el formón, acuesta la cara plana en la piedra y dale dos pasadas: la rebaba se cae.\nPruébalo en un trozo de pino. Si sale una viruta enrollada y la madera brilla, está listo.\nNo lo pruebes en el pulgar. El pulgar no se enrolla.',
          'Turn the chisel over, lay its flat side on the stone and give it two strokes: the burr comes off.\nTry it on a piece of pine. If a curl comes off and the wood shines, you’re done.\nDon’t try it on your thumb. Thumbs don’t curl.',
        ],
      ],
    ],
  );

/**
 * The numbers run through the whole course. Sixteen sheets in the description are the four
 * booklets of four sheets from the first step, and the one strip with five holes serves all four
 * booklets in the second. The thread is five times the height because the four rows of sewing take
 * about four of them, which leaves one for the ends and knots. Whoever changes the number of
 * booklets has to go through the description and the first three steps.
 */
const notebook = (script: Script) =>
  course(
    script,
    'notebook',
    ['Um caderno costurado', 'Un cuaderno cosido', 'A sewn notebook'],
    [
      'Com a Samira. Dezesseis folhas, linha e uma tarde.',
      'Con Samira. Dieciséis hojas, hilo y una tarde.',
      'With Samira. Sixteen sheets, thread and an afternoon.',
    ],
    [
      [
        ['Dobrar', 'Doblar', 'Folding'],
        [
          'Papel tem fibra, como madeira. Dobre uma folha nos dois sentidos, sem vincar: no sentido que resiste menos é que se dobra.\nFaça quatro cadernos de quatro folhas, uma dentro da outra, e passe o cabo de uma colher no vinco.\nBata as pontas na mesa até ficarem rentes.',
          'El papel tiene fibra, como la madera. Curva una hoja en los dos sentidos, sin marcarla: se dobla por donde resiste menos.\nHaz cuatro cuadernillos de cuatro hojas, una dentro de otra, y pasa el mango de una cuchara por el pliegue.\nGolpea los cantos contra la mesa hasta que queden a ras.',
          'Paper has a grain, as wood does. Bend a sheet both ways without creasing it: fold it the way it resists less.\nMake four booklets of four sheets, one inside the other, and run a spoon’s handle along the fold.\nTap their edges on the table until they’re flush.',
        ],
      ],
      [
        ['Furar', 'Perforar', 'Making holes'],
        [
          'Corte uma tira de papel da altura do caderno e marque nela cinco pontos: um a 1,5 cm de cada ponta, um no meio e dois entre eles.\nAbra cada caderno, encoste a tira no vinco e fure de dentro para fora, em cima de um livro velho.\nA mesma tira para os quatro: assim os furos se encontram.',
          'Corta una tira de papel de la altura del cuaderno y marca cinco puntos: uno a 1,5 cm de cada punta, uno en el medio y dos entre ellos.\nAbre cada cuadernillo, apoya la tira en el pliegue y perfora de dentro hacia fuera, sobre una revista vieja.\nLa misma tira para los cuatro: así los agujeros se encuentran.',
          'Cut a strip of paper as tall as the notebook and mark five points on it: one 1.5 cm from each end, one in the middle and two between them.\nOpen each booklet, lay the strip in the fold and prick from the inside out, on top of an old magazine.\nUse the same strip for all four, so that the holes meet.',
        ],
      ],
      [
        ['Costurar', 'Coser', 'Sewing'],
        [
          'Linha de cinco vezes a altura do caderno, passada em cera de vela. Entre pelo primeiro furo, saia pelo segundo, e assim até o fim.\nPonha o próximo caderno em cima e volte. No fim de cada fila, passe a linha por baixo do ponto de baixo antes de subir: é esse nó que segura tudo.\nPuxe sempre na direção da costura, nunca para cima. Papel rasga; paciência, não.',
          'Hilo de cinco veces la altura del cuaderno, pasado por cera de vela. Entra por el primer agujero, sal por el segundo, y así hasta el final.\nPon encima el siguiente cuadernillo y vuelve. Al final de cada fila pasa el hilo por debajo del punto de abajo antes de subir: ese nudo lo sujeta todo.\nTira siempre en la dirección de la costura, nunca hacia arriba. El papel se rasga; la paciencia, no.',
          'Take thread five times as long as the notebook is tall and run it through candle wax. In through the first hole, out through the second, and so on to the end.\nLay the next booklet on top and sew back. At the end of each row, pass the thread under the stitch below before you go up: that knot holds everything.\nAlways pull along the seam, never upwards. Paper tears; patience doesn’t.',
        ],
      ],
      [
        ['A capa', 'La tapa', 'The cover'],
        [
          'Dois papelões 3 mm maiores que o caderno, e entre eles uma lombada da grossura das folhas. Deixe 6 mm de folga de cada lado dela: é a dobradiça.\nCole o tecido, vire as bordas para dentro e cole a primeira e a última folha na capa.\nUma noite embaixo de livros pesados. Escreva na primeira página a data de hoje.',
          'Dos cartones 3 mm más grandes que el cuaderno y, entre ellos, un lomo del grosor de las hojas. Deja 6 mm libres a cada lado: es la bisagra.\nPega la tela, dobla los bordes hacia dentro y pega la primera y la última hoja a la tapa.\nUna noche bajo libros pesados. Escribe en la primera página la fecha de hoy.',
          'Two boards 3 mm larger than the notebook, and between them a spine as thick as the sheets. Leave a gap of 6 mm on both sides of it: that’s the hinge.\nGlue on the cloth, fold its edges in, and glue the first and the last sheet to the cover.\nOne night under heavy books. Then write today’s date on the first page.',
        ],
      ],
    ],
  );

/**
 * Each pair is a question and its answer, and each of them is a `Line`. The cast gives the nested
 * arrays the tuple types, without which they would count as arrays of any length and could not be
 * spread into the three parameters of `say`. The question becomes `title` and the answer `text`,
 * the same two names that a course's steps have. Some answers lean on the courses: the third names
 * the needle, spoon and candle that the notebook takes, so it has to change along with that
 * course.
 */
const questions = ({ say }: Script) =>
  (
    [
      [
        ['Preciso pagar alguma coisa?', '¿Tengo que pagar algo?', 'Do I have to pay anything?'],
        [
          'Não. Os cursos são abertos. Na oficina dá para comprar material com Zintels, se você não tiver em casa.',
          'No. Los cursos son abiertos. En el taller puedes comprar material con Zintels, si no lo tienes en casa.',
          'No. The courses are open. You can buy materials in the workshop with Zintels if you have none at home.',
        ],
      ],
      [
        ['E se eu parar no meio?', '¿Y si paro a la mitad?', 'What if I stop halfway?'],
        [
          'O curso marca os passos que você já viu. Com uma conta, marca também nos seus outros aparelhos.',
          'El curso marca los pasos que ya viste. Con una cuenta, también en tus otros dispositivos.',
          'The course marks the steps you’ve seen. With an account it marks them on your other devices, too.',
        ],
      ],
      [
        ['Não tenho ferramentas. E agora?', 'No tengo herramientas. ¿Y ahora?', 'I have no tools. Now what?'],
        [
          'Comece pelo caderno: pede uma agulha, uma colher e uma vela. Para os outros, pergunte na oficina quem empresta.',
          'Empieza por el cuaderno: pide una aguja, una cuchara y una vela. Para los demás, pregunta en el taller quién presta.',
          'Begin with the notebook: it takes a needle, a spoon and a candle. For the others, ask in the workshop who lends.',
        ],
      ],
      [
        ['Com quem eu falo se travar?', '¿Con quién hablo si me atasco?', 'Who can I ask when I’m stuck?'],
        [
          'Entre na oficina e chegue perto de alguém. É só falar: quem está perto escuta.',
          'Entra al taller y acércate a alguien. Basta con hablar: quien está cerca te oye.',
          'Walk into the workshop and up to somebody. Just speak: whoever is near hears you.',
        ],
      ],
    ] as [Line, Line][]
  ).map(([title, text]) => ({ title: say(...title), text: say(...text) }));

/**
 * Each voice is a person's `uid` and what they say, again cast so that the text counts as a
 * `Line`. The three speak of the chair, the notebook and the chisel, one for each course, and the
 * last one mentions three steps and one stone as `edge` has them. A course that is dropped or gets
 * more steps leaves its voice talking about something that is no longer there.
 */
const voices = ({ say }: Script) =>
  (
    [
      [
        'lucia',
        [
          'Desenho casas há dez anos e nunca tinha serrado nada. A cadeira balança um pouco. É a minha preferida.',
          'Llevo diez años dibujando casas y nunca había serrado nada. La silla cojea un poco. Es mi favorita.',
          'I’ve drawn houses for ten years and had never sawn anything. The chair wobbles a little. It’s my favourite.',
        ],
      ],
      [
        'caio',
        [
          'Costurei um caderno só para escrever letra de música. Agora falta a música.',
          'Cosí un cuaderno solo para escribir letras de canciones. Ahora falta la canción.',
          'I sewed a notebook just for writing lyrics. Now all I need is a song.',
        ],
      ],
      [
        'malik',
        [
          'Três passos, uma pedra e um formão que eu ia jogar fora. Hoje ele corta tomate.',
          'Tres pasos, una piedra y un formón que iba a tirar. Hoy corta tomates.',
          'Three steps, one stone, and a chisel I was about to throw out. It slices tomatoes now.',
        ],
      ],
    ] as [string, Line][]
  ).map(([uid, text]) => {
    // Name and picture are looked up at seeding, so a changed profile shows on the page once it is
    // written again. The name falls back to an empty string, the picture stays undefined if the
    // profile has none.
    const { full_name = '', profile_picture } = profileOf(uid);
    // The same three fields that `voice` builds for the companies' sites. The two are separate, so
    // a field added to one has to be added to the other by hand. Only `text` goes through `say`; a
    // name is the same in each language and gets no entry in `wording`.
    return { name: full_name, text: say(...text), image: profile_picture };
  });
