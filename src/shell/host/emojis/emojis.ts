/*
 * Turns one table of emoji names in three languages into the list of ids and text keys, and into
 * the dictionary entries behind those keys. Both are made when the module is first imported.
 */
import { addTexts } from '../../texts/dictionary';

/**
 * The id also names the picture, so 23 shows `23.png`. Ids are not positions: 22 is not in use, so
 * the row at index 22 has the id 23.
 */
const NAMES: [id: number, pt: string, es: string, en: string][] = [
  [0, 'Nada de especial', 'Nada especial', 'Nothing special'],
  [1, 'Alegria', 'Alegría', 'Happy'],
  [2, 'Rindo muito', 'Muerto de risa', 'Laughing'],
  [3, 'Adorei', 'Me encanta', 'Love it'],
  [4, 'Legal', 'Genial', 'Cool'],
  [5, 'Pensando', 'Pensando', 'Thinking'],
  [6, 'Surpresa', 'Sorpresa', 'Surprised'],
  [7, 'Triste', 'Triste', 'Sad'],
  [8, 'Com raiva', 'Con rabia', 'Angry'],
  [9, 'Gostei', 'Me gusta', 'Thumbs up'],
  [10, 'Não gostei', 'No me gusta', 'Thumbs down'],
  [11, 'Palmas', 'Aplausos', 'Clapping'],
  [12, 'Viva!', '¡Viva!', 'Hooray'],
  [13, 'Oi', 'Hola', 'Hello'],
  [14, 'Obrigado', 'Gracias', 'Thank you'],
  [15, 'Ausente', 'Ausente', 'Away'],
  [16, 'Coração', 'Corazón', 'Heart'],
  [17, 'Festa', 'Fiesta', 'Party'],
  [18, 'Arrasou', 'Increíble', 'Fire'],
  [19, 'Ideia', 'Idea', 'Idea'],
  [20, 'Pergunta', 'Pregunta', 'Question'],
  [21, 'Sem som', 'En silencio', 'Muted'],
  [23, 'Levantar a mão', 'Levantar la mano', 'Raise hand'],
  [24, 'Café', 'Café', 'Coffee'],
  [25, 'Comer', 'Comer', 'Food'],
  [26, 'Música', 'Música', 'Music'],
  [27, 'Dançar', 'Bailar', 'Dancing'],
  [28, 'Ganhou', 'Ganador', 'Winner'],
  [29, 'Estrela', 'Estrella', 'Star'],
  [30, 'Vamos', 'Vamos', 'Let’s go'],
  [31, 'Foto', 'Foto', 'Photo'],
  [32, 'Brilhante', 'Brillante', 'Brilliant'],
];

/**
 * The key built here must match the one registered below, or a label finds no text.
 */
export const EMOJIS = NAMES.map(([id]) => ({ id, name: `EMOJI_${id}` as const }));
addTexts(Object.fromEntries(NAMES.map(([id, pt, es, en]) => [`EMOJI_${id}`, { pt, es, en }])));
