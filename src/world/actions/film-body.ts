import { Sprite, SpriteMaterial } from 'three';
import { Entity } from '../../engine/core';
import type { Client } from '../client/client';
import type { End } from '../client/part';
import type { Person } from '../client/people';
import { Film } from '../panoramas/film';

/** In metres: no wider than a person with open arms, as tall as one, and around where the chest would be. */
const WIDTH = 1.3;
const HEIGHT = 1.75;
const CHEST = 1.2;

/** A film goes where somebody goes, in the place of their body. */
export function becomeFilm(client: Client, person: Person, address: string): End {
  const film = new Film(address);
  const screen = new Entity();
  let isOver = false;
  film.play();
  void film.playable.then(() => {
    if (isOver) return;
    const { videoWidth, videoHeight } = film.element;
    const width = Math.min(WIDTH, (HEIGHT * videoWidth) / videoHeight);
    const height = (width * videoHeight) / videoWidth;
    const material = new SpriteMaterial({ map: film.texture, toneMapped: false });
    const picture = new Sprite(material);
    picture.scale.set(width, height, 1);
    screen.model(picture);
    screen.keep(() => material.dispose());
    const { at } = client.pose;
    const middle = Math.max(CHEST, height / 2);
    screen.addBehaviour(() => {
      screen.translateTo(at.x, at.y, at.z + middle);
      if (client.view.hidesSelf || client.view.panelView) screen.hide();
      else screen.show();
    });
    person.isFilm = true;
    screen.mount(client.mainScene);
  });
  return () => {
    isOver = true;
    person.isFilm = false;
    screen.destroy();
    film.release();
  };
}
