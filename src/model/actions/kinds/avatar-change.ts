/*
 * Describes the action that gives whoever clicks another body. The form draws a picker and a text;
 * the silent fields only carry what the choice of an avatar wrote. Unpicking it clears those
 * together with the id, but leaves `text` and `room`. An empty id is a fault in the form, yet
 * reads as '' without failing.
 */
import { say } from '../fields/field';
import { choice, pick, silentText, sourceRoom, text } from '../fields/fields';
import { record } from '../record';

export const avatarChange = record({
  caption: say('Trocar de avatar', 'Cambiar el avatar', 'Change the avatar'),
  names: ['Trocar avatar'],
  line: say(
    'Dá outro corpo a quem clica.',
    'Da otro cuerpo a quien hace clic.',
    'Gives whoever clicks another body.',
  ),
  icon: 'avatar',
  menus: { onClick: 4 },
  fields: {
    /** The chosen model. Choosing one sets all that is stored of it. */
    id: pick(say('Avatar', 'Avatar', 'Avatar'), 'avatars', {
      required: true,
      clears: ['id', 'name', 'kind', 'url', 'model', 'photo', 'video', 'thumb'],
    }),
    text: text(say('Texto', 'Texto', 'Text')),
    kind: choice(
      undefined,
      { model: say('Modelo', 'Modelo', 'Model'), video: say('Vídeo', 'Video', 'Video') },
      { missing: '' },
    ),
    url: silentText,
    model: silentText,
    photo: silentText,
    video: silentText,
    thumb: silentText,
    name: silentText,
    room: sourceRoom,
  },
});
