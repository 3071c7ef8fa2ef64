import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { backendReady } from './backend-ready';
import { underConstruction } from '../site/under-construction';

/**
 * The root table; two features add their own after it. `data.frame` says what stands around a screen: the site's
 * header and footer (`site`), nothing (`plain`), or a world behind it (`world`).
 */
export const routes: Routes = [
  {
    path: '',
    pathMatch: 'full',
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
    loadComponent: async () => (await import('../meeting/meeting-event.component')).MeetingEventComponent,
    data: { frame: 'world' },
  },
  { path: 'map', ...underConstruction },
  { path: 'map/:id', ...underConstruction },
  {
    path: 'avatar',
    title: 'AVATAR_PAGE',
    loadComponent: async () => (await import('../avatar/avatar-page.component')).AvatarPageComponent,
    canActivate: [backendReady],
    data: { frame: 'plain' },
  },
  {
    path: 'npc',
    loadComponent: async () => (await import('../npc-talk/npc-page.component')).NPCPageComponent,
    canActivate: [backendReady],
    data: { frame: 'plain' },
  },
  {
    path: 'draw',
    loadComponent: async () => (await import('../crafting/draw/draw-page.component')).DrawPageComponent,
    canActivate: [backendReady],
    data: { frame: 'plain' },
  },
  { path: 'media', ...underConstruction },
  { path: 'shop', ...underConstruction },
  { path: 'social', ...underConstruction },
  {
    path: 'welcome',
    title: 'WELCOME_PAGE',
    loadComponent: async () =>
      (await import('../accounts/welcome/check-video.component')).CheckVideoComponent,
    canActivate: [backendReady],
    data: { frame: 'site' },
  },
  {
    path: 'login/:id',
    title: 'LOGIN',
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
    loadComponent: async () => (await import('../catalogue/world-in-page.component')).WorldInPageComponent,
    data: { frame: 'site' },
  },
  { path: 'landing', ...underConstruction },
  { path: 'treinamento', ...underConstruction },
  { path: 'treinamento/painel-aluno', ...underConstruction },
  { path: 'treinamento/meus-cursos', ...underConstruction },
  { path: 'treinamento/duvidas', ...underConstruction },
  { path: 'treinamento/depoimentos', ...underConstruction },
  { path: 'treinamento/meus-certificados', ...underConstruction },
  { path: 'treinamento/painel-financeiro', ...underConstruction },
  { path: 'eventdashboard/:id', ...underConstruction },
  { path: 'speakerroom/:id', ...underConstruction },
  { path: 'office', ...underConstruction },
];

// An address without a screen is no fault of the program: the root view says that nothing is there.
const options = { resolveNavigationPromiseOnError: true };

@NgModule({ imports: [RouterModule.forRoot(routes, options)], exports: [RouterModule] })
export class AppRoutingModule {}
