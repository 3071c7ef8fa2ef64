import { Component, inject, signal } from '@angular/core';
import { loadConfig } from '../../backend/config';
import { SiteLanguage } from '../services/site-language';
import { TranslateModule } from '../texts/translate.module';
import { TranslationService } from '../texts/translation.service';
import './integration.texts';
import { loadScript } from '../services/load-script';
import { timeNow } from '../../model/time-now';

interface CalendarEvent {
  summary?: string;
  start: { dateTime?: string; date?: string };
}

/** The calendar's browser client, as far as it is used here. */
interface CalendarClient {
  load(modules: string, ready: () => void): void;
  auth2: {
    getAuthInstance(): {
      isSignedIn: { get(): boolean; listen(heard: (signedIn: boolean) => void): void };
      signIn(): Promise<unknown>;
      signOut(): Promise<unknown>;
    };
  };
  client: {
    init(settings: object): Promise<unknown>;
    calendar: { events: { list(query: object): Promise<{ result: { items?: CalendarEvent[] } }> } };
  };
}

const SCOPE = 'https://www.googleapis.com/auth/calendar.readonly';
const DISCOVERY = 'https://www.googleapis.com/discovery/v1/apis/calendar/v3/rest';

/** Writes the next events of the user's calendar as lines of text. */
@Component({
  selector: 'calendar',
  imports: [TranslateModule],
  template: `
    <h1>{{ 'CALENDAR_TITLE' | translate }}</h1>
    <div class="row">
      <button
        id="authorize_button"
        type="button"
        class="button main"
        [disabled]="signedIn()"
        (click)="handleAuthClick()"
      >
        {{ 'CALENDAR_IN' | translate }}
      </button>
      <button
        id="signout_button"
        type="button"
        class="button"
        [disabled]="!signedIn()"
        (click)="handleSignoutClick()"
      >
        {{ 'CALENDAR_OUT' | translate }}
      </button>
    </div>
    <pre id="content" aria-live="polite">{{ content() }}</pre>
  `,
  styleUrl: './pages.css',
})
export class CalendarComponent {
  // The calendar’s own client tells of them: Angular hears nothing of that.
  protected readonly content = signal('');
  protected readonly signedIn = signal(false);
  private readonly texts = inject(TranslationService);
  private readonly opened = this.open();

  constructor() {
    inject(SiteLanguage).speak();
    this.opened.catch((error: unknown) => {
      // An `Error` itself would be written as an empty record.
      const told = error instanceof Error ? { message: error.message } : error;
      this.write(JSON.stringify(told, null, 2));
    });
  }

  protected handleAuthClick(): void {
    this.whenOpen(({ auth2 }) => auth2.getAuthInstance().signIn());
  }

  protected handleSignoutClick(): void {
    this.whenOpen(({ auth2 }) => auth2.getAuthInstance().signOut());
  }

  /** Whoever presses a button while the client is on its way has pressed it all the same. */
  private whenOpen(then: (api: CalendarClient) => Promise<unknown>): void {
    this.opened
      .then(() => then(this.api!))
      .catch((error: unknown) => console.warn('The calendar’s client did not do it.', error));
  }

  private get api(): CalendarClient | undefined {
    return (window as Window & { gapi?: CalendarClient }).gapi;
  }

  private async open(): Promise<void> {
    const { calendar, main } = await loadConfig();
    if (!calendar) throw { message: 'No calendar is set up here.' };
    await loadScript(calendar.script);
    await new Promise<void>((ready) => this.api!.load('client:auth2', ready));
    await this.api!.client.init({ ...main, discoveryDocs: [DISCOVERY], scope: SCOPE });
    const { isSignedIn } = this.api!.auth2.getAuthInstance();
    isSignedIn.listen((signedIn) => this.follow(signedIn));
    this.follow(isSignedIn.get());
  }

  private follow(signedIn: boolean): void {
    this.signedIn.set(signedIn);
    this.content.set('');
    if (signedIn) this.listEvents().catch((error: unknown) => console.warn(error));
  }

  private async listEvents(): Promise<void> {
    const { result } = await this.api!.client.calendar.events.list({
      calendarId: 'primary',
      timeMin: new Date(timeNow()).toISOString(),
      showDeleted: false,
      singleEvents: true,
      maxResults: 10,
      orderBy: 'startTime',
    });
    this.write(this.texts.instant('CALENDAR_NEXT'));
    const { items = [] } = result;
    for (const { summary, start } of items) this.write(`${summary} (${start.dateTime ?? start.date})`);
    if (!items.length) this.write(this.texts.instant('CALENDAR_NONE'));
  }

  private write(line: string): void {
    this.content.update((lines) => `${lines}${line}\n`);
  }
}
