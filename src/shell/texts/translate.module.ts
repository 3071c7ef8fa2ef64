import { NgModule } from '@angular/core';
import { CountedPipe } from './counted.pipe';
import { SafePipe } from './safe.pipe';
import { TranslatePipe } from './translate.pipe';

/** What nearly every screen's markup needs: `translate`, `counted` and `safe`. */
@NgModule({
  imports: [CountedPipe, TranslatePipe, SafePipe],
  exports: [CountedPipe, TranslatePipe, SafePipe],
})
export class TranslateModule {}
