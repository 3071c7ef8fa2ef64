/*
 * Holds the words of the wheel's page in Portuguese, Spanish and English, and turns them into one
 * set of strings for the language of the page. That happens once, when the module loads, so the
 * set does not follow a language that changes later. The page takes some entries as whole messages
 * and puts a player's name after others.
 */
import { textsIn } from '../../model/texts/texts-in';
import { language } from '../play/language';

/**
 * Entries such as turnOf and remove end in a space because the page adds the name directly: turnOf
 * and Ana become "Next up: Ana". Trimming them would glue the two together. The entry lost answers
 * a failed connection, a failed spin and a failed join alike, so its wording has to fit all three.
 * The entry nobody is put into a data attribute of the list of players, so it has to be plain text
 * without markup.
 */
export const texts = textsIn(language, {
  page: { pt: 'Roleta da festa', es: 'Ruleta de la fiesta', en: 'Party roulette' },
  spin: { pt: 'Girar', es: 'Girar', en: 'Spin' },
  players: { pt: 'Na roda', es: 'En la ronda', en: 'Playing' },
  nobody: {
    pt: 'Ninguém entrou ainda. Comece você!',
    es: 'Todavía no hay nadie. ¡Empieza tú!',
    en: 'Nobody is in yet. Be the first!',
  },
  yourTurn: { pt: 'É a sua vez!', es: '¡Te toca!', en: 'It’s your turn!' },
  turnOf: { pt: 'Vez de ', es: 'Le toca a ', en: 'Next up: ' },
  turning: { pt: 'Girando …', es: 'Girando …', en: 'Spinning …' },
  remove: { pt: 'Tirar da roda: ', es: 'Sacar de la ronda: ', en: 'Remove: ' },
  join: { pt: 'Entrar na roda', es: 'Entrar en la ronda', en: 'Join in' },
  yourName: { pt: 'Como a roda chama você?', es: '¿Cómo te llaman?', en: 'What do people call you?' },
  share: { pt: 'Chamar mais gente', es: 'Invitar a más gente', en: 'Invite people' },
  copied: { pt: 'Link copiado', es: 'Enlace copiado', en: 'Link copied' },
  lost: {
    pt: 'A roleta não respondeu. Confira a conexão e tente de novo.',
    es: 'La ruleta no respondió. Revisa la conexión e inténtalo de nuevo.',
    en: 'The wheel didn’t answer. Check your connection and try again.',
  },
  notYours: { pt: 'Não é sua vez', es: 'No es tu turno', en: 'It’s not your turn' },
  waitForYours: {
    pt: 'Espere sua vez para girar a roleta.',
    es: 'Espera tu turno para girar la ruleta.',
    en: 'Wait for your turn to spin the wheel.',
  },
  left: { pt: 'Jogador Saiu', es: 'Alguien salió', en: 'A player left' },
  beginsAnew: {
    pt: 'Um jogador saiu da partida e a partida voltou para o jogador inicial.',
    es: 'Un jugador salió de la partida y el turno volvió al primero.',
    en: 'A player left the game, so the turn goes back to the first player.',
  },
  result: { pt: 'Resultado da partida', es: 'Resultado de la partida', en: 'The result' },
  bravo: { pt: 'Parabés ', es: '¡Enhorabuena, ', en: 'Congratulations ' },
  next: { pt: 'Quem gira agora é ', es: 'Ahora gira ', en: 'Next to spin is ' },
  saved: { pt: 'Seus dados estão salvos', es: 'Tus datos están guardados', en: 'Your data is saved' },
  tutorial: { pt: 'Tutorial', es: 'Tutorial', en: 'Tutorial' },
  tutorial1: {
    pt: 'Escolha uma pessoa para controlar a roleta. Essa pessoa tem que deixar sua tela em compartilhar.',
    es: 'Elijan a una persona para controlar la ruleta. Esa persona tiene que compartir su pantalla.',
    en: 'Choose one person to run the wheel. That person has to share their screen.',
  },
  tutorial2: {
    pt: 'A pessoa escolhida organiza ordem de giro da roleta e gira a roleta para cada pessoa da ordem mostrando o resultado.',
    es: 'La persona elegida organiza el orden y gira la ruleta para cada persona, mostrando el resultado.',
    en: 'The chosen person sets the order and spins the wheel for each person in turn, showing the result.',
  },
  tutorial3: {
    pt: 'Cada pessoa que tiver sido escolhida tem que fazer a ação da roleta com a câmera aberta.',
    es: 'Cada persona elegida tiene que hacer lo que diga la ruleta con la cámara encendida.',
    en: 'Each person who is picked has to do what the wheel says with their camera on.',
  },
  table: { pt: 'Tabela de resultados', es: 'Tabla de resultados', en: 'Table of results' },
});
