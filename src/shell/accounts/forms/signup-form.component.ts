import { booleanAttribute, Component, inject, input, model, output } from '@angular/core';
import { FormsModule } from '@angular/forms';
import type { Language, UserRecord } from '../../../model/user';
import { FieldComponent } from '../../kit/forms/field.component';
import { PasswordComponent } from '../../kit/forms/password.component';
import { TranslationService } from '../../texts/translation.service';
import { SiteLanguage } from '../../services/site-language';
import '../../texts/accounts.texts';
import type { TextKey } from '../../texts/keys';
import { TranslateModule } from '../../texts/translate.module';
import { faultOf, faultTexts } from '../../services/session/account-fault';
import { AccountForm } from './account-form';
import { ConsentComponent } from './consent.component';
import { signUpFaults } from './faults';

export interface SignUp {
  uid: string;
  name: string;
  email: string;
  sex: string;
  lang: Language;
}

export const emptySignUp = (lang: Language) => ({
  name: '',
  password: '',
  again: '',
  sex: 'M',
  lang,
  consent: false,
});

/** Creates an account, logs it in and gives its record. The page around says what the record holds. */
@Component({
  selector: 'signup-form',
  imports: [FormsModule, FieldComponent, PasswordComponent, ConsentComponent, TranslateModule],
  templateUrl: './signup-form.component.html',
  styleUrl: './account-form.css',
})
export class SignUpFormComponent extends AccountForm {
  readonly makeRecord = input.required<(person: SignUp, file: (path: string) => string) => UserRecord>();
  /** Leaves out the choices that a company makes for its people. */
  readonly brief = input(false, { transform: booleanAttribute });
  /** They have just made their figure: nobody asks with which one they begin. */
  readonly hasFigure = input(false);
  /** Key of what to say when the consent box is not ticked. */
  readonly consentNeeded = input<TextKey>('POLICY_NEEDED');
  readonly email = model('');
  /** What is typed beside the address. Whoever takes the form away for a while keeps it. */
  readonly values = input(emptySignUp(inject(TranslationService).inUse));
  readonly entered = output<UserRecord>();
  /** There is an account for this address. */
  readonly known = output<string>();

  private readonly language = inject(SiteLanguage);
  protected readonly sexes = ['M', 'F'] as const;
  protected readonly languages: { code: Language; name: string }[] = [
    { code: 'pt', name: 'Português' },
    { code: 'es', name: 'Español' },
    { code: 'en', name: 'English' },
  ];

  protected updateUserData(): Promise<void> {
    const email = this.email().trim();
    const values = this.values();
    return this.attempt(signUpFaults({ ...values, email }, this.consentNeeded()), async () => {
      const { password, sex, lang } = values;
      const name = values.name.trim();
      try {
        const record = await this.accounts.signUp(email, password, (uid, file) =>
          this.makeRecord()({ uid, name, email, sex, lang }, file),
        );
        values.password = values.again = '';
        if (!this.brief()) this.language.remember(lang);
        this.entered.emit(record);
      } catch (error) {
        console.warn(error);
        const fault = faultOf(error);
        if (fault === 'email-already-in-use') this.known.emit(email);
        const isTold = ['invalid-email', 'too-many-requests', 'network-request-failed'].includes(fault);
        this.show(
          fault === 'weak-password'
            ? { password: faultTexts[fault] }
            : { email: isTold ? faultTexts[fault] : 'GAME_USERLOGIN_COMPONENT_20' },
        );
      }
    });
  }
}
