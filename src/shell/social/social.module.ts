import { NgModule } from '@angular/core';

/** The feed of places, its profiles, and the making of a place. Its screens load with the route. */
@NgModule()
export class SocialModule {}
