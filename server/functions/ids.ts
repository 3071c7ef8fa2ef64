/** Whether a text from a request names one document, and not a path to somewhere else. */
export const isDocumentId = (id: string): boolean =>
  id !== '' && !id.includes('/') && id !== '.' && id !== '..';
