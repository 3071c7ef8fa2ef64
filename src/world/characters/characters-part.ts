import type { WorldPart } from '../client/part';
import { pause } from '../client/pause';
import { charactersOf } from './characters';
import { clickOn, personUnderPointer } from './clicks';
import type { CharacterContainer3D } from './container-3d';
import { prepareFighters } from './fighters';
import { streamedPerson } from './streamed-person';

const KEY_G = 71;
/** Milliseconds. A heavier figure than that comes after the room. */
const OWN_FIGURE_WITHIN = 1000;

/**
 * The people of 3D rooms. Comes after the control, so that the own figure is where the control has just put it. With
 * Alt+G whoever makes avatars saves the own one as a file.
 */
export const charactersPart: WorldPart = {
  name: 'characters',
  views: ['deep'],
  install(client) {
    client.engine.define(streamedPerson(client));
    const saveOwnModel = async () =>
      (await charactersOf(client)).containers.get(client.uid)?.character.updateFile();
    if (client.page.debugging) client.keys.define(KEY_G, () => void saveOwnModel(), true);
  },
  async enter(client, room) {
    const characters = await client.loads.track(charactersOf(client));
    const own = client.people.self?.record;
    if (own) await Promise.race([characters.crowd.fetch(own.avatarUrl), pause(OWN_FIGURE_WITHIN)]);
    // Gone on meanwhile: the figures are the next room's.
    if (client.room !== room) return undefined;
    const { people, engine, display, pose } = client;
    const rest = prepareFighters(client, room);
    for (const person of people.all) characters.meet(person);
    characters.containers.get(client.uid)?.figure.appear();
    const came = people.on('came', (person) => characters.meet(person));
    const changed = people.on('changed', ({ uid }) => characters.containers.get(uid)?.updateUser());
    const moved = people.on('moved', ({ uid }, position) =>
      characters.containers.get(uid)?.reported(position),
    );
    const said = people.on('said', ({ uid }, line) => characters.containers.get(uid)?.toggleUserText(line));
    const left = people.on('left', ({ uid }) => characters.part(uid));
    const jumped = pose.on('jumped', () => characters.containers.get(client.uid)?.jump());
    const speaking = client.talk?.on('speaking', (uid, speaks) =>
      characters.containers.get(uid)?.speak(speaks),
    );
    const unregister = client.pointer.add<CharacterContainer3D>('person', {
      find: () => personUnderPointer(client, characters.containers.values()),
      far: ({ figure }) => figure.distance,
      cursor: '',
      click: (person) => clickOn(client, person),
    });
    let seconds = 0;
    const stepped = engine.on('stepped', (delta) => characters.step((seconds = delta / 1000)));
    // The own figure comes with the room, the others after the first step.
    const { crowd, containers } = characters;
    let othersCome = false;
    const settled = client.once('settled', () => {
      othersCome = true;
      crowd.only = undefined;
    });
    const drawing = display.on('drawing', (viewport) => {
      if (viewport !== client.vp1) return;
      if (!othersCome) crowd.only = containers.get(client.uid)?.figure ?? null;
      characters.draw(seconds);
    });
    return () => {
      for (const listener of [came, changed, moved, said, left]) people.off(listener);
      pose.off(jumped);
      rest?.();
      if (speaking) client.talk?.off(speaking);
      unregister();
      engine.off(stepped);
      client.off(settled);
      crowd.only = undefined;
      display.off(drawing);
      for (const { uid } of people.all) characters.part(uid);
      // The last picture of them would stay.
      characters.draw(0);
    };
  },
};
