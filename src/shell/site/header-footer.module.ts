import { NgModule } from '@angular/core';
import { FooterComponent } from './footer.component';
import { HeaderComponent } from './header.component';

/** What stands above and below the pages of the site. Only the root view uses it. */
@NgModule({ imports: [HeaderComponent, FooterComponent], exports: [HeaderComponent, FooterComponent] })
export class HeaderFooterModule {}
