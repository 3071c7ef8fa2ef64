import type { CompanyDocument } from '../../../model/company';
import { Typed } from '../../kit/forms/typed';
import { linkFrom } from '../../services/link-from';
import type { TextKey } from '../../texts/keys';
import { COMPANY_TEXTS, type CompanyText } from './company-texts';

type Texts = Record<CompanyText, string>;

/**
 * What somebody writes about the company and hasn't saved. It stays on their device for as long as they like, and others
 * may write there meanwhile.
 */
export class CompanyForm {
  private readonly typed: Typed<Texts>;
  /** What stood in the record when each of them was begun. */
  private readonly begun: Typed<Partial<Texts>>;
  /** Those that were typed since the office was opened. */
  private readonly fresh = new Set<CompanyText>();

  constructor(
    id: () => string,
    private readonly company: () => CompanyDocument | undefined,
  ) {
    this.typed = new Typed<Texts>(
      () => `company/${id()}`,
      () => this.stored(),
    );
    this.begun = new Typed<Partial<Texts>>(
      () => `company/${id()}/begun`,
      () => ({}),
    );
  }

  valueOf(name: CompanyText): string {
    return this.typed.form()[name];
  }

  type(name: CompanyText, text: string): void {
    if (!(name in this.changes())) this.begun.type({ [name]: this.valueOf(name) });
    this.fresh.add(name);
    this.typed.type({ [name]: text });
  }

  changes(): Partial<Texts> {
    return this.typed.changes();
  }

  drop(): void {
    this.typed.drop();
    this.begun.drop();
  }

  /** Another visit begins: what lies there from the last one waits until somebody saves it. */
  rest(): void {
    this.fresh.clear();
  }

  /** What was typed in this visit goes along when something else of the company is stored; or why it has to wait. */
  recent(): { texts: Partial<Texts>; fault?: TextKey } {
    const changes = Object.entries(this.changes()) as [CompanyText, string][];
    const texts: Partial<Texts> = Object.fromEntries(changes.filter(([name]) => this.fresh.has(name)));
    const faults = (Object.keys(texts) as CompanyText[]).map((name) => this.faultOf(name));
    const fault = faults.find(Boolean) ?? (this.overtaken(texts).length ? 'COMPANY_NEWER' : undefined);
    return fault ? { texts: {}, fault } : { texts };
  }

  /** Only what is typed is judged: what stands there since earlier years keeps nobody from saving the rest. */
  faultOf(name: CompanyText): TextKey | undefined {
    const value = this.changes()[name]?.trim();
    if (value === undefined) return undefined;
    if (name === 'name' && !value) return 'COMPANY_NAME_MISSING';
    return name === 'website' && linkFrom(value) === undefined ? 'LINK_WRONG' : undefined;
  }

  /** Of these texts, those that others have written anew since they were begun here. */
  overtaken(texts: Partial<Texts>): CompanyText[] {
    const [begun, stored] = [this.begun.form(), this.stored()];
    const names = Object.keys(texts) as CompanyText[];
    return names.filter((name) => begun[name] !== undefined && begun[name] !== stored[name]);
  }

  /** Hands these texts over to be stored. False when they weren't. */
  async save(texts: Partial<Texts>, store: (texts: Partial<Texts>) => Promise<boolean>): Promise<boolean> {
    const { website } = texts;
    const link = website === undefined ? {} : { website: linkFrom(website)! };
    this.typed.type(link);
    const isSaved = await this.typed.save(store, { ...texts, ...link });
    if (isSaved) this.begun.drop(Object.keys(texts) as CompanyText[]);
    return isSaved;
  }

  private stored(): Texts {
    const company = this.company();
    return Object.fromEntries(COMPANY_TEXTS.map((text) => [text, company?.[text] ?? ''])) as Texts;
  }
}
