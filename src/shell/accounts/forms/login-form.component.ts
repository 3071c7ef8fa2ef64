import { Component, inject, input, model, output } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { sexOfGuest } from '../../../model/figures';
import { isGuest } from '../../../model/ids';
import type { UserRecord } from '../../../model/user';
import { Dialogs } from '../../kit/dialogs/dialogs.service';
import { FieldComponent } from '../../kit/forms/field.component';
import { PasswordComponent } from '../../kit/forms/password.component';
import { TranslationService } from '../../texts/translation.service';
import '../../texts/accounts.texts';
import type { TextKey } from '../../texts/keys';
import { TranslateModule } from '../../texts/translate.module';
import { AppDataService } from '../../services/app-data.service';
import { faultOf, faultTexts } from '../../services/session/account-fault';
import { newUser } from '../new-record';
import { AccountForm } from './account-form';
import { ConsentComponent } from './consent.component';
import { loginFaults } from './faults';

/** E-mail and password. Gives the account's record; what happens with it is up to the page around. */
@Component({
  selector: 'login-form',
  imports: [FormsModule, FieldComponent, PasswordComponent, ConsentComponent, TranslateModule],
  templateUrl: './login-form.component.html',
  styleUrl: './account-form.css',
})
export class LoginFormComponent extends AccountForm {
  /** Key of what to say when the consent box is not ticked. Without it the form has none. */
  readonly consentNeeded = input<TextKey>();
  readonly email = model('');
  /** What is typed beside the address. Whoever takes the form away for a while keeps it. */
  readonly values = input({ password: '', consent: false });
  readonly entered = output<UserRecord>();

  private readonly appData = inject(AppDataService);
  private readonly dialogs = inject(Dialogs);
  private readonly texts = inject(TranslationService);

  protected loginUserData(): Promise<void> {
    const email = this.email().trim();
    return this.attempt(loginFaults({ ...this.values(), email }, this.consentNeeded()), async () => {
      try {
        const record =
          (await this.accounts.signIn(email, this.values().password)) ?? (await this.complete(email));
        if (!record) return this.show({ email: faultTexts['no-record'] });
        this.values().password = '';
        this.entered.emit(record);
      } catch (error) {
        const fault = faultOf(error);
        const field = fault === 'user-not-found' || fault === 'invalid-email' ? 'email' : 'password';
        this.show({ [field]: faultTexts[fault] });
      }
    });
  }

  /** The connection was lost when this account was made: it has no record yet, and nobody knows its owner's name. */
  private async complete(email: string): Promise<UserRecord | undefined> {
    const text = (key: TextKey) => this.texts.instant(key);
    const { confirmed, values } = await this.dialogs.ask({
      title: text('SIGNUP_REST'),
      text: text('SIGNUP_REST_TEXT'),
      inputs: [{ name: 'name', label: text('YOUR_NAME'), required: true }],
      confirm: text('LOGIN'),
      close: true,
    });
    if (!confirmed) return undefined;
    const guest = this.appData.instagramUser?.uid;
    const sex = guest && isGuest(guest) ? sexOfGuest(guest) : 'M';
    const person = { name: String(values['name']).trim(), email, sex, lang: this.texts.inUse };
    return this.accounts.begin((uid, file) => newUser({ ...person, uid }, this.appData, file));
  }

  protected forgetPassword(): Promise<void> {
    const email = this.email().trim();
    return this.attempt(email ? {} : { email: 'GAME_USERLOGIN_COMPONENT_11' }, async () => {
      try {
        await this.accounts.resetPassword(email);
        void this.dialogs.succeed(this.texts.instant('GAME_USERLOGIN_COMPONENT_12'));
      } catch {
        this.show({ email: 'GAME_USERLOGIN_COMPONENT_13' });
      }
    });
  }
}
