import { Component, ElementRef, inject, input, signal } from '@angular/core';
import { IconComponent } from '../../kit/icon/icon.component';
import { panelOnTop, panelOpenings } from '../../kit/panel/beside';
import { TranslateModule } from '../../texts/translate.module';
import { isFullScreen, toggleFullScreen } from '../../services/device';
import type { Host } from '../core/host';
import { FEATURES, type Tool } from '../feature';
import { GAME_FRAME } from '../core/world-port';
import { help } from '../requests/help';
import { copyLink, leave } from './actions';
import { overBar } from './over-bar';
import { PeoplePanelComponent } from './people-panel.component';

/** What a visitor does beside walking: talk, react, see who is here, invite, look closer, leave. */
@Component({
  selector: 'world-bar',
  imports: [IconComponent, PeoplePanelComponent, TranslateModule],
  templateUrl: './world-bar.component.html',
  styleUrl: './world-bar.component.css',
  host: {
    '(pointerdown)': 'press()',
    '(click)': 'backToWorld($event)',
    '(document:fullscreenchange)': 'fullScreen.set(isFullScreen())',
    // A click into the world's frame is heard nowhere else.
    '(window:blur)': 'closePanels()',
  },
})
export class WorldBarComponent {
  readonly host = input.required<Host>();
  /** How one invites others to this screen, and how one leaves it. */
  readonly invites = input<(host: Host) => unknown>(copyLink);
  readonly leaves = input<(host: Host) => unknown>(leave);
  protected readonly isFullScreen = isFullScreen;
  protected readonly toggleFullScreen = toggleFullScreen;
  protected readonly fullScreen = signal(isFullScreen());
  protected readonly panning = signal(false);
  private readonly allTools = inject(FEATURES).flatMap(({ tool = [] }) => tool);
  private emojisShow = false;
  /** Of panels beside the world, when the bar was last pressed. */
  private openings = 0;
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  /** Whoever the user can meet here. */
  protected others(): number {
    const { state, view } = this.host();
    return view.people().filter(({ uid }) => uid !== state.instagramUser?.uid).length;
  }

  /** What features offer here, but for what this room hides or no screen can show. */
  protected tools(far: boolean): Tool[] {
    const host = this.host();
    return this.allTools.filter(
      ({ anywhere, hiddenBy, isFar = false, opens, offeredTo }) =>
        isFar === far &&
        (anywhere || !host.view.withoutWorld) &&
        !(hiddenBy && host.view.menu()[hiddenBy]) &&
        (!opens || host.open.knows(opens)) &&
        (offeredTo?.(host) ?? true),
    );
  }

  protected overBar({ target }: Event): void {
    overBar(target as HTMLElement);
  }

  protected use(tool: Tool): void {
    const host = this.host();
    // The button that has opened a panel also puts it away.
    if (tool.opens && panelOnTop() === tool.opens) host.open.close(tool.opens);
    else tool.use(host);
  }

  protected zoom(inwards: boolean): void {
    // The kinds are named from the things' side.
    this.host().world.send(inwards ? 'zoomout' : 'zoomin');
  }

  /** Looks around freely, or follows the figure again. */
  protected pan(): void {
    this.panning.update((panning) => !panning);
    this.host().world.send('panCamera');
  }

  /** The browser shuts the panel before the click arrives, which must not open it anew. */
  protected rememberEmojis(): void {
    this.emojisShow = document.querySelector('#emojisModal:popover-open') !== null;
  }

  protected openEmojis(): void {
    if (!this.emojisShow) void this.host().open.open('emojisModal');
    this.emojisShow = false;
  }

  protected invite(): void {
    void this.invites()(this.host());
  }

  protected help(): void {
    void help(this.host());
  }

  protected leave(): void {
    void this.leaves()(this.host());
  }

  protected closePanels(): void {
    for (const panel of this.element.querySelectorAll<HTMLElement>(':popover-open')) panel.hidePopover();
  }

  protected press(): void {
    this.openings = panelOpenings();
  }

  /** After a click, though not after a key, the user walks on with the keyboard, unless a panel has opened. */
  protected backToWorld({ detail }: MouseEvent): void {
    // The browser opens a panel only after the click has been heard.
    setTimeout(() => {
      const isOpened = panelOpenings() !== this.openings;
      if (detail === 0 || isOpened || document.querySelector(':popover-open:not(kit-toasts), dialog[open]'))
        return;
      document.getElementById(GAME_FRAME)?.focus();
    });
  }
}
