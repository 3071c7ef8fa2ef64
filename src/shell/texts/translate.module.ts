import { NgModule } from '@angular/core';
import { SafePipe } from './safe.pipe';
import { TranslatePipe } from './translate.pipe';

/** What nearly every screen's markup needs: `translate` and `safe`. */
@NgModule({ imports: [TranslatePipe, SafePipe], exports: [TranslatePipe, SafePipe] })
export class TranslateModule {}
