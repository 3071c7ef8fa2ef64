/** A phone number as people write it here, while they type. */
export const writtenPhone = (text: string): string =>
  text
    .replace(/\D/g, '')
    .replace(/^(\d{2})(?=\d)/, '($1) ')
    .replace(/(\d)(\d{4})$/, '$1-$2');
