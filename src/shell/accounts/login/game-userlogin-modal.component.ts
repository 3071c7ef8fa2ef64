/*
 * Switches between the login and the sign-up form in one dialog and decides where the user goes
 * afterwards. A login record passes through loggedIn, a sign-up record goes directly to go, which
 * closes the dialog and follows the step that nextStep picks: stay, join a world, load a page or
 * offer an avatar. The typed values live here and not in the forms, because flipping the halves
 * destroys the form that was showing.
 */
import { Component, ElementRef, inject } from '@angular/core';
import { sexOfGuest } from '../../../model/figures';
import { isGuest } from '../../../model/ids';
import { DEFAULT_WORLD } from '../../../model/platform';
import type { UserRecord } from '../../../model/user';
import { Dialogs } from '../../kit/dialogs/dialogs.service';
import { ModalComponent } from '../../kit/modal/modal.component';
import { Openers } from '../../kit/openers/openers.service';
import { AccountService } from '../../services/account.service';
import { AppDataService } from '../../services/app-data.service';
import { TranslationService } from '../../texts/translation.service';
import type { TextKey } from '../../texts/keys';
import '../../texts/accounts.texts';
import { TranslateModule } from '../../texts/translate.module';
import { LoginFormComponent } from '../forms/login-form.component';
import { emptySignUp, type SignUp, SignUpFormComponent } from '../forms/signup-form.component';
import { newUser } from '../new-record';
import { nextStep, worldPage } from '../next-step';

/** The one dialog for logging in and signing up: `openers.open('registerSocialModal')`. */
@Component({
  selector: 'game-userlogin-modal',
  imports: [ModalComponent, LoginFormComponent, SignUpFormComponent, TranslateModule],
  template: `
    <kit-modal
      id="registerSocialModal"
      [heading]="(login ? 'LOGIN' : 'DOREGISTER') | translate"
      [width]="login ? '26rem' : '34rem'"
      (opened)="opened()"
      (closed)="appData.tiping = false"
    >
      <div class="body">
        <!-- Each button does what it says: on a busy page it may be pressed before the other half shows. -->
        @if (login) {
          <login-form #form [(email)]="email" [values]="loginInfoForm" (entered)="loggedIn($event)" />
          <p>
            {{ 'NO_ACCOUNT' | translate }}
            <button
              type="button"
              class="text-button"
              [disabled]="form.working"
              (click)="flipLogin('register')"
            >
              {{ 'REGISTER' | translate }}
            </button>
          </p>
        } @else {
          <signup-form
            #form
            [(email)]="email"
            [values]="basicInfoForm"
            [makeRecord]="makeRecord"
            [hasFigure]="makesFigure"
            (entered)="go('signup', $event)"
          />
          <p>
            {{ 'HAVE_ACCOUNT' | translate }}
            <button type="button" class="text-button" [disabled]="form.working" (click)="flipLogin('login')">
              {{ 'LOGIN' | translate }}
            </button>
          </p>
        }
      </div>
    </kit-modal>
  `,
  styles: `
    .body {
      display: grid;
      gap: var(--gap-4);
      padding: var(--gap-4) var(--gap-5) var(--gap-5);
    }

    p {
      color: var(--muted);
      text-align: center;
    }
  `,
})
export class GameUserLoginModalComponent {
  /** Which half shows: logging in, or signing up. What was typed into the other one stays. */
  protected login = true;
  protected email = '';
  /**
   * The form writes into this very object, and empties the password after a successful login.
   */
  protected readonly loginInfoForm = { password: '', consent: false };
  protected readonly basicInfoForm = emptySignUp(inject(TranslationService).inUse);
  protected readonly appData = inject(AppDataService);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly accounts = inject(AccountService);
  private readonly dialogs = inject(Dialogs);
  private readonly openers = inject(Openers);
  private readonly texts = inject(TranslationService);

  constructor() {
    // Whoever was a guest begins with the figure that they had.
    const { uid } = this.appData.instagramUser ?? {};
    if (uid && isGuest(uid)) this.basicInfoForm.sex = sexOfGuest(uid);
  }

  /**
   * Passed to the form as a value, so it has to be an arrow function to keep `this`.
   */
  protected readonly makeRecord = (person: SignUp, file: (path: string) => string) =>
    newUser(person, this.appData, file);

  /** Who signs up from there wears what they have just made. */
  protected get makesFigure(): boolean {
    // Asked anew at every check, as the path can change while this component lives.
    return location.pathname === '/avatar';
  }

  protected flipLogin(mode: 'login' | 'register'): void {
    this.login = mode === 'login';
    this.focusField();
  }

  protected opened(): void {
    this.appData.tiping = true;
    // A requested half counts for one opening only, hence the reset below. Without a request the
    // half shown last stays.
    if (this.appData.loginTab) this.login = this.appData.loginTab === 'login';
    this.appData.loginTab = undefined;
    // Guests keep the figure in which others have met them, unless they choose another.
    const guest = this.appData.instagramUser?.uid;
    // An empty name is taken as the sign that the sign-up half has not been started. Once a name
    // is there, reopening the dialog leaves the chosen sex alone.
    if (guest && isGuest(guest) && !this.basicInfoForm.name) this.basicInfoForm.sex = sexOfGuest(guest);
    this.focusField();
  }

  protected loggedIn(record: UserRecord): void {
    // Signing up needs no such call here, because that form's record comes from an account that is
    // already logged in.
    this.accounts.logIn(record);
    void this.go('login', record);
  }

  protected async go(after: 'login' | 'signup', { uid }: UserRecord): Promise<void> {
    // Closed before the step is chosen, so the dialog is gone even when the user stays on the
    // page.
    this.openers.close('registerSocialModal');
    const step = nextStep(after, location.pathname, this.appData);
    if (step.kind === 'stay') return;
    // Without an event the default world is joined.
    if (step.kind === 'join') await this.accounts.join(this.appData.event ?? { id: DEFAULT_WORLD });
    else if (step.kind === 'load' && step.replace) location.replace(step.address);
    else if (step.kind === 'load') location.assign(step.address);
    else {
      // Set before the offer, so the address is in the shared data whether the answer is yes or
      // no.
      this.appData.gameUrl = worldPage(uid, this.appData);
      await this.offerAvatar(after);
    }
  }

  private focusField(): void {
    // The timeout lets Angular render the half just chosen first; until then the query would find
    // the inputs of the old one.
    setTimeout(() => {
      // On a busy page somebody may have chosen a field by then.
      if (!document.activeElement?.matches('input')) this.host.querySelector('input')?.focus();
    });
  }

  private async offerAvatar(after: 'login' | 'signup'): Promise<void> {
    const text = (key: TextKey) => this.texts.instant(key);
    const { confirmed } = await this.dialogs.ask({
      title: text(after === 'signup' ? 'GAME_USERLOGIN_COMPONENT_18' : 'GAME_USERLOGIN_COMPONENT_21'),
      text: text('GAME_USERLOGIN_COMPONENT_19'),
      confirm: text('YES'),
      cancel: text('NO'),
      close: true,
      focusConfirm: false,
    });
    // Declining or closing ends here: the user stays on the page and is not taken to the world's
    // address by this method.
    if (!confirmed) return;
    await this.openers.open('noAvatarModal');
  }
}
