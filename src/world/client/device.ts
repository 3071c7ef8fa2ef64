const TELEVISION = /tv|netcast|tizen|webos/i;
const PHONE =
  /android.+mobile|iphone|ipod|blackberry|bb10|opera m(ob|in)i|iemobile|windows (ce|phone)|symbian|kindle|silk|palm/i;

/** Televisions are slow and have neither keys nor pointer. */
export const isSmartTV = (userAgent: string): boolean => TELEVISION.test(userAgent);

export const mobileCheck = (userAgent: string): boolean => PHONE.test(userAgent);

/** Has little memory or a weak processor. */
export const isSlow = (userAgent: string): boolean => mobileCheck(userAgent) || isSmartTV(userAgent);
