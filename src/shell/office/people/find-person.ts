import { documents } from '../../../catalogue';
import type { UserRecord } from '../../../model/user';
import type { Page } from '../../services/page';
import type { TextKey } from '../../texts/keys';

/** Looks somebody up by e-mail, and asks whether it is who was meant. `question` comes before the name. */
export async function findPerson(
  { backend, dialogs, text }: Pick<Page, 'backend' | 'dialogs' | 'text'>,
  email: string,
  question: TextKey,
): Promise<UserRecord | undefined> {
  const typed = email.trim();
  const known = (address: string) =>
    backend.records.list(documents.users(), { where: [['email', '==', address]] });
  // Phones begin an address with a capital letter.
  const person = (await known(typed)).at(-1) ?? (await known(typed.toLowerCase())).at(-1);
  if (!person) {
    await dialogs.ask({ title: text('PERSON_NOT_FOUND'), text: text('PERSON_NOT_FOUND_TEXT') });
    return undefined;
  }
  const { confirmed } = await dialogs.ask({
    title: text('PERSON_FOUND'),
    text: `${text(question)}${person.full_name ?? ''}?`,
    ...(person.profile_picture && { picture: { src: person.profile_picture } }),
    close: true,
    confirm: text('YES'),
  });
  return confirmed ? person : undefined;
}
