import type { AnswerForm } from './declare';
import { characterFunctions } from './characters';
import { furnishingFunctions } from './furnishing';
import { marketFunctions } from './market';
import { itemFunctions } from './items';
import { mediaFunctions } from './media';
import { noticeFunctions } from './notices';
import { outsideFunctions } from './outside';
import { plotFunctions } from './plots';
import { questFunctions } from './quests';
import type { RecordOf } from './readers';
import { recordFunctions } from './records';
import { userFunctions } from './users';
import { walletFunctions } from './wallets';

export { BY_SCRIPT, readQuestion } from './declare';
export { WrongQuestion, isId } from './readers';
export type { Crafted } from './items';
export type { BoardCard, ShopProduct } from './outside';
export type { StoredNft, TokenBalance, WalletKind, WalletNft, WalletTransaction } from './wallets';

/** Every cloud function, by name. Those of the wallet project answer at an address of their own. */
export const functions = {
  ...userFunctions,
  ...characterFunctions,
  ...recordFunctions,
  ...itemFunctions,
  ...furnishingFunctions,
  ...noticeFunctions,
  ...questFunctions,
  ...mediaFunctions,
  ...outsideFunctions,
  ...marketFunctions,
  ...plotFunctions,
  ...walletFunctions,
};

export type FunctionName = keyof typeof functions;
type Form<F extends FunctionName> = (typeof functions)[F];
export type Question<F extends FunctionName> = RecordOf<Form<F>['question']>;
export type Answer<F extends FunctionName> = Form<F>['answer'] extends AnswerForm<infer A> ? A : never;

export const projectOf = (name: FunctionName): 'main' | 'wallet' =>
  name in walletFunctions ? 'wallet' : 'main';

/** Where the functions of both projects answer, as the page's settings say. */
export interface FunctionAddresses {
  functions: { main: string; wallet: string };
}

/** The address of a function, with its question when that travels in the address. Absent fields are left out. */
export function functionAddress<F extends FunctionName>(
  { functions: bases }: FunctionAddresses,
  name: F,
  question?: Question<F>,
): string {
  const address = `${bases[projectOf(name)]}/${name}`;
  const given = (question ?? {}) as { [field: string]: unknown };
  const query = Object.keys(functions[name].question)
    .filter((field) => given[field] !== undefined)
    .map((field) => `${field}=${encodeURIComponent(written(given[field]))}`);
  return query.length ? `${address}?${query.join('&')}` : address;
}

const written = (value: unknown): string =>
  typeof value === 'object' ? JSON.stringify(value) : String(value);
