/*
 * Describes the cast as data: the build, face and colours of each figure, with functions that make
 * its hair and clothes. Hair and outfit pieces are made when those functions are called with a
 * body or head, while prints are made as the module loads. An outfit is a nest of calls read from
 * the inside out: a top, then trousers or a skirt, then shoes added by `shod`. The host is kept
 * out of `people`, so code that walks the list does not meet her.
 */
import { MAN, WOMAN } from './look/body';
import { withSkirt, withTrousers } from './look/clothes/outfit';
import { sneakers } from './look/clothes/shoes';
import { hoodie, jacket, shirt, sweater, tee, Worn } from './look/clothes/tops';
import { linear } from '../../src/model/wardrobe/colour';
import { earrings, glasses } from './look/extras';
import { beard } from './look/hair/beard';
import { curly } from './look/hair/curly';
import { longHair } from './look/hair/long';
import { scarf } from './look/hair/scarf';
import { sidePart } from './look/hair/short';
import { bun } from './look/hair/up';
import { Person } from './look/person';
import { buttonsPrint, leafPrint, stripesPrint, sunPrint } from '../../src/model/wardrobe/print';

/**
 * The neutral face. Figures spread it first and put their own values after it, since the later key
 * wins; the object is shared, so it must not be changed in place.
 */
const FACE = { jaw: 1, cheeks: 1, nose: 1, chin: 1 };
/**
 * Shared as it stands by several figures, the host among them: a change here alters all of them,
 * and also those that override only one value.
 */
const SOFT = { jaw: 0.93, cheeks: 1.02, nose: 0.88, chin: 0.6 };

/**
 * Returns a new outfit with the shoes after the existing pieces and leaves `worn` untouched.
 * Colours come in as hex strings and are converted here, so callers must not pass them through
 * `linear` first. Without an accent the key is left out entirely, not set to undefined.
 */
const shod = (worn: Worn, upper: string, sole: string, accent?: string): Worn => ({
  ...worn,
  pieces: [
    ...worn.pieces,
    ...sneakers({ upper: linear(upper), sole: linear(sole), ...(accent ? { accent: linear(accent) } : {}) }),
  ],
});

/**
 * Each `id` should stay unique. Colours that belong together are repeated as separate literals
 * within an entry, so changing one does not carry over to the other.
 */
