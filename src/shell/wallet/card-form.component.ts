/*
 * Takes the data of a card and a quantity, shapes what is typed and works out the price. Typing
 * goes through type() into card, a plain object; a caller gets it through read(), which checks it
 * all and either hands out a copy or shows and focuses the first fault. quantity is a model, so a
 * parent can bind it both ways, and price follows it.
 */
import { Component, computed, ElementRef, inject, model, signal } from '@angular/core';
import type { Card } from '../../backend/cards';
import { CENTS_PER_ZINTEL, LARGEST_PURCHASE, SMALLEST_PURCHASE } from '../../model/money';
import { timeNow } from '../../model/time-now';
import { FieldComponent } from '../kit/forms/field.component';
import { NumberComponent } from '../kit/forms/number.component';
import { SelectComponent } from '../kit/forms/select.component';
import { IconComponent } from '../kit/icon/icon.component';
import { connectedBackend } from '../services/backend';
import type { TextKey } from '../texts/keys';
import { TranslateModule } from '../texts/translate.module';
import { TranslationService } from '../texts/translation.service';
import {
  BRANDS,
  cardExpiry,
  cardFault,
  cardNumber,
  securityCode,
  wholeYear,
  type CardField,
} from './card-fields';
import './payments.texts';
import './wallet.texts';

/** A card and how much is bought with it. What is typed stays in this component until the page is left. */
@Component({
  selector: 'card-form',
  imports: [FieldComponent, IconComponent, NumberComponent, SelectComponent, TranslateModule],
  templateUrl: './card-form.component.html',
  styleUrl: './card-form.component.css',
})
export class CardFormComponent {
  readonly quantity = model(SMALLEST_PURCHASE);
  protected readonly least = SMALLEST_PURCHASE;
  protected readonly most = LARGEST_PURCHASE;
  protected readonly card: Card = { holder: '', number: '', expiration: '', cvv: '', brand: 'VISA' };
  protected readonly brands = BRANDS.map((value) => ({ value, label: value }));
  /**
   * Holds one fault at a time, set by read() and cleared by tryOut(); type() leaves it as it is.
   */
  protected readonly fault = signal<{ field: CardField; text: TextKey } | undefined>(undefined);
  /** Only a server of our own lets people try cards out. */
  protected readonly isTrial = connectedBackend().config.cardTokens?.startsWith('/') ?? false;
  private readonly texts = inject(TranslationService);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  /**
   * The language in use sets the notation, while the currency stays BRL.
   */
  protected readonly price = computed(() =>
    ((this.quantity() * CENTS_PER_ZINTEL) / 100).toLocaleString(this.texts.inUse, {
      style: 'currency',
      currency: 'BRL',
    }),
  );

  /** The card, when nothing is missing; else shows what is. */
  read(): Card | undefined {
    // Must come before the check, which wants four digits for the year: 12/30 becomes 12/2030.
    this.card.expiration = wholeYear(this.card.expiration);
    const fault = cardFault(this.card, this.quantity());
    this.fault.set(fault);
    // A copy, so typing afterwards does not change what the caller holds.
    if (!fault) return { ...this.card };
    // Relies on data-field attributes that carry the names in CardField; without a match the fault
    // is still set but nothing gets the focus.
    this.host.querySelector<HTMLElement>(`[data-field=${fault.field}] .input`)?.focus();
    return undefined;
  }

  protected faultOf(field: CardField): string {
    const fault = this.fault();
    return fault?.field === field ? this.texts.instant(fault.text) : '';
  }

  /** Puts what is typed into the form of the card. Whoever mends something in the middle is left alone. */
  protected type(field: 'number' | 'expiration' | 'cvv', input: HTMLInputElement): void {
    const write = { number: cardNumber, expiration: cardExpiry, cvv: securityCode }[field];
    this.card[field] = write(input.value);
    // Setting value moves the caret to the end, so the field is rewritten only when the caret
    // already stands there: 122 becomes 12/2. Otherwise card holds the shaped text and the field
    // keeps the typed one.
    if (input.selectionStart === input.value.length) input.value = this.card[field];
  }

  protected tryOut(number: string): void {
    const expiration = `12/${new Date(timeNow()).getFullYear() + 3}`;
    // number skips cardNumber(), so it has to come with its points, 19 characters in all, to pass
    // cardFault().
    Object.assign(this.card, { holder: 'Demo', number, expiration, cvv: '123' });
    this.fault.set(undefined);
  }
}
