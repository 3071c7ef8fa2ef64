/*
 * Keeps a FlatPeople in step with one room: whoever is already there is met first, then events of
 * the people list, talk, engine and display are passed on to it. They share its map of containers
 * by user id, so an event about somebody without a container is dropped. The returned function
 * takes the listeners off before it destroys the containers.
 */
import { clickOn } from '../../characters/clicks';
import { prepareFighters } from '../../characters/fighters';
import { isGuest } from '../../../model/ids';
import type { FlatPart } from '../room';
import { FlatPeople } from './people';

/** The people of rooms of tiles. Comes after the control, so that the own figure is where the control has put it. */
export const showPeople: FlatPart = (client, stage, room) => {
  const everybody = new FlatPeople(client, stage);
  const { containers } = everybody;
  const { people, engine, display, talk } = client;
  const rest = prepareFighters(client, room);
  for (const person of people.all) everybody.meet(person);
  const heard = [
    people.on('came', (person) => everybody.meet(person)),
    people.on('changed', ({ uid }) => containers.get(uid)?.updateUser()),
    people.on('moved', ({ uid }, place) => containers.get(uid)?.whereabouts.reported(place, engine.time)),
    people.on('said', ({ uid }, line) => containers.get(uid)?.label.say(line, engine.time)),
    people.on('left', ({ uid }) => everybody.part(uid)),
  ];
  const speaking = talk?.on('speaking', (uid, speaks) => {
    const label = containers.get(uid)?.label;
    if (label) label.speaks = speaks;
  });
  // The result tells whether somebody was hit. The own figure never is, as underPointer leaves it
  // out.
  const click = () => {
    const person = everybody.underPointer();
    if (!person) return false;
    // Only people with an account ask others to talk.
    if (isGuest(client.uid)) client.postMessage('needLogin');
    else clickOn(client, person);
    return true;
  };
  // Kept by reference, since indexOf has to find this very function again at the end.
  client.clickers.push(click);
  client.showsSelf = () => containers.get(client.uid)?.isInPicture ?? false;
  // The engine counts in milliseconds, people in seconds: a delta of 20 becomes 0.02.
  const stepped = engine.on('stepped', (delta) => everybody.step(delta / 1000));
  const drawing = display.on('drawing', (viewport) => {
    if (viewport === stage.view) everybody.draw();
  });
  return () => {
    for (const listener of heard) people.off(listener);
    rest?.();
    client.showsSelf = undefined;
    if (speaking) talk?.off(speaking);
    client.clickers.splice(client.clickers.indexOf(click), 1);
    engine.off(stepped);
    display.off(drawing);
    for (const uid of [...containers.keys()]) everybody.part(uid);
  };
};
