export { containerActionIn, insideOf, isContainer } from './containers';
export { settle, type Deal, type Order } from './deal';
export { balanceOf, bank, pay, person, world, type Account } from './money';
export { changeOne, thingIn, wear } from './pieces';
export { bagOf, companyStockOf, containerOf, roomOf, stockOf, type Place } from './places';
export { keepsWallet } from './authority';
export { Refusal } from './refusal';
export { makeItem, makeKeyOf, moveItem, nature, useUp } from './things';
export { transfer } from './transfer';
