/** What the social network tells of a user's pages and their media. */
export interface SocialPage {
  id: string;
  name: string;
}

export interface Medium {
  id: string | number;
  ig_id?: string;
  comments_count?: number;
  like_count?: number;
  media_url?: string;
  timestamp?: string;
  /** Of the examples that stand there at first. */
  thumbnail?: string;
  comments?: number;
}

const VERSION = 'v10.0';
const MEDIUM_FIELDS = 'ig_id,comments_count,like_count,media_url,timestamp';

/** Asks the network's data interface in the name of a connected user. */
export class SocialGraph {
  constructor(
    private readonly host: string,
    private readonly token: string,
  ) {}

  async pages(): Promise<SocialPage[]> {
    return (await this.ask<{ data?: SocialPage[] }>('me/accounts')).data ?? [];
  }

  /** The business account that a page is linked to. */
  async accountOf(page: SocialPage): Promise<string | undefined> {
    const fields = 'instagram_business_account';
    const found = await this.ask<{ instagram_business_account?: { id: string } }>(page.id, { fields });
    return found.instagram_business_account?.id;
  }

  async mediaOf(account: string): Promise<Pick<Medium, 'id'>[]> {
    return (await this.ask<{ data?: Pick<Medium, 'id'>[] }>(`${account}/media`)).data ?? [];
  }

  medium({ id }: Pick<Medium, 'id'>): Promise<Medium> {
    return this.ask<Medium>(String(id), { fields: MEDIUM_FIELDS });
  }

  private async ask<Answer>(path: string, keys: Record<string, string> = {}): Promise<Answer> {
    const query = new URLSearchParams({ ...keys, access_token: this.token });
    const answer = await fetch(`${this.host}/${VERSION}/${path}?${query}`);
    if (!answer.ok) throw new Error(`The social network answered ${answer.status}.`);
    return (await answer.json()) as Answer;
  }
}
