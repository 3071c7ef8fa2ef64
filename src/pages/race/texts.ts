/*
 * Holds the wording of the race page in Portuguese, Spanish and English, and hands it out for one
 * language at a time. The shell is asked for its language at each call of texts, not once at load,
 * and Portuguese stands in while it names none. Code that wants to follow a change of language
 * therefore has to call texts again when it writes.
 */
import { shellLanguage } from '../../bridge/world-side';
import { textsIn } from '../../model/texts/texts-in';

/**
 * An entry needs its wording under pt, es and en alike. The mark {place} in endText stays as it is
 * here, so whoever shows that text has to put the number in, and a translation must keep the mark
 * unchanged. The wording of performance ends in a space because the verdict is appended straight
 * after it. The keys good, ok and bad are also the words that judge returns in stats.ts, where
 * they are used to look up the verdict, so they can only be renamed in both places together.
 */
const table = {
  endTitle: { pt: 'Fim de Corrida!!', es: '¡¡Fin de la carrera!!', en: 'End of the race!!' },
  endText: {
    pt: 'Parabéns!!! Você finalizou na {place} colocação. Dirija até o pit stop e comemore com sua equipe.',
    es: '¡¡¡Felicidades!!! Terminaste en el puesto {place}. Conduce hasta el pit stop y celebra con tu equipo.',
    en: 'Congratulations!!! You finished in place {place}. Drive to the pit stop and celebrate with your team.',
  },
  place: { pt: 'Posição', es: 'Puesto', en: 'Place' },
  lap: { pt: 'Volta', es: 'Vuelta', en: 'Lap' },
  speed: { pt: 'Velocidade', es: 'Velocidad', en: 'Speed' },
  lastLap: { pt: 'Última volta', es: 'Última vuelta', en: 'Last lap' },
  go: { pt: 'Acelere para largar', es: 'Acelera para salir', en: 'Accelerate to start' },
  goOn: { pt: 'Acelere para continuar', es: 'Acelera para seguir', en: 'Accelerate to go on' },
  left: { pt: 'Esquerda', es: 'Izquierda', en: 'Left' },
  right: { pt: 'Direita', es: 'Derecha', en: 'Right' },
  faster: { pt: 'Acelerar', es: 'Acelerar', en: 'Accelerate' },
  slower: { pt: 'Frear', es: 'Frenar', en: 'Brake' },
  pause: { pt: 'Pausar', es: 'Pausar', en: 'Pause' },
  paused: {
    pt: 'Clique em OK para continuar',
    es: 'Haz clic en OK para continuar',
    en: 'Click OK to continue',
  },
  mute: { pt: 'Silenciar a música', es: 'Silenciar la música', en: 'Mute the music' },
  tweaks: { pt: 'Ajustes da imagem', es: 'Ajustes de la imagen', en: 'Picture settings' },
  resolution: { pt: 'Resolução', es: 'Resolución', en: 'Resolution' },
  fine: { pt: 'Máxima', es: 'Máxima', en: 'Fine' },
  high: { pt: 'Alta', es: 'Alta', en: 'High' },
  medium: { pt: 'Média', es: 'Media', en: 'Medium' },
  low: { pt: 'Baixa', es: 'Baja', en: 'Low' },
  lanes: { pt: 'Faixas', es: 'Carriles', en: 'Lanes' },
  roadWidth: { pt: 'Largura da pista', es: 'Ancho de la pista', en: 'Road width' },
  cameraHeight: { pt: 'Altura da câmera', es: 'Altura de la cámara', en: 'Camera height' },
  drawDistance: { pt: 'Alcance da vista', es: 'Alcance de la vista', en: 'Draw distance' },
  fieldOfView: { pt: 'Campo de visão', es: 'Campo de visión', en: 'Field of view' },
  fogDensity: { pt: 'Neblina', es: 'Niebla', en: 'Fog' },
  performance: {
    pt: 'O desempenho do seu canvas é ',
    es: 'El rendimiento de tu canvas es ',
    en: 'Your canvas performance is ',
  },
  good: { pt: 'bom', es: 'bueno', en: 'good' },
  ok: { pt: 'ok', es: 'ok', en: 'ok' },
  bad: { pt: 'ruim', es: 'malo', en: 'bad' },
  noRoom: {
    pt: 'A corrida não respondeu. Confira a conexão e tente de novo.',
    es: 'La carrera no respondió. Revisa la conexión e inténtalo de nuevo.',
    en: 'The race didn’t answer. Check your connection and try again.',
  },
  nowhere: {
    pt: 'Este endereço não leva a nenhuma corrida.',
    es: 'Esta dirección no lleva a ninguna carrera.',
    en: 'This address leads to no race.',
  },
  noTrack: {
    pt: 'Esta corrida ainda não tem pista: faltam as imagens da sala.',
    es: 'Esta carrera aún no tiene pista: faltan las imágenes de la sala.',
    en: 'This race has no track yet: the room’s pictures are missing.',
  },
  noPicture: {
    pt: 'Uma imagem da pista não abriu.',
    es: 'Una imagen de la pista no se abrió.',
    en: 'A picture of the track didn’t open.',
  },
  again: { pt: 'Tentar de novo', es: 'Intentar de nuevo', en: 'Try again' },
} as const;

/**
 * Taken from the table itself, so a new entry belongs to the type at once, and a key that is gone
 * or misspelt shows up when types are checked instead of on the page.
 */
export type TextKey = keyof typeof table;

/** What the page says, in the language that the shell speaks by now. */
export const texts = () => textsIn(shellLanguage() || 'pt', table);
