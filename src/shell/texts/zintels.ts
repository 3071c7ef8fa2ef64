/** The word for so much of the platform's money. */
export const zintelWord = (amount: number): string => (Math.abs(amount) === 1 ? 'Zintel' : 'Zintels');

/** "1 Zintel", "1.250 Zintels". */
export const zintels = (amount: number, language: string): string =>
  `${amount.toLocaleString(language)} ${zintelWord(amount)}`;
