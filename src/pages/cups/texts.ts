/*
 * Holds the words of the cup game in three languages and gives them to textsIn together with the
 * page's language. The game reads the result by key, for the labels, for the hints before each
 * click and for the verdict after a throw.
 */
import { textsIn } from '../../model/texts/texts-in';
import { language } from '../play/language';

/**
 * The keys far, short, left, right and between are the very words that missOf returns, and the
 * game looks them up by that result, so both must be renamed together. The text for seconds begins
 * with a space because it is joined straight to the number, as in "42 seconds". The four rules
 * carry their own numbers and are shown in the order turns, balls, nextOne, winner.
 */
export const texts = textsIn(language, {
  page: { pt: 'Bola no copo', es: 'Bola al vaso', en: 'Cup pong' },
  aimHeight: {
    pt: 'Toque para escolher a fileira',
    es: 'Toca para elegir la fila',
    en: 'Tap to choose the row',
  },
  aimSide: { pt: 'Agora a mira: toque de novo', es: 'Ahora apunta: toca otra vez', en: 'Now aim: tap again' },
  hit: { pt: 'Dentro!', es: '¡Adentro!', en: 'It’s in!' },
  gone: { pt: 'Esse copo já caiu', es: 'Ese vaso ya cayó', en: 'That cup is already down' },
  far: {
    pt: 'Forte demais: passou por cima',
    es: 'Muy fuerte: pasó por encima',
    en: 'Too hard: right over them',
  },
  short: { pt: 'Fraco demais: nem chegou', es: 'Muy flojo: no llegó', en: 'Too soft: it fell short' },
  left: { pt: 'Foi muito para a esquerda', es: 'Muy a la izquierda', en: 'Too far left' },
  right: { pt: 'Foi muito para a direita', es: 'Muy a la derecha', en: 'Too far right' },
  between: { pt: 'Quase! Entre os copos', es: '¡Casi! Entre los vasos', en: 'So close! Between the cups' },
  again: { pt: 'Jogar outra bola', es: 'Lanzar otra bola', en: 'Throw another ball' },
  restart: { pt: 'Começar de novo', es: 'Empezar de nuevo', en: 'Start again' },
  seconds: { pt: ' segundos', es: ' segundos', en: ' seconds' },
  instructions: { pt: 'Instruções', es: 'Instrucciones', en: 'How to play' },
  turns: {
    pt: '1- Cada jogador vai em turnos.',
    es: '1- Se juega por turnos.',
    en: '1- Players take turns.',
  },
  balls: {
    pt: '2- O jogador da vez divide tela e joga 5 bolas.',
    es: '2- Quien tiene el turno comparte su pantalla y lanza 5 bolas.',
    en: '2- Whose turn it is shares their screen and throws 5 balls.',
  },
  nextOne: {
    pt: '3- Terminando, joga o proximo jogador.',
    es: '3- Al terminar, juega la siguiente persona.',
    en: '3- Then it’s the next player’s turn.',
  },
  winner: {
    pt: '4- Vence quem derrubar mais bolas',
    es: '4- Gana quien derribe más',
    en: '4- Whoever knocks down the most wins',
  },
});
