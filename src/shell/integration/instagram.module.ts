import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { underConstruction } from '../site/under-construction';

const instagramRoutes: Routes = [
  { path: 'fbAuth', ...underConstruction },
  { path: 'calendar', ...underConstruction },
];

@NgModule({ imports: [RouterModule.forChild(instagramRoutes)], exports: [RouterModule] })
export class InstagramRoutingModule {}

/** Pages that talk to a social network and a calendar from the browser. */
@NgModule({ imports: [InstagramRoutingModule] })
export class InstagramModule {}
