import { Component, inject } from '@angular/core';
import { FormControl, FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { call, CallRefused } from '../../backend/call';
import { addressOf, publicPages, subjects } from '../../model/public-pages';
import { LogoComponent } from '../kit/brand/logo.component';
import { FieldComponent } from '../kit/forms/field.component';
import { ToldDirective } from '../kit/toasts/told.directive';
import type { TextKey } from '../texts/keys';
import '../texts/site.texts';
import { TranslateModule } from '../texts/translate.module';
import { TranslationService } from '../texts/translation.service';

/** The site's footer, with a field for the newsletter. */
@Component({
  selector: 'footer-component',
  imports: [ReactiveFormsModule, LogoComponent, FieldComponent, ToldDirective, TranslateModule],
  templateUrl: './footer.component.html',
  styleUrl: '../../look/site-footer.css',
})
export class FooterComponent {
  private readonly texts = inject(TranslationService);
  protected readonly contactForm = new FormGroup({
    userEmail: new FormControl('', {
      nonNullable: true,
      validators: [Validators.required, Validators.email],
    }),
  });
  /** Key of what to say beneath the field, and whether it is good news. */
  protected fault?: TextKey;
  protected done = false;

  /** The public pages, which stand outside of the shell. */
  protected get pages(): { address: string; name: string }[] {
    const { inUse } = this.texts;
    return subjects.map((subject) => ({
      address: addressOf(subject, inUse),
      name: publicPages[subject].link[inUse],
    }));
  }

  protected async subscribe(): Promise<void> {
    this.fault = this.contactForm.valid ? undefined : 'FOOTER_EMAIL_WRONG';
    if (this.fault) return;
    const { userEmail } = this.contactForm.getRawValue();
    try {
      await call('subscribeMail', { email: userEmail });
      this.done = true;
    } catch (fault) {
      this.done = false;
      // The server knows more addresses that can't be: "ana@exemplo" passes here.
      const isWrong = fault instanceof CallRefused && fault.status === 400;
      this.fault = isWrong ? 'FOOTER_EMAIL_WRONG' : 'FOOTER_FAILED';
    }
    if (this.done) this.contactForm.reset();
  }
}
