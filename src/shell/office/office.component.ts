/*
 * Turns the address into the state of the back office and keeps the services that its screens
 * share. Each change of the query goes first to `Way`, which then tells the tab and what is open
 * in it, and next to `Office`, which watches the company's record. Two effects follow those
 * signals and move the scroll position. Apart from that, the user named in the address is read
 * anew if they are the one signed in. The services are provided on this component, so they begin
 * and end with it.
 */
import { NgTemplateOutlet } from '@angular/common';
import { afterRenderEffect, Component, DestroyRef, effect, ElementRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute, RouterLink } from '@angular/router';
import { documents } from '../../catalogue';
import { platform } from '../../model/platform';
import { safeUrl } from '../../model/safe-url';
import { IconComponent } from '../kit/icon/icon.component';
import type { IconName } from '../kit/icon/icons';
import { EmptyComponent } from '../kit/states/empty.component';
import { LoadingComponent } from '../kit/states/loading.component';
import { signedIn } from '../services/session/signed-in';
import { SiteLanguage } from '../services/site-language';
import type { TextKey } from '../texts/keys';
import { TranslateModule } from '../texts/translate.module';
import { Agenda } from './agenda/agenda';
import { AgendaScreenComponent } from './agenda/agenda-screen.component';
import { CompanyEvents } from './agenda/company-events';
import { EventScreenComponent } from './agenda/event-screen.component';
import { CompanyScreenComponent } from './company/company-screen.component';
import { OwnCompaniesComponent } from './company/own-companies.component';
import { Office } from './office';
import { PeopleScreenComponent } from './people/people-screen.component';
import { PresenceScreenComponent } from './presence/presence-screen.component';
import { RoomPresence } from './presence/room-presence';
import { CompanyRooms } from './rooms/company-rooms';
import { RoomScreenComponent } from './rooms/room-screen.component';
import { RoomsScreenComponent } from './rooms/rooms-screen.component';
import { CompanyWallet } from './wallet/company-wallet';
import { WalletScreenComponent } from './wallet/wallet-screen.component';
import { TABS, Way, type TabNumber } from './way';

/** A company's back office: its name, what its visitor may do there, and one screen for each task. */
@Component({
  selector: 'office-component',
  imports: [
    AgendaScreenComponent,
    CompanyScreenComponent,
    EmptyComponent,
    EventScreenComponent,
    IconComponent,
    LoadingComponent,
    NgTemplateOutlet,
    OwnCompaniesComponent,
    PeopleScreenComponent,
    PresenceScreenComponent,
    RoomScreenComponent,
    RoomsScreenComponent,
    RouterLink,
    TranslateModule,
    WalletScreenComponent,
  ],
  providers: [Agenda, CompanyEvents, CompanyRooms, CompanyWallet, Office, RoomPresence, Way],
  templateUrl: './office.component.html',
  styleUrl: './office.component.css',
})
export class OfficeComponent {
  /**
   * The same instance that the screens inside get by injection, so all of them see one company and
   * one set of changes.
   */
  protected readonly office = inject(Office);
  protected readonly way = inject(Way);
  /**
   * A template reaches only members of its class, so the imported constant and function are handed
   * on as fields.
   */
  protected readonly tabs = TABS;
  protected readonly address = safeUrl;
  protected readonly parts: readonly { tab: TabNumber; label: TextKey; icon: IconName }[] = [
    { tab: TABS.company, label: 'OFFICE_COMPANY', icon: 'building' },
    { tab: TABS.people, label: 'OFFICE_PEOPLE', icon: 'people' },
    { tab: TABS.rooms, label: 'OFFICE_ROOMS', icon: 'door' },
    { tab: TABS.presence, label: 'OFFICE_PRESENCE', icon: 'chart' },
    { tab: TABS.wallet, label: 'OFFICE_WALLET', icon: 'wallet' },
    { tab: TABS.agenda, label: 'OFFICE_AGENDA', icon: 'calendar' },
  ];
  /**
   * Follows the query, not the record: it is true for an id of the right form even when no such
   * company exists. That case is `office.state()` with `missing`.
   */
  protected hasCompany = false;