export const people: readonly Person[] = [
  {
    id: 'leo',
    name: 'Leo',
    backdrop: '#6fb7d6',
    build: MAN,
    faceShape: FACE,
    face: { skin: '#f0bd9b', iris: '#5b3a20', brows: '#4a2d1d', blush: 0.5, browWeight: 1.25 },
    // The hair makers take a colour already converted by `linear`, unlike the tops, which take the
    // hex string itself.
    hair: () => sidePart(linear('#6b432c')),
    print: sunPrint('#f6c052', '#e8573f', '#2f6f8f'),
    // `printed` goes with the entry's `print`, and the shirt's colour is also the first colour of
    // that print: change both together.
    outfit: (body) =>
      shod(
        withTrousers(body, tee(body, { colour: '#f6c052', printed: true }), '#48648c'),
        '#f7f4ee',
        '#ffffff',
        '#e0533d',
      ),
  },
  {
    id: 'maya',
    name: 'Maya',
    backdrop: '#8cc7b5',
    build: WOMAN,
    faceShape: SOFT,
    face: { skin: '#d9a077', iris: '#4a2b18', brows: '#2e1b14', lashes: 1, lips: '#c2544f', blush: 0.7 },
    hair: () => [...longHair({ colour: linear('#633a27'), end: 1.36, waves: 0.0055 })],
    // The accent on the shoes repeats the sweater's colour.
    outfit: (body) =>
      shod(
        withTrousers(body, sweater(body, { colour: '#ef7f6b' }), '#5b7ba6'),
        '#fbfaf6',
        '#ffffff',
        '#ef7f6b',
      ),
  },
  {
    id: 'kenji',
    name: 'Kenji',
    backdrop: '#f2a65a',
    build: { ...MAN, size: 0.985, shoulder: 0.152, limbs: 0.94, waist: 0.9 },
    faceShape: { ...FACE, jaw: 0.96, nose: 0.92 },
    face: { skin: '#f2c8a2', iris: '#3a2418', brows: '#1f1715', browWeight: 1.1, blush: 0.45 },
    // The `hair` list holds whatever is worn on the head, not hair alone. `glasses` gives a single
    // piece and is added as it is, while the hair maker gives several and is spread.
    hair: () => [...sidePart(linear('#453d42'), 0.9), glasses('#2a2c33', 0.7)],
    outfit: (body) =>
      shod(
        withTrousers(body, hoodie(body, { colour: '#5fa8a0' }), '#3b3f4c'),
        '#33363f',
        '#ffffff',
        '#ffb74a',
      ),
  },
  {
    id: 'amara',
    name: 'Amara',
    backdrop: '#e2779a',
    build: { ...WOMAN, size: 0.97 },
    faceShape: { ...SOFT, nose: 1.02 },
    face: { skin: '#966450', iris: '#2e1a10', brows: '#1d1210', lashes: 1, lips: '#a0413f', blush: 0.5 },
    // Earrings travel in the same list as the curls, again as one piece.
    hair: () => [
      ...curly({ colour: linear('#5a4036'), height: 0.05, sides: 0.036 }),
      earrings('#f4c95d', 0.009),
    ],
    // The skirt is given a skin colour of its own, which repeats `face.skin`. If the two differ,
    // the figure has two skin tones.
    outfit: (body) =>
      shod(
        withSkirt(body, tee(body, { colour: '#fff6e6', cut: { hem: 1.0 } }), {
          colour: '#f2a93b',
          length: 0.52,
          flare: 0.185,
          skin: '#966450',
        }),
        '#ffffff',
        '#ffffff',
        '#f2a93b',
      ),
  },
  {
    id: 'malik',
    name: 'Malik',
    backdrop: '#f0b860',
    build: { ...MAN, size: 1.05, shoulder: 0.164, chest: 1.0 },
    faceShape: { ...FACE, jaw: 1.03, nose: 1.08 },
    face: {
      skin: '#7d5242',
      iris: '#26150d',
      brows: '#17100e',
      browWeight: 1.3,
      lips: '#80433a',
      blush: 0.25,
    },
    // The beard is fitted to the head, which is the second argument, so the unused body has to be
    // named to reach it. Curls and beard share one colour.
    hair: (_body, head) => [
      ...curly({ colour: linear('#463732'), height: 0.019, sides: 0.006, size: 0.014, triangles: 1900 }),
      beard(head, { colour: linear('#463732'), thick: 0.0045 }),
    ],
    // The jacket takes the finished tee as its second argument and goes over it; the trousers then
    // take the result of both.
    outfit: (body) =>
      shod(
        withTrousers(body, jacket(body, tee(body, { colour: '#f5f2ec' }), { colour: '#2f4a6d' }), '#c8b08c'),
        '#8a5a3c',
        '#f3ece0',
        '#5e3b26',
      ),
  },
  {
    id: 'sofia',
    name: 'Sofia',
    backdrop: '#79b4d9',
    build: { ...WOMAN, size: 0.93 },
    faceShape: { ...SOFT, cheeks: 1.06 },
    face: {
      skin: '#f8d4bd',
      iris: '#4f8a5b',
      brows: '#a3532c',
      lashes: 0.8,
      freckles: true,
      lips: '#d8675f',
      blush: 0.8,
    },
    // Passes the maker's list on directly, since nothing else is added to it.
    hair: () => longHair({ colour: linear('#c4622f'), end: 1.475, volume: 1.25, bangs: true }),
    print: stripesPrint('#fdfaf3', '#31527a'),
    // `striped` goes with the stripes in `print`. The sweater's colour and trim repeat the two
    // print colours, so all four literals change in pairs.
    outfit: (body) =>
      shod(
        withTrousers(body, sweater(body, { colour: '#fdfaf3', striped: true, trim: '#31527a' }), '#3d4f6e'),
        '#e9564b',
        '#ffffff',
        '#ffffff',
      ),
  },
  {
    id: 'noor',
    name: 'Noor',
    backdrop: '#e9a48c',
    build: { ...WOMAN, size: 0.96 },
    faceShape: SOFT,
    face: { skin: '#e2b08b', iris: '#6b4526', brows: '#38231a', lashes: 1, lips: '#b95a56', blush: 0.6 },
    // The scarf fills the place of the hair. It is fitted to the body, so this is the one `hair`
    // function here that uses its first argument, and it takes its colour as a plain hex string.
    hair: (body) => scarf(body, '#7fb3a8'),
    // `cut` adjusts the shape of this sweater alone; the other sweaters leave it out and keep the
    // maker's own cut.
    outfit: (body) =>
      shod(
        withTrousers(body, sweater(body, { colour: '#f3e7d6', cut: { hem: 0.7, drape: 0.9 } }), '#5b5468'),
        '#d9a48f',
        '#ffffff',
        '#c58871',
      ),
  },
  {
    id: 'rui',
    name: 'Rui',
    backdrop: '#8fbf8a',
    build: { ...MAN, size: 1.0, belly: 0.035, waist: 1.08, limbs: 1.03 },
    faceShape: { ...FACE, jaw: 1.06, cheeks: 1.05, nose: 1.12 },
    face: { skin: '#ecb795', iris: '#4c6f8f', brows: '#8d8882', browWeight: 1.5, blush: 0.7, age: 1 },
    // The beard is a shade lighter than the hair, so these two colours are meant to differ.
    hair: (_body, head) => [
      ...sidePart(linear('#b9b5b0'), 0.7),
      beard(head, { colour: linear('#c4c0bb'), thick: 0.0065 }),
    ],
    print: buttonsPrint('#a9c6df'),
    // The shirt's colour matches the one given to `buttonsPrint`, so the cloth and the print
    // agree.
    outfit: (body) =>
      shod(
        withTrousers(body, shirt(body, { colour: '#a9c6df', printed: true }), '#6b5a48'),
        '#5d4636',
        '#d9c7ad',
        '#4a3528',
      ),
  },
  {
    id: 'ingrid',
    name: 'Ingrid',
    backdrop: '#f0b5a0',
    build: { ...WOMAN, size: 0.94, waist: 0.92, hips: 1.06 },
    faceShape: { ...SOFT, nose: 0.98 },
    face: {
      skin: '#f6d2bb',
      iris: '#5d88ad',
      brows: '#a99f97',
      lashes: 0.6,
      lips: '#c9625c',
      blush: 0.75,
      age: 1,
    },
    // Three makers share one list: the bun is spread, glasses and earrings are single pieces.
    hair: () => [...bun(linear('#d5cfc8')), glasses('#a8405a', 0.2), earrings('#fbf7ef')],
    // The tee is made first, then the jacket over it without lapels. The shoe accent repeats the
    // jacket's colour.
    outfit: (body) =>
      shod(
        withTrousers(
          body,
          jacket(body, tee(body, { colour: '#fbf3e4' }), { colour: '#8f6f9e', lapels: false }),
          '#4a4d5e',
        ),
        '#f4f0e8',
        '#ffffff',
        '#8f6f9e',
      ),
  },
  {
    id: 'bruno',
    name: 'Bruno',
    backdrop: '#f4c05f',
    build: {
      ...MAN,
      size: 1.03,
      belly: 0.045,
      waist: 1.2,
      chest: 1.08,
      hips: 1.08,
      limbs: 1.12,
      shoulder: 0.166,
    },
    faceShape: { ...FACE, jaw: 1.12, cheeks: 1.14 },
    face: { skin: '#c98f68', iris: '#3c2417', brows: '#241813', browWeight: 1.35, blush: 0.5 },
    // Leaves out `triangles`, so the curls keep the maker's own setting for it.
    hair: () => curly({ colour: linear('#5d4334'), height: 0.032, sides: 0.012, size: 0.019 }),
    print: leafPrint('#4f8f6c', '#d9f0c4'),
    // The same green serves as shirt colour, first print colour and shoe accent, written three
    // times.
    outfit: (body) =>
      shod(
        withTrousers(body, tee(body, { colour: '#4f8f6c', printed: true }), '#4b4f5b'),
        '#f2efe8',
        '#ffffff',
        '#4f8f6c',
      ),
  },
];

/** The host who speaks to visitors: her face moves. */
export const host: Person = {
  id: 'host',
  name: 'Clara',
  backdrop: '#8fb4e0',
  build: { ...WOMAN, size: 0.96 },
  faceShape: SOFT,
  face: { skin: '#efc09e', iris: '#3f6f8f', brows: '#5a3a26', lashes: 1, lips: '#c9575a', blush: 0.7 },
  // Smaller earrings than the maker's default would need no second argument; here the size is set
  // explicitly.
  hair: () => [...bun(linear('#8a5a34')), earrings('#f2c14e', 0.0055)],
  // Built like the others, with the jacket over a tee, so the host needs no special case when she
  // is dressed. Her shoe accent repeats the jacket's red.
  outfit: (body) =>
    shod(
      withTrousers(body, jacket(body, tee(body, { colour: '#fdf8ee' }), { colour: '#d95f52' }), '#37435c'),
      '#f7f4ee',
      '#ffffff',
      '#d95f52',
    ),
};
