import { Component, inject, Injector, input, type OnDestroy, type OnInit, signal } from '@angular/core';
import { ChatComponent } from '../chat/chat.component';
import { AppDataService } from '../services/app-data.service';
import { SiteLanguage } from '../site/site-language';
import { TranslateModule } from '../texts/translate.module';
import '../texts/world-screen.texts';
import { readAddress } from './core/address';
import { HostView } from './core/view';
import type { WorldHost } from './core/world-host';
import { EntryChoiceComponent } from './cover/entry-choice.component';
import { WorldCoverComponent } from './cover/world-cover.component';
import { WorldBarComponent } from './toolbar/world-bar.component';

/** The screen around one world. The host itself comes with the backend's client, while the cover already stands. */
@Component({
  selector: 'gameEvent',
  imports: [ChatComponent, EntryChoiceComponent, TranslateModule, WorldBarComponent, WorldCoverComponent],
  templateUrl: './game-event.component.html',
  styleUrl: './game-event.component.css',
  providers: [HostView],
})
export class GameEventComponent implements OnInit, OnDestroy {
  /** The room to open where the address names none. */
  readonly myRoom = input('');
  protected readonly state = inject(AppDataService);
  protected readonly view = inject(HostView);
  protected readonly world = signal<WorldHost | undefined>(undefined);
  private readonly injector = inject(Injector);
  private left = false;

  constructor() {
    inject(SiteLanguage).speak();
  }

  async ngOnInit(): Promise<void> {
    const address = readAddress(new URLSearchParams(location.search));
    address.room ||= this.myRoom();
    try {
      const { openWorld } = await import('./core/open-world');
      if (this.left) return;
      const world = await openWorld(this.injector);
      if (this.left) return;
      this.world.set(world);
      await world.start(address);
    } catch (error) {
      console.error('The world host could not be loaded.', error);
      this.view.fault.set('backend');
    }
  }

  ngOnDestroy(): void {
    this.left = true;
    this.world()?.stop();
  }
}
