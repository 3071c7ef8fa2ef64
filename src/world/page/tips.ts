/*
 * Fills the loading cover with a random picture and a random tip in the user's language. Both are
 * drawn once, when the part is installed, and nothing here changes them afterwards, so later rooms
 * show the same pair. The picture's address is built from the page's `config`, and the tip's
 * language follows from its `lg`.
 */
import { fileAddress } from '../../catalogue';
import { languageOf } from '../../model/user';
import type { WorldPart } from '../client/part';

/**
 * The keys must be the codes that `languageOf` returns, because its result picks the text. A
 * further language therefore needs a text in every entry.
 */
const TIPS = [
  {
    pt: 'Ande pelos ambientes clicando com o mouse no chão. Você também pode usar os botões direcionais do teclado',
    en: 'Click on the floor to walk around. The arrow keys work too.',
    es: 'Haz clic en el suelo para caminar. También puedes usar las flechas del teclado.',
  },
  {
    pt: "Alguns objetos brilham ao passar o mouse por cima ou ao chegar próximo. Clicando neles ou apertanto o botão 'U' você pode interagir",
    en: 'Some things glow when you point at them or come near. Click them, or press U, to use them.',
    es: 'Algunos objetos brillan cuando los señalas o te acercas. Haz clic en ellos o pulsa la tecla U para usarlos.',
  },
  {
    pt: "O ícone de câmera ou apertando o botão 'C' abrem sua videoconferência. Sua câmera é desligada após você fechar a videoconferência.",
    en: 'The camera button or the C key opens your video call. Your camera goes off when you close it.',
    es: 'El botón de la cámara o la tecla C abren tu videollamada. Tu cámara se apaga cuando la cierras.',
  },
  {
    pt: "O ícone da mochila ou botão 'M' abrem sua mochila. Você pode usar objetos da mochila clicando neles ou descartá-los para o chão.",
    en: 'The backpack button or the M key opens your bag. Click a thing in it to use it, or drop it on the floor.',
    es: 'El botón de la mochila o la tecla M abren tu mochila. Haz clic en un objeto para usarlo, o déjalo en el suelo.',
  },
  {
    pt: 'O seu audio é ligado quando você entra na plataforma. Você apenas é ouvido por avatares próximos ao seu avatar. Os avatares que te ouvem tem um ícone amarelo na cabeça',
    en: 'Your microphone goes on when you enter. Only people near you hear you: they have a yellow sign over their heads.',
    es: 'Tu micrófono se enciende al entrar. Solo te oyen las personas cercanas: tienen un icono amarillo sobre la cabeza.',
  },
  {
    pt: 'Os botões +/-, o scroll do mouse ou usando os dois dedos na tela do celular permitem dar zoomin/zoomout na tela.',
    en: 'Zoom with the + and - keys, the mouse wheel, or two fingers on a phone.',
    es: 'Acerca o aleja la vista con las teclas + y -, la rueda del ratón o dos dedos en el celular.',
  },
  {
    pt: "Diversos ambientes tem portas. As portas permitem passear entre ambientes. Tente clicar nelas e interagir próximo a elas (botão: 'U') para mudar de ambientes.",
    en: 'Many rooms have doors that lead to other rooms. Click one, or press U near it, to go through.',
    es: 'Muchas salas tienen puertas que llevan a otras. Haz clic en una, o pulsa U cerca de ella, para pasar.',
  },
  {
    pt: 'Alguns objetos requerem chaves para interação. As chaves permitem que você tranque objetos para que apenas outras pessoas com a mesma chave possam usar. É um sistema de segurança.',
    en: 'Some things need a key. With it you can lock them, so that only people with the same key can use them.',
    es: 'Algunos objetos necesitan una llave. Con ella puedes cerrarlos para que solo los usen quienes tengan la misma.',
  },
] as const;
/**
 * Files are numbered from 1 without gaps, so `loading1.png` to `loading5.png` must exist. Raise
 * this number only together with a new file.
 */
const PICTURES = 5;

/**
 * Gives a whole number from 0 to `count` - 1, since `Math.random()` stays below 1: with a count of
 * 5, a draw of 0.5 makes 2.5 and so 2.
 */
const oneOf = (count: number) => Math.floor(Math.random() * count);

/** A picture and a tip to pass the time with. */
export const tipsPart: WorldPart = {
  name: 'tips',
  install({ page: { config, lg } }) {
    const picture = new Image();
    picture.id = 'loadingLogo';
    // An empty text marks the picture as decoration, which screen readers pass over.
    picture.alt = '';
    // The draw starts at 0 and the file names at 1, so a 2 loads `loading3.png`.
    picture.src = fileAddress(config, `gameImages/backgrounds/loading${oneOf(PICTURES) + 1}.png`);
    const text = document.createElement('p');
    text.id = 'loadingTextTutorial';
    text.textContent = TIPS[oneOf(TIPS.length)]![languageOf(lg)];
    // Both go in front of what the cover already holds, the picture first. On a page without the
    // cover nothing is shown and nothing fails.
    document.getElementById('loader-overlay')?.prepend(picture, text);
  },
};
