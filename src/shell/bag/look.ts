import { folders } from '../../catalogue';
import { inject, Injectable } from '@angular/core';
import type { UserRecord } from '../../model/user';
import type { Host } from '../host/core/host';
import { storeFile } from '../services/files/store-file';
import { askServer } from '../services/ask-server';
import { questWorn } from '../host/quests/steps';
import { coloursOf, dress } from './compositor';
import { BagContents } from './contents';
import { pngOf } from './pictures';

/** How the user looks to others in rooms of tiles: the own figure with what it wears. */
@Injectable({ providedIn: 'root' })
export class Look {
  private readonly bag = inject(BagContents);
  private wish = 0;

  /** The sheet beneath all clothes. */
  get body(): string {
    const { avatar, avatar2, avatarConfig } = this.bag.state.instagramUser ?? ({} as UserRecord);
    return avatarConfig?.undressed || avatar || avatar2 || this.bag.backend.getAvatar().male.default;
  }

  draw(canvas: HTMLCanvasElement): Promise<void> {
    return dress(canvas, this.body, this.bag.worn(), this.bag.state.images);
  }

  /** Puts a piece on or takes it off, and shows everybody. */
  async wear(item: string, on: boolean, host: Host): Promise<void> {
    const worn = await askServer(host, 'wearItem', { item, on });
    if (!worn) return;
    this.bag.put(worn.answer);
    await this.save(host);
    if (on) await questWorn(host, worn.answer);
  }

  /** A new figure is drawn without what is worn: puts it on again. */
  async keepUp(host: Host): Promise<void> {
    const { avatar, avatarConfig } = this.bag.state.instagramUser ?? ({} as UserRecord);
    if (avatar && avatar === avatarConfig?.undressed && this.bag.worn().length) await this.save(host);
  }

  /** Shows everybody what the user wears by now. Of several wishes the last one counts. */
  private async save({ accounts, state, world }: Host): Promise<void> {
    const wish = ++this.wish;
    const { body } = this;
    const worn = this.bag.worn();
    const avatar = worn.length ? await this.upload(state.instagramUser!.uid) : body;
    const clothes = await coloursOf(worn, this.bag.state.images);
    if (wish !== this.wish || avatar === state.instagramUser!.avatar) return;
    await accounts.change({ avatar, avatarConfig: worn.length ? { undressed: body, clothes } : {} });
    world.send('updateUserStatus', { params: { avatar } });
  }

  private async upload(uid: string): Promise<string> {
    const canvas = document.createElement('canvas');
    await this.draw(canvas);
    const file = await pngOf(canvas);
    // The avatar's own sheet stays as it is: clothes come off again.
    return storeFile(file, folders.avatar(uid));
  }
}
