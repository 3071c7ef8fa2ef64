/** What stays in a field whose text has been sent: what somebody has typed behind it meanwhile. */
export const unsent = (typed: string, sent: string): string =>
  typed.startsWith(sent) ? typed.slice(sent.length) : typed;
