import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';

const instagramRoutes: Routes = [
  {
    path: 'fbAuth',
    title: 'SOCIAL_TITLE',
    loadComponent: async () => (await import('./instagram.component')).InstagramComponent,
    data: { frame: 'site' },
  },
  {
    path: 'calendar',
    title: 'CALENDAR_TITLE',
    loadComponent: async () => (await import('./calendar.component')).CalendarComponent,
    data: { frame: 'site' },
  },
];

@NgModule({ imports: [RouterModule.forChild(instagramRoutes)], exports: [RouterModule] })
export class InstagramRoutingModule {}

/** Pages that talk to a social network and a calendar from the browser. */
@NgModule({ imports: [InstagramRoutingModule] })
export class InstagramModule {}
