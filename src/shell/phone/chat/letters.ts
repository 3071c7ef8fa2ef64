/*
 * Builds messages from text and files, sends them through `Messages` and then tells the other
 * person. Text goes straight to `send`, while a file first passes through `upload`, which puts
 * what `storeFile` returns into the message's text. Files that are not stored yet wait in a map
 * outside the class, so a retry finds them even after the conversation was closed and opened
 * again. A message keeps one key through all of this, so the list shows it once.
 */
import { folders } from '../../../catalogue';
import type { ChatMessage } from '../../../model/chat';
import { isUrl } from '../../../model/is-url';
import { isFull } from '../../../model/refusals';
import { timeNow } from '../../../model/time-now';
import { storeFile } from '../../services/files/store-file';
import type { Page } from '../../services/page';
import { asWritten } from '../../services/names';
import { tell } from '../../services/tell';
import type { Contact } from '../../services/app-data.service';
import { said } from '../../texts/said';
import { conversations } from '../talks/conversations';
import type { Messages, Shown } from './messages';

/** Files that are not stored yet, by their message's key. */
const files = new Map<string, File>();

/** Sends what the user writes, shows and says to somebody, and lets them know. */
export class Letters {
  constructor(
    private readonly messages: Messages,
    private readonly host: Pick<Page, 'backend' | 'state'>,
    private readonly other: Contact,
  ) {}

  write(text: string): Promise<void> {
    return this.send({ ...this.begin(text), link: isUrl(text) });
  }

  async attach(file: File, type: 'file' | 'wav' = 'file'): Promise<void> {
    const message: Shown = {
      ...this.begin(''),
      type,
      ...(type === 'file' && { name: file.name }),
      ...(file.type.startsWith('image/') && { preview: URL.createObjectURL(file) }),
    };
    files.set(message.key, file);
    await this.upload(message, file);
  }

  async again(message: Shown): Promise<void> {
    const file = files.get(message.key);
    // Without a waiting file it is plain text, or a file that was stored although its message was
    // not; the text then holds the result already and nothing is uploaded twice.
    await (file ? this.upload(message, file) : this.send(message));
  }

  private begin(text: string): Shown {
    const {
      uid,
      profile_picture: avatar = '',
      full_name: name = '',
    } = asWritten(this.host.state.instagramUser!);
    const now = timeNow();
    return { key: this.messages.newKey(), _id: now, createdAt: now, text, user: { _id: uid, avatar, name } };
  }

  private async upload(message: Shown, file: File): Promise<void> {
    const { uid } = this.host.state.instagramUser!;
    // The key in the path keeps two files of the same name apart.
    const folder =
      message.type === 'wav' ? folders.voiceMessages(uid) : `${folders.chatFiles(uid)}/${message.key}`;
    this.messages.note({ ...message, state: 'sending', part: 0 });
    try {
      const step = (part: number) => this.messages.note({ ...message, state: 'sending', part });
      await this.send({ ...message, text: await storeFile(file, folder, step, file.name) });
      // Also reached when the message itself was refused, as `send` then returns without throwing.
      // The file is stored by now, so only the message needs another try.
      files.delete(message.key);
    } catch (error) {
      console.warn('The file was not sent.', error);
      // Notes the message as it was before the upload, with an empty text. The file stays in the
      // map for `again`.
      this.messages.note({ ...message, state: 'failed', isTooMuch: isFull(error) });
    }
  }

  private async send(message: Shown): Promise<void> {
    if (!(await this.messages.send(message))) return;
    conversations.add(this.other);
    const { text }: ChatMessage = message;
    const told = { kind: 'newCellMessage', subject: said('Você recebeu uma mensagem'), message: text };
    const link = this.host.state.instagramUser!.profile_picture;
    // Not awaited: the message is already stored, and a notice that fails must not mark it as
    // failed.
    tell(this.host, this.other, { ...told, link, answer: true }).catch((error: unknown) =>
      console.warn('The other one was not told.', error),
    );
  }
}
