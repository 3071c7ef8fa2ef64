import { usualFigures } from '../../backend/records/users';
import { folders } from '../../catalogue';
import { inject, Injectable } from '@angular/core';
import type { ItemDocument } from '../../model/item';
import type { UserRecord } from '../../model/user';
import { looksOtherwise, outfitOf } from '../host/things/dressed';
import type { Host } from '../host/core/host';
import { connectedBackend } from '../services/backend';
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
  /** The server's last answer about a piece, or the one to come. */
  private answered: Promise<unknown> = Promise.resolve();
  /** The outfit that is being drawn and stored. */
  private saving: string | undefined;

  /** The sheet beneath all clothes. */
  get body(): string {
    const { avatar, avatar2, avatarConfig } = this.bag.state.instagramUser ?? ({} as UserRecord);
    return (
      avatarConfig?.undressed || avatar || avatar2 || usualFigures(connectedBackend().config).male.default
    );
  }

  draw(canvas: HTMLCanvasElement): Promise<void> {
    return dress(canvas, this.body, this.bag.worn(), this.bag.state.images);
  }

  /** Puts a piece on or takes it off, and shows everybody. */
  async wear(item: string, on: boolean, host: Host): Promise<void> {
    // In the order of the wishes, while earlier looks are still being drawn and stored.
    const answer = this.answered.then(() => askServer(host, 'wearItem', { item, on }));
    this.answered = answer;
    const worn = await answer;
    if (!worn) return;
    this.bag.put(worn.answer);
    await this.save(host);
    if (on) await questWorn(host, worn.answer);
  }

  /** Whoever has dressed the user: everybody sees it. */
  async keepUp(host: Host): Promise<void> {
    const { instagramUser: user, userEventContainer: things = [] } = host.state;
    if (!user || outfitOf(things) === this.saving || !looksOtherwise(user, things)) return;
    await this.save(
      host,
      things.filter(({ equipped }) => equipped),
    );
  }

  /** Shows everybody what the user wears by now. Of several wishes the last one counts. */
  private async save(
    { accounts, state, world }: Host,
    worn: readonly ItemDocument[] = this.bag.worn(),
  ): Promise<void> {
    const wish = ++this.wish;
    const outfit = (this.saving = outfitOf(worn));
    try {
      const { body } = this;
      const avatar = outfit ? await this.upload(state.instagramUser!.uid, worn) : body;
      const clothes = await coloursOf(worn, state.images);
      if (wish !== this.wish) return;
      await accounts.change({ avatar, avatarConfig: outfit ? { undressed: body, clothes, outfit } : {} });
      world.send('updateUserStatus', { params: { avatar } });
    } finally {
      if (wish === this.wish) this.saving = undefined;
    }
  }

  private async upload(uid: string, worn: readonly ItemDocument[]): Promise<string> {
    const canvas = document.createElement('canvas');
    await dress(canvas, this.body, worn, this.bag.state.images);
    const file = await pngOf(canvas);
    // The avatar's own sheet stays as it is: clothes come off again.
    return storeFile(file, folders.avatar(uid));
  }
}
