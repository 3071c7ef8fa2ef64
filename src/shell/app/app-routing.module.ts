/*
 * Holds the root table of addresses and hands it to the router. A screen's code is fetched when
 * its route is first opened, which keeps it out of the first download. Routes with `backendReady`
 * wait until the page is connected, and the others open without that wait. The router takes the
 * first route that fits, from top to bottom. After a navigation `AppComponent` reads `data.frame`
 * from the deepest active route to decide what it draws around the screen.
 */
import { NgModule } from '@angular/core';
import { type Route, RouterModule, type Routes } from '@angular/router';
import { backendReady } from './backend-ready';

/** The event in its address is for people; the query says which it is. */
const map: Omit<Route, 'path'> = {
  title: 'MAP',
  // The table spreads this into two separate route objects. By the router's default a step from
  // `map` to `map/7` therefore builds the screen anew, while one from `map/7` to `map/8` keeps it
  // and changes only the parameter.
  loadComponent: async () => (await import('../conference/map/map-event.component')).MapEventComponent,
  canActivate: [backendReady],
  data: { frame: 'world' },
};

/**
 * The root table; two features add their own after it. `data.frame` says what stands around a screen: the site's
 * header and footer (`site`), nothing (`plain`), or a world behind it (`world`).
 */
export const routes: Routes = [
  {
    path: '',
    pathMatch: 'full',
    // An empty path is a prefix of every address, so `full` limits this route to the address with
    // nothing in it.
    loadComponent: async () => (await import('../home/zembria.component')).ZembriaComponent,
    data: { frame: 'site' },
  },
  {
    path: 'game',
    loadComponent: async () => (await import('../host/game-event.component')).GameEventComponent,
    data: { frame: 'world' },
  },
  {
    path: 'meeting/:id',
    // `nextStep` writes the event into the path and the room into the query: `/meeting/5?room=9`
    // gives the `id` 5.
    loadComponent: async () =>
      (await import('../conference/meeting/meeting-event.component')).MeetingEventComponent,
    data: { frame: 'world' },
  },
  { path: 'map', ...map },
  { path: 'map/:id', ...map },
  {
    path: 'avatar',
    title: 'AVATAR_PAGE',
    loadComponent: async () => (await import('../avatar/avatar-page.component')).AvatarPageComponent,
    canActivate: [backendReady],
    data: { frame: 'plain' },
  },
  {
    path: 'npc',
    title: 'NPC_PAGE',
    loadComponent: async () => (await import('../npc-talk/npc-page.component')).NPCPageComponent,
    canActivate: [backendReady],
    data: { frame: 'plain' },
  },
  {
    path: 'draw',
    title: 'DRAW_PAGE',
    loadComponent: async () => (await import('../crafting/draw/draw-page.component')).DrawPageComponent,
    canActivate: [backendReady],
    data: { frame: 'plain' },
  },
  {
    path: 'media',
    title: 'NPC_PAGE',
    loadComponent: async () => (await import('../npc-talk/media-page.component')).MediaPageComponent,
    canActivate: [backendReady],
    data: { frame: 'plain' },
  },
  {
    path: 'shop',
    title: 'SHOP_PAGE',
    loadComponent: async () => (await import('../npc-talk/shop-page.component')).ShopPageComponent,
    canActivate: [backendReady],
    data: { frame: 'site' },
  },
  {
    path: 'userprofile',
    title: 'PROFILE',
    loadComponent: async () => (await import('../profile/profile-page.component')).ProfilePageComponent,
    canActivate: [backendReady],
    data: { frame: 'site' },
  },
  {
    path: 'social',
    title: 'FEED_PAGE',
    // `nextStep` keeps a user on this address after a login, as it does on `userprofile`, so both
    // screens must cope with an account that changes under them.
    loadComponent: async () => (await import('../social/social.component')).SocialComponent,
    canActivate: [backendReady],
    data: { frame: 'site' },
  },
  {
    path: 'welcome',
    title: 'WELCOME_PAGE',
    // The component reads `page.backend` while it is being constructed, so the guard has to finish
    // first. Room and event come from the query, not from the path.
    loadComponent: async () =>
      (await import('../accounts/welcome/check-video.component')).CheckVideoComponent,
    canActivate: [backendReady],
    data: { frame: 'site' },
  },
  {
    path: 'login/:id',
    title: 'LOGIN',
    // Without `data.frame` this counts as `plain` in `frameOf`, so neither header nor footer is
    // drawn. The same holds for `register/:id`.
    loadComponent: async () =>
      (await import('../accounts/company/company-login.component')).CompanyLoginComponent,
    canActivate: [backendReady],
  },
  {
    path: 'register/:id',
    title: 'REGISTER',
    loadComponent: async () =>
      (await import('../accounts/company/company-register.component')).CompanyRegisterComponent,
    canActivate: [backendReady],
  },
  {
    path: 'kit',
    loadComponent: async () => (await import('../catalogue/catalogue.component')).CatalogueComponent,
    data: { frame: 'site' },
  },
  {
    path: 'kit/world',
    // The shorter `kit` above doesn't swallow this address: a route without children can't take
    // the segment left over, so the router goes on to the next. The `treinamento` routes rely on
    // the same rule.
    loadComponent: async () => (await import('../catalogue/world-in-page.component')).WorldInPageComponent,
    data: { frame: 'site' },
  },
  {
    path: 'landing',
    // The children have no component of their own. They make `/landing/treinamento/3` a valid
    // address, and the landing page stays standing while the section changes.
    loadComponent: async () => (await import('../landing/landing-page.component')).LandingPageComponent,
    data: { frame: 'site' },
    // A section's films lie over the site.
    children: [
      { path: '', pathMatch: 'full', children: [] },
      { path: 'treinamento/:section', children: [] },
    ],
  },
  {
    path: 'treinamento',
    loadComponent: async () => (await import('../training/treinamento.component')).TreinamentoComponent,
    data: { frame: 'site' },
  },
  {
    path: 'treinamento/painel-aluno',
    loadComponent: async () => (await import('../training/painel-aluno.component')).PainelAlunoComponent,
    data: { frame: 'site' },
  },
  {
    path: 'treinamento/meus-cursos',
    loadComponent: async () => (await import('../training/meus-cursos.component')).MeusCursosComponent,
    data: { frame: 'site' },
  },
  {
    path: 'treinamento/duvidas',
    loadComponent: async () => (await import('../training/duvidas.component')).DuvidasComponent,
    data: { frame: 'site' },
  },
  {
    path: 'treinamento/depoimentos',
    loadComponent: async () => (await import('../training/depoimentos.component')).DepoimentosComponent,
    data: { frame: 'site' },
  },
  {
    path: 'treinamento/meus-certificados',
    loadComponent: async () =>
      (await import('../training/meus-certificados.component')).MeusCertificadosComponent,
    data: { frame: 'site' },
  },
  {
    path: 'treinamento/painel-financeiro',
    // The only one of the `treinamento` routes that waits for the connection.
    loadComponent: async () =>
      (await import('../training/painel-financeiro.component')).PainelFinanceiroComponent,
    canActivate: [backendReady],
    data: { frame: 'site' },
  },
  {
    path: 'eventdashboard/:id',
    // `id` is the open event and the query's `evt` the one on the dashboard, as in
    // `/eventdashboard/5?evt=8`. A login begun in the speaker room leads here too.
    loadComponent: async () =>
      (await import('../conference/dashboard/event-dashboard.component')).EventDashboardComponent,
    canActivate: [backendReady],
    data: { frame: 'world' },
  },
  {
    path: 'speakerroom/:id',
    loadComponent: async () =>
      (await import('../conference/speaker/speaker-room.component')).SpeakerRoomComponent,
    canActivate: [backendReady],
    data: { frame: 'world' },
  },
  {
    path: 'office',
    title: 'OFFICE',
    loadComponent: async () => (await import('../office/office.component')).OfficeComponent,
    canActivate: [backendReady],
    data: { frame: 'site' },
  },
];

// An address without a screen is no fault of the program: the root view says that nothing is there.
const options = { resolveNavigationPromiseOnError: true };

/**
 * `forRoot` also provides the router itself, so it belongs in the root module only. With the
 * option a failed navigation resolves to false instead of rejecting. The `NavigationError` event
 * still comes, and `AppComponent` acts on it.
 */
@NgModule({ imports: [RouterModule.forRoot(routes, options)], exports: [RouterModule] })
export class AppRoutingModule {}
