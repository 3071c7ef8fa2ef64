import { Component } from '@angular/core';
import { FormControl, FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { call } from '../../backend/call';
import { LogoComponent } from '../kit/brand/logo.component';
import { FieldComponent } from '../kit/forms/field.component';
import '../texts/site.texts';
import { TranslateModule } from '../texts/translate.module';

/** The site's footer, with a field for the newsletter. */
@Component({
  selector: 'footer-component',
  imports: [ReactiveFormsModule, LogoComponent, FieldComponent, TranslateModule],
  templateUrl: './footer.component.html',
  styleUrl: './footer.component.css',
})
export class FooterComponent {
  protected readonly contactForm = new FormGroup({
    userEmail: new FormControl('', {
      nonNullable: true,
      validators: [Validators.required, Validators.email],
    }),
  });
  /** Key of what to say beneath the field, and whether it is good news. */
  protected fault?: string;
  protected done = false;

  protected async subscribe(): Promise<void> {
    this.fault = this.contactForm.valid ? undefined : 'FOOTER_EMAIL_WRONG';
    if (this.fault) return;
    const { userEmail } = this.contactForm.getRawValue();
    this.done = await call('subscribeMail', { email: userEmail }).then(
      () => true,
      () => false,
    );
    if (!this.done) this.fault = 'FOOTER_FAILED';
    else this.contactForm.reset();
  }
}
