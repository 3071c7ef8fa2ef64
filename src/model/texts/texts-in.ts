import { languageOf, type Language } from '../user';

/** What a page says: each text by its name, in the three languages. */
export type TextTable<Text = unknown> = Readonly<Record<string, Readonly<Record<Language, Text>>>>;

/** The texts of one table as somebody reads them. Unknown languages get English. */
export function textsIn<Table extends TextTable>(
  language: string | undefined,
  table: Table,
): { readonly [Name in keyof Table]: Table[Name][Language] } {
  const code = languageOf(language);
  const said = Object.entries(table).map(([name, text]) => [name, text[code]]);
  return Object.fromEntries(said) as { [Name in keyof Table]: Table[Name][Language] };
}
