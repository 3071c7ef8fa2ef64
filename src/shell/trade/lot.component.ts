import { computed, Component, effect, inject, input, output, signal, untracked } from '@angular/core';
import type { ItemDocument } from '../../model/item';
import { safeUrl } from '../../model/safe-url';
import { NumberComponent } from '../kit/forms/number.component';
import { SwitchComponent } from '../kit/forms/switch.component';
import { AmountComponent } from '../kit/lists/amount.component';
import { AppDataService } from '../services/app-data.service';
import { TranslateModule } from '../texts/translate.module';
import { piecesOf } from './stall';
import './trade.texts';

/** How many of a thing, at which price. */
export interface Wish {
  quantity: number;
  price: number;
  total: number;
}

/** Sums of prices, without the dust that computers leave behind the decimal point. */
const times = (price: number, quantity: number) => Math.round(price * 1e9 * quantity) / 1e9;

/** The chosen thing at a vendor: what it is and costs, and the one thing that is done with it here. */
@Component({
  selector: 'vendor-lot',
  imports: [AmountComponent, NumberComponent, SwitchComponent, TranslateModule],
  templateUrl: './lot.component.html',
  styleUrls: ['../kit/lists/thing-card.css', './lot.component.css'],
})
export class LotComponent {
  readonly thing = input.required<ItemDocument>();
  readonly way = input.required<'buy' | 'sell' | 'recover'>();
  /** What the user has to pay with. */
  readonly money = input(0);
  readonly busy = input(false);
  readonly bought = output<Wish>();
  readonly offered = output<Wish>();
  readonly recovered = output();
  /** The user has so much less than it costs, and would like to change that. */
  readonly toppedUp = output<number>();

  protected readonly address = safeUrl;
  protected readonly quantity = signal(1);
  protected readonly price = signal(1);
  protected readonly free = signal(false);
  protected readonly pieces = computed(() => piecesOf(this.thing()));
  protected readonly total = computed(() => times(this.thing().cost ?? 0, this.quantity()));
  protected readonly short = computed(() => this.way() === 'buy' && this.total() > this.money());
  private readonly recipes = inject(AppDataService).eventRecipes;

  constructor() {
    // Another thing, another wish; and never more than there still are.
    let before: string | undefined;
    effect(() => {
      const { objectId, cost } = this.thing();
      const pieces = this.pieces();
      untracked(() => {
        this.quantity.update((quantity) => (objectId === before ? Math.min(quantity, pieces) : 1));
        if (objectId !== before) {
          this.price.set(cost || 1);
          this.free.set(false);
        }
        before = objectId;
      });
    });
  }

  protected get description(): string | undefined {
    const { description, recipeId } = this.thing();
    return description || this.recipes.find(({ id }) => id === recipeId)?.description;
  }

  protected act(): void {
    const [quantity, price] = [this.quantity(), this.free() ? 0 : this.price()];
    // What is wrong with it stands beneath the field.
    if (this.way() === 'sell' && Number.isNaN(price)) return;
    if (this.short()) this.toppedUp.emit(this.total() - this.money());
    else if (this.way() === 'recover') this.recovered.emit();
    else if (this.way() === 'sell') this.offered.emit({ quantity, price, total: times(price, quantity) });
    else this.bought.emit({ quantity, price: this.thing().cost ?? 0, total: this.total() });
  }
}
