import { SHORTEST_PASSWORD } from '../../src/model/user';
import { Attempts } from '../fairness/attempts';
import { KnownPlaces } from './known-places';
import { OwnBrowsers } from './own-browser';
import { SignInGuard } from './sign-in-guard';
import { Outbox } from './outbox';
import { hashPassword, passwordFits } from './passwords';
import { AccountRecords, newUid, normalEmail, readsAsNumber, type Account } from './records';
import { ResetCodes } from './reset-codes';
import type { Language } from '../../src/model/user';
import { resetTexts } from './reset-texts';
import type { Sessions } from './sessions';
import { secretOf } from './tokens';
import { defaultDemoPassword } from '../settings';
import { ifThereIsRoom, type Store } from '../store';
import { Busy } from '../fairness/threads';

/** A refusal in the words that the SDK turns into its error codes. */
export class AccountFault extends Error {}

const minute = 60_000;

/** What people do with their accounts, whatever protocol asks for it. */
export class AccountService {
  private readonly codes: ResetCodes;
  private readonly guard: SignInGuard;
  readonly browsers: OwnBrowsers;
  /** A school that comes for the first time signs up within minutes. */
  private readonly newAccounts = new Attempts(1000, 10 * minute);
  /** Reset mails to somebody that one machine asks for, those that all ask for together, and those of a machine to all. */
  private readonly resetsHere = new Attempts(5, 60 * minute);
  private readonly resets = new Attempts(10, 60 * minute);
  private readonly resetsFrom = new Attempts(100, 60 * minute);

  constructor(
    store: Store,
    readonly records: AccountRecords,
    readonly sessions: Sessions,
    readonly outbox: Outbox,
    /** Where people reach the platform from outside. */
    readonly address?: string,
  ) {
    this.codes = new ResetCodes(store);
    this.guard = new SignInGuard(new KnownPlaces(store));
    this.browsers = new OwnBrowsers(secretOf(store));
  }

  /** A stranger's new account; `from` is the asking machine. */
  async signUp(wanted: { email: string; password: string; name?: string }, from: string): Promise<Account> {
    if (this.newAccounts.tooMany(from)) throw new AccountFault('TOO_MANY_ATTEMPTS_TRY_LATER');
    checkSecret(wanted.password);
    this.newAccounts.count(from);
    const account = await this.create(wanted, `new ${from}`);
    this.guard.remember(account.email, from);
    return account;
  }

  /** `whose` line it waits in. */
  async create(
    wanted: { uid?: string; email: string; password: string; name?: string },
    whose?: string,
  ): Promise<Account> {
    const email = normalEmail(wanted.email);
    checkEmail(email);
    checkPassword(wanted.password);
    const uid = wanted.uid ?? newUid();
    if (readsAsNumber(uid)) throw new Error(`The account id "${uid}" would read as a guest's number.`);
    const now = Date.now();
    const account: Account = {
      uid,
      email,
      password: await unlessBusy(hashPassword(wanted.password, whose)),
      ...(wanted.name && { name: wanted.name }),
      created: now,
      lastLogin: now,
      epoch: 0,
    };
    if (!this.records.save(account)) throw new AccountFault('EMAIL_EXISTS');
    return account;
  }

  /** `from` is the asking machine; `here` says that it is this one. `browser` is what their own one shows of them. */
  async signIn(
    email: string,
    password: string,
    from: string,
    here: boolean,
    browser?: string,
  ): Promise<Account> {
    if (password === defaultDemoPassword && !here) throw new AccountFault('USER_DISABLED');
    const name = normalEmail(email);
    const whose = browser || this.guard.knows(name, from) ? `${name} ${browser ?? from}` : from;
    const find = async () => {
      const found = this.records.byEmail(email);
      return (await unlessBusy(passwordFits(password, found?.password, whose))) && found;
    };
    const account = await this.guard.check(name, from, find, browser);
    if (account === 'wait') throw new AccountFault('TOO_MANY_ATTEMPTS_TRY_LATER');
    if (!account) throw new AccountFault('INVALID_LOGIN_CREDENTIALS');
    const present = { ...(this.records.get(account.uid) ?? account), lastLogin: Date.now() };
    ifThereIsRoom(() => this.records.save(present));
    return present;
  }

