import { provideHttpClient } from '@angular/common/http';
import { ErrorHandler, NgModule, provideZoneChangeDetection } from '@angular/core';
import { BrowserModule } from '@angular/platform-browser';
import { TitleStrategy } from '@angular/router';
import { EasyLoginModule } from '../accounts/easy-login.module';
import { ZembriaModule } from '../home/zembria.module';
import { GameEventModule } from '../host/game-event.module';
import { InstagramModule } from '../integration/instagram.module';
import { KitModule } from '../kit/kit.module';
import { pressWork } from '../kit/press-work';
import { LandingPageModule } from '../landing/landing-page.module';
import { ModalModule } from '../media/modal.module';
import { OfficeModule } from '../office/office.module';
import { HeaderFooterModule } from '../site/header-footer.module';
import { SocialModule } from '../social/social.module';
import { TreinamentoModule } from '../training/treinamento.module';
import { SHARED_STATE } from '../kit/openers/shared-state';
import { AppDataService } from '../services/app-data.service';
import { UnheardFaults } from '../services/unheard';
import { provideFeatures } from '../host/feature';
import { AppRoutingModule } from './app-routing.module';
import { AppComponent } from './app.component';
import { NothingHereComponent } from '../site/nothing-here.component';
import * as features from './features';
import { SiteTitle } from '../site/site-title';

/** Once: builds for development read a module's decorator a second time. */
const featureProviders = provideFeatures(Object.values(features));

/**
 * Services stand once in the root injector (`providedIn: 'root'`). The order of the features is the order in which
 * their routes are tried.
 */
@NgModule({
  declarations: [AppComponent],
  imports: [
    BrowserModule,
    KitModule,
    NothingHereComponent,
    AppRoutingModule,
    GameEventModule,
    OfficeModule,
    InstagramModule,
    ZembriaModule,
    EasyLoginModule,
    HeaderFooterModule,
    SocialModule,
    ModalModule,
    LandingPageModule,
    TreinamentoModule,
  ],
  providers: [
    provideZoneChangeDetection({ eventCoalescing: true }),
    provideHttpClient(),
    pressWork,
    { provide: SHARED_STATE, useExisting: AppDataService },
    featureProviders,
    { provide: TitleStrategy, useExisting: SiteTitle },
    { provide: ErrorHandler, useClass: UnheardFaults },
  ],
  bootstrap: [AppComponent],
})
export class AppModule {}