  constructor() {
    // Fetched up front, because `inject` works only during construction and the query's callback
    // also runs later.
    const presence = inject(RoomPresence);
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    // On a phone the parts stand in a row that is longer than the screen.
    afterRenderEffect(() => {
      // Reading both signals makes this run again when the tab changes and when the company
      // arrives. It waits for the render because `aria-current` has to be on the new link by then;
      // `nearest` keeps the page from moving up or down more than it must.
      if (this.way.tab() && this.office.state() === 'open')
        host.querySelector('nav [aria-current]')?.scrollIntoView({ inline: 'center', block: 'nearest' });
    });
    // What opens is read from its beginning.
    effect(() => {
      const { way } = this;
      // The calls are there only so that the effect depends on these signals; their values are not
      // used. A new tab, a newly opened item or another table each lead back to the top.
      for (const opened of [way.tab, way.open, way.table]) opened();
      // The `!` relies on an element with the id `main` in the document; without it the effect
      // throws.
      document.getElementById('main')!.scrollTop = 0;
    });
    inject(SiteLanguage).speak();
    const { state } = this.office.page;
    // The page state outlives this component, so the mark is taken back when the office is
    // destroyed.
    state.page = 'office';
    inject(DestroyRef).onDestroy(() => (state.page = ''));
    const { queryParamMap } = inject(ActivatedRoute);
    // Runs for the present query and for each later one while this component stays. `way.follow`
    // has to come before `way.open()` and `way.tab()` are read, or they would still tell of the
    // previous address.
    queryParamMap.pipe(takeUntilDestroyed()).subscribe((query) => {
      const id = query.get('id');
      this.hasCompany = isDocumentId(id);
      this.way.follow(query);
      // Cheap to repeat: `Office.open` returns at once for the company it already watches, so a
      // change of tab does not load it anew.
      if (isDocumentId(id)) this.office.open(id);
      // The largest thing that a screen here shows: it travels together with the company.
      const room = this.way.open();
      // What is open means a room only on the presence tab; elsewhere the same signal may hold
      // something else.
      if (this.way.tab() === TABS.presence && isDocumentId(room)) presence.follow(room);
      void this.recognise(query.get('uid'));
    });
  }

  /** Who opens companies. The platform's settings come after this page. */
  protected get help(): string {
    return platform.supportMail;
  }

  /** What the visitor may do here. */
  protected right(): TextKey {
    // The wider right is asked first, so somebody who has both is told that they run the platform.
    // Both are getters that judge by the user and the records of the moment.
    const { superCanEdit, canEdit } = this.office;
    return superCanEdit ? 'OFFICE_RIGHT_SUPER' : canEdit ? 'OFFICE_RIGHT_EDIT' : 'OFFICE_RIGHT_NONE';
  }

  /** The address may name the user for whom the office opens. It counts when that is who is signed in. */
  private async recognise(uid: string | null): Promise<void> {
    const { accounts, backend } = this.office.page;
    // What is kept of the user is restored before the record is remembered, so the fresh one comes
    // last.
    await accounts.restore();
    if (!uid || (await signedIn()) !== uid) return;
    const record = await backend.records.read(documents.users().at(uid));
    // Without a record, what is known of the user stays as it was.
    if (record) accounts.remember(record);
  }
}

/**
 * Refuses null, the empty string, `.`, `..` and whatever contains a slash. The anchors belong to
 * the dots alone: `...` and `a.b` pass, while `a/b` fails wherever the slash stands. As a type
 * guard it also lets callers use the id as a string.
 */
const isDocumentId = (id: string | null): id is string => Boolean(id) && !/^\.{0,2}$|\//.test(id!);
