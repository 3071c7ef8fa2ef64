/*
 * Links a FlatPeople to one room, with the pointer handled through an entry in the client's
 * pointer registry. Steps of the engine move the bodies, and names are laid out when the room's
 * own view is drawn. Events find their container by user id and do nothing where there is none.
 * The returned function ends every subscription first and parts with the containers last, so no
 * event can reach a figure that is gone.
 */
import { clickOn } from '../../characters/clicks';
import { prepareFighters } from '../../characters/fighters';
import type { Client } from '../../client/client';
import { FlatThing } from '../items/flat-thing';
import type { FlatPart } from '../room';
import type { FlatStage } from '../stage';
import { standingUnderPointer } from '../under-pointer';
import type { CharacterContainer2D } from './container-2d';
import { FlatPeople } from './people';

/** The people of rooms of tiles. Comes after the control, so that the own figure is where the control has put it. */
export const showPeople: FlatPart = (client, stage, room) => {
  const everybody = new FlatPeople(client, stage);
  const { containers } = everybody;
  const { people, engine, display, talk } = client;
  const rest = prepareFighters(client, room);
  // Those present before the listeners exist are met here; meeting somebody twice is harmless.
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
  const unregister = client.pointer.add<CharacterContainer2D>('person', {
    // Whoever stands behind a thing isn't meant.
    find: () => (isThingInFront(client, stage) ? undefined : everybody.underPointer()),
    cursor: '',
    // Passing undefined takes the precedence away from whoever's name had it.
    hover: (person) => everybody.point(person),
    click: (person) => clickOn(client, person),
  });
  const stepped = engine.on('stepped', (delta) => everybody.step(delta / 1000));
  // Other viewports are skipped: name boxes are measured in pixels of this view.
  const drawing = display.on('drawing', (viewport) => {
    if (viewport === stage.view) everybody.draw();
  });
  return () => {
    for (const listener of heard) people.off(listener);
    rest?.();
    if (speaking) talk?.off(speaking);
    unregister();
    engine.off(stepped);
    display.off(drawing);
    for (const uid of [...containers.keys()]) everybody.part(uid);
  };
};

/**
 * Only a FlatThing that is useful blocks the people behind it; anything else found there, or
 * nothing, lets the pointer through.
 */
function isThingInFront(client: Client, stage: FlatStage): boolean {
  const found = standingUnderPointer(client, stage);
  return found instanceof FlatThing && found.isUseful;
}
