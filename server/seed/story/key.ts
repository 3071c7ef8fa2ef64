import { quest } from '../quests';
import { rooms } from '../rooms';
import { KEY_QUEST, things } from './ids';

/** Tadeu has lost a key in the archive. It opens what he keeps his keys in. */
export const keyQuest = quest(KEY_QUEST, ({ say }) => ({
  name: say('A chave do Tadeu', 'La llave de Tadeu', 'Tadeu’s key'),
  reward: { coins: 5 },
  jobs: [
    {
      kind: 'selectItem',
      name: say('Pequena e dourada', 'Pequeña y dorada', 'Small and golden'),
      description: say(
        'Olhe em volta da mesa do arquivo e clique na chave.',
        'Mira alrededor de la mesa del archivo y haz clic en la llave.',
        'Look around the table in the archive and click on the key.',
      ),
      param: { room: rooms.archive, itens: [{ objectId: things.key }] },
      actionPt: 5,
    },
    {
      kind: 'talkTo',
      name: say('Devolva ao Tadeu', 'Devuélvesela a Tadeu', 'Take it back to Tadeu'),
      description: say(
        'Ele anda pelo arquivo, com cara de preocupado.',
        'Anda por el archivo, con cara de preocupado.',
        'He’s wandering about the archive, looking worried.',
      ),
      nid: 'tadeu',
      param: { nids: { tadeu: '' } },
      actionPt: 5,
    },
  ],
}));
