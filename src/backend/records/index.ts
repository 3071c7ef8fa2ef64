import { offeredOperations } from './offered';

export type { Context, SharedState } from './context';

/**
 * The operations of `CompanyService`. Nothing of ours asks for them: screens ask the stores, and functions of this folder
 * such as `notifyRoom` or `loadBag`.
 */
export const recordOperations = offeredOperations;

export type RecordOperations = ReturnType<typeof recordOperations>;
