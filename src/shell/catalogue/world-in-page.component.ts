/*
 * Sets a world into an ordinary page and lets the reader change its room. One signal holds the
 * room's id: it is the input of the screen, the buttons set it, and the button of the current room
 * is disabled by comparing with it. The bar is there only while the screen's seen() gives a host
 * to pass on.
 */
import { Component, signal } from '@angular/core';
import { WorldScreenComponent } from '../host/screen/world-screen.component';
import { WorldBarComponent } from '../host/toolbar/world-bar.component';
import { DEFAULT_ROOM } from '../../model/platform';

/** A world as a part of a page, for those who build one: `/kit/world`. */
@Component({
  selector: 'world-in-page',
  imports: [WorldBarComponent, WorldScreenComponent],
  template: `
    <h1>Um mundo na página</h1>
    <p>
      A página dá a sala e o tamanho. O que fica sobre o mundo se mede por ele, e a página guarda seu título,
      suas teclas e seu endereço.
    </p>
    <div class="world">
      <world-screen #screen [room]="room()">
        @if (screen.seen(); as host) {
          <world-bar [host]="host" />
        }
      </world-screen>
    </div>
    <p>
      @for (other of rooms; track other.id) {
        <button type="button" class="button" [disabled]="other.id === room()" (click)="room.set(other.id)">
          {{ other.name }}
        </button>
      }
    </p>
    <label>Escreva aqui: ninguém anda por isso. <input /></label>
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--gap-4);
      width: min(60rem, 100% - 2 * var(--gap-4));
      margin: 0 auto;
      padding: var(--gap-5) 0 var(--gap-7);
    }

    .world {
      height: 290px;
    }
  `,
})
export class WorldInPageComponent {
  /**
   * The ids go into the signal below and also track the buttons, so they must differ; the names
   * are mere labels.
   */
  protected readonly rooms = [
    { id: DEFAULT_ROOM, name: 'Praça' },
    { id: '1644803653160', name: 'Feito à mão' },
  ];
  /**
   * Starts with the first entry's id, so that button is disabled at the beginning.
   */
  protected readonly room = signal(DEFAULT_ROOM);
}