  async update(
    account: Account,
    changes: { email?: string; password?: string; name?: string; picture?: string },
  ) {
    const { password, ...plain } = changes;
    if (plain.email !== undefined) checkEmail(normalEmail(plain.email));
    if (password !== undefined) checkSecret(password);
    const secret = password === undefined ? undefined : await unlessBusy(hashPassword(password, account.uid));
    const present = this.records.get(account.uid);
    if (!present) throw new AccountFault('USER_NOT_FOUND');
    const changed = { ...present, ...plain, ...(secret && { password: secret, epoch: present.epoch + 1 }) };
    if (!this.records.save(changed)) throw new AccountFault('EMAIL_EXISTS');
    return changed;
  }

  /** Says nothing about whether the address has an account. `from` is the asking machine. */
  sendReset(email: string, origin: string, language: Language, from: string): void {
    const key = normalEmail(email);
    checkEmail(key);
    const pair = `${key} ${from}`;
    const strange = !this.guard.knows(key, from);
    if (this.resetsHere.tooMany(pair) || (strange && this.resetsFrom.tooMany(from)))
      throw new AccountFault('TOO_MANY_ATTEMPTS_TRY_LATER');
    this.resetsHere.count(pair);
    if (strange) {
      this.resetsFrom.count(from);
      // Strangers can't keep the owner from a mail, nor fill their box: those of this hour are there, and still open it.
      if (this.resets.tooMany(key)) return;
      this.resets.count(key);
    }
    const account = this.records.byEmail(key);
    if (!account) return;
    const { title, mail } = resetTexts(language);
    this.outbox.send({
      to: account.email,
      subject: title,
      text: mail,
      link: `${origin}/nova-senha?oobCode=${this.codes.make(account.uid, account.epoch)}&lang=${language}`,
    });
  }

  /** The account that a reset code opens. A code ends with its hour, its use and any change of the password. */
  resetting(code: string): Account {
    const found = this.codes.find(code);
    const account = found && this.records.get(found.uid);
    if (!account || account.epoch !== found.epoch) throw new AccountFault('INVALID_OOB_CODE');
    if (found.until < Date.now()) throw new AccountFault('EXPIRED_OOB_CODE');
    return account;
  }

  async reset(code: string, password: string): Promise<Account> {
    const account = this.resetting(code);
    checkSecret(password);
    this.codes.use(code);
    return this.update(account, { password });
  }

  /** Whoever still has the password that everybody knows gets this one. */
  async replaceKnown(uid: string, password: string): Promise<void> {
    const account = this.records.get(uid);
    if (account && (await passwordFits(defaultDemoPassword, account.password)))
      await this.update(account, { password });
  }
}

/** Whoever finds the queue full is told to come again, in words that the SDK knows. */
const unlessBusy = <T>(hashing: Promise<T>) =>
  hashing.catch((error: unknown) => {
    throw error instanceof Busy ? new AccountFault('TOO_MANY_ATTEMPTS_TRY_LATER') : error;
  });

export const isEmail = (text: string) => text.length <= 254 && /^[^\s@]+@[^\s@]+\.[^\s@]+$/.test(text);

function checkEmail(email: string): void {
  if (!isEmail(email)) throw new AccountFault('INVALID_EMAIL');
}

/** The demo world's usual password stands in the README: nobody's own may be that. */
function checkSecret(password: string): void {
  checkPassword(password);
  if (password === defaultDemoPassword) throw new AccountFault('WEAK_PASSWORD : Everybody knows this one');
}

function checkPassword(password: string): void {
  if (!password) throw new AccountFault('MISSING_PASSWORD');
  if (password.length < SHORTEST_PASSWORD)
    throw new AccountFault(`WEAK_PASSWORD : Password should be at least ${SHORTEST_PASSWORD} characters`);
  if (password.length > 4096) throw new AccountFault('PASSWORD_DOES_NOT_MEET_REQUIREMENTS');
}
