/*
 * Describes the action that begins a conversation with a character, whose form takes two shapes
 * depending on the trigger. When people come near, it asks how the character receives them and how
 * it answers; under the other triggers it asks which existing character speaks. `comesNear` is the
 * one test behind both shapes.
 */
import { say } from '../fields/field';
import { choice, group, maybePick, maybeText, text } from '../fields/fields';
import { record } from '../record';

/**
 * The trigger for coming near is stored as 'onClose', which here has nothing to do with closing
 * something.
 */
const comesNear = (trigger: string) => trigger === 'onClose';

/**
 * Within `reasoning`, the choice of answers depends on `personality`: as long as that is empty,
 * `ia` is not asked for and its default is 'ai'. `reception` defaults to 'wait', so a character
 * greets people only if told to.
 */
export const npcTalk = record({
  caption: say('Falar com um personagem', 'Hablar con un personaje', 'Talk with a character'),
  names: ['NPC'],
  line: say(
    'Começa uma conversa com um personagem.',
    'Empieza una conversación con un personaje.',
    'Begins a conversation with a character.',
  ),
  icon: 'npc',
  menus: { onClick: 7, onClose: 6 },
  nearInDepth: true,
  fields: {
    npcId: maybePick(say('Personagem', 'Personaje', 'Character'), 'npcs', {
      older: ['nid'],
      required: true,
      // The exact opposite of the `under` of `reception` and `reasoning`. For 'onClick' this is
      // true and theirs are false; for 'onClose' it is the other way round.
      under: (trigger) => !comesNear(trigger),
      hint: say(
        'O que estes personagens dizem é escrito por quem cuida deste mundo. Para palavras suas, escolha “Mostrar um texto”.',
        'Lo que dicen estos personajes lo escribe quien cuida este mundo. Para palabras tuyas, elige «Mostrar un texto».',
        'What these characters say is written by the people who run this world. For words of your own, choose “Show a text”.',
      ),
    }),
    company: maybeText,
    /** A voice by its name, or `elevenLabs` for the one that `voiceId` names there. */
    voice: maybeText,
    voiceId: maybeText,
    reception: choice(
      say('Como recebe', 'Cómo recibe', 'How it receives people'),
      {
        wait: say('Espera que falem', 'Espera a que hablen', 'Waits to be spoken to'),
        greet: say('Cumprimenta', 'Saluda', 'Greets people'),
      },
      { missing: 'wait', under: comesNear },
    ),
    reasoning: group(
      say('Como responde', 'Cómo responde', 'How it answers'),
      {
        personality: text(say('Personalidade', 'Personalidad', 'Personality'), {
          lines: true,
          hint: say(
            'Quem é, como fala e o que sabe.',
            'Quién es, cómo habla y qué sabe.',
            'Who it is, how it talks and what it knows.',
          ),
        }),
        ia: choice(
          say('Respostas', 'Respuestas', 'Answers'),
          {
            ai: say('Conversa à vontade', 'Conversa de todo', 'Talks freely'),
            dialog: say('Só o que está escrito', 'Solo lo escrito', 'Only what is written'),
          },
          // Where nothing is written there is nothing to keep to.
          { missing: 'ai', when: ({ personality }) => !!personality },
        ),
      },
      { under: comesNear },
    ),
  },
});
