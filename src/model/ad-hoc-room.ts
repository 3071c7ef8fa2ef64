/** Ids that begin so name a room that exists on a page only. */
export const AD_HOC = 'noroom';

export const isAdHoc = (id: string): boolean => id.startsWith(AD_HOC);
