import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';

/** The id in the address is for people; the host reads event and room from the query. */
export const gameEventRoutes: Routes = [
  {
    path: 'gameevent/:id',
    loadComponent: async () => (await import('./game-event.component')).GameEventComponent,
    data: { frame: 'world' },
  },
];

@NgModule({ imports: [RouterModule.forChild(gameEventRoutes)], exports: [RouterModule] })
export class GameEventRoutingModule {}
