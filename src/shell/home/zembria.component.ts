/*
 * Holds the fixed content of the start page and prepares the document for it. The lists of places
 * and things are constants for the template, and the constructor sets the language and lets the
 * main element scroll before the template is drawn.
 */
import { Component, inject } from '@angular/core';
import { RouterLink } from '@angular/router';
import { DEFAULT_ROOM, DEFAULT_WORLD } from '../../model/platform';
import { IconComponent } from '../kit/icon/icon.component';
import { SiteLanguage } from '../services/site-language';
import '../texts/home.texts';
import { TranslateModule } from '../texts/translate.module';
import { DoorComponent } from './door.component';

/** The front door: what this is, what it looks like, and the way in. */
@Component({
  selector: 'zembria',
  imports: [RouterLink, IconComponent, DoorComponent, TranslateModule],
  templateUrl: './zembria.component.html',
  styleUrl: './zembria.component.css',
})
export class ZembriaComponent {
  protected readonly world = DEFAULT_WORLD;
  protected readonly plaza = DEFAULT_ROOM;
  /**
   * The first place is the default room, the same one that `plaza` names. `as const` keeps each id
   * as a literal type.
   */
  protected readonly places = [
    { id: 'plaza', room: DEFAULT_ROOM, colour: '#1f6f6b' },
    { id: 'lounge', room: '1644803653159', colour: '#8f2f23' },
    { id: 'workshop', room: '1644803653160', colour: '#2c4aa0' },
  ] as const;
  protected readonly things = [
    'coffee',
    'guitar',
    'seeds',
    'hammer',
    'hat',
    'camera',
    'tomato',
    'key',
    'books',
    'lamp',
    'ball',
    'cake',
  ];

  constructor() {
    inject(SiteLanguage).speak();
    // `main` has to be in the document already, since this component's own template is not
    // rendered yet when the constructor runs.
    document.getElementById('main')!.style.overflow = 'auto';
  }
}
