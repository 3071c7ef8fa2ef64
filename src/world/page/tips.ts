import { fileAddress } from '../../catalogue';
import { languageOf } from '../../model/user';
import type { WorldPart } from '../client/part';

const TIPS = [
  {
    pt: 'Ande pelos ambientes clicando com o mouse no chão. Você também pode usar os botões direcionais do teclado',
    en: 'Click on the floor to walk around. The arrow keys work too.',
    es: 'Haz clic en el suelo para caminar. También puedes usar las flechas del teclado.',
  },
  {
    pt: 'Os botões +/-, o scroll do mouse ou usando os dois dedos na tela do celular permitem dar zoomin/zoomout na tela.',
    en: 'Zoom with the + and - keys, the mouse wheel, or two fingers on a phone.',
    es: 'Acerca o aleja la vista con las teclas + y -, la rueda del ratón o dos dedos en el celular.',
  },
  {
    pt: 'Alguns objetos requerem chaves para interação. As chaves permitem que você tranque objetos para que apenas outras pessoas com a mesma chave possam usar. É um sistema de segurança.',
    en: 'Some things need a key. With it you can lock them, so that only people with the same key can use them.',
    es: 'Algunos objetos necesitan una llave. Con ella puedes cerrarlos para que solo los usen quienes tengan la misma.',
  },
] as const;
const PICTURES = 5;

const oneOf = (count: number) => Math.floor(Math.random() * count);

/** A picture and a tip to pass the time with. */
export const tipsPart: WorldPart = {
  name: 'tips',
  install({ page: { config, lg } }) {
    const picture = new Image();
    picture.id = 'loadingLogo';
    picture.alt = '';
    picture.src = fileAddress(config, `gameImages/backgrounds/loading${oneOf(PICTURES) + 1}.png`);
    const text = document.createElement('p');
    text.id = 'loadingTextTutorial';
    text.textContent = TIPS[oneOf(TIPS.length)]![languageOf(lg)];
    document.getElementById('loader-overlay')?.prepend(picture, text);
  },
};
