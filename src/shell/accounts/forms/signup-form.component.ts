import { booleanAttribute, Component, inject, input, output } from '@angular/core';
import { FormsModule } from '@angular/forms';
import type { Language, UserRecord } from '../../../model/user';
import { FieldComponent } from '../../kit/forms/field.component';
import { PasswordComponent } from '../../kit/forms/password.component';
import { TranslationService } from '../../services/translation.service';
import '../../texts/accounts.texts';
import { TranslateModule } from '../../texts/translate.module';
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
  readonly entered = output<UserRecord>();

  protected readonly languages: { code: Language; name: string }[] = [
    { code: 'pt', name: 'Português' },
    { code: 'es', name: 'Español' },
    { code: 'en', name: 'English' },
  ];
  protected readonly values = {
    name: '',
    email: '',
    password: '',
    again: '',
    sex: 'M',
    lang: inject(TranslationService).inUse,
    consent: false,
  };

  protected submit(): Promise<void> {
    return this.attempt(signUpFaults(this.values), async () => {
      const { password, sex, lang } = this.values;
      const [name, email] = [this.values.name.trim(), this.values.email.trim()];
      try {
        const record = await this.accounts.signUp(email, password, (uid, file) =>
          this.makeRecord()({ uid, name, email, sex, lang }, file),
        );
        this.entered.emit(record);
      } catch (error) {
        console.warn(error);
        this.show({ email: 'GAME_USERLOGIN_COMPONENT_20' });
      }
    });
  }
}
