import { Entity, type EntityClass } from '../../engine/core';
import { streamedClasses, type UserCreateData } from '../../game/streamed-classes';
import type { Client } from '../client/client';

/** An own figure of another connection that comes so long after the own entry is a later login of the account. */
const LATER_LOGIN = 60_000;
const HOME = '/';

/**
 * Somebody as the game server streams them. In 3D rooms that brings signs and voice; where people stand is told by
 * presence. The name of the class is the stream's.
 */
export function streamedPerson(client: Client): EntityClass<UserCreateData> {
  const own = new Set<Entity>();
  let enteredAt = Date.now();
  client.on('entered', () => (enteredAt = Date.now()));

  return class StreamedPerson extends Entity {
    static override readonly classId = streamedClasses.user.classId;
    readonly streamSections = streamedClasses.user.sections;
    private readonly uid: string;

    constructor([id, username, uid]: UserCreateData) {
      super(id);
      this.uid = uid;
      if (!client.people.find(uid)) client.people.meet({ uid, full_name: username });
      if (uid === client.uid) this.join();
    }

    streamSectionData(section: string, data: string): void {
      const person = client.people.find(this.uid);
      if (!person) return;
      const { signs, record, uid } = person;
      if (section === 'speech') signs.speech = data;
      // Who is muted stays so until another sign says otherwise.
      else if (section === 'action' && (data || signs.action !== 'noword')) signs.action = data;
      else if (section === 'volume' && data) signs.volume = Math.sign(Number(data)) as -1 | 0 | 1;
      else if (section === 'username' && data && !record.full_name)
        client.people.meet({ uid, full_name: data });
    }

    override destroy(): void {
      // After a break of the line the old connection's figure may still be there for a while.
      if (own.delete(this) && own.size === 0) enteredAt = Date.now();
      const person = client.people.find(this.uid);
      if (person) person.signs.action = person.signs.speech = '';
      // Presence knows better than the stream whether somebody has gone.
      if (person && !person.position && person.uid !== client.uid) client.people.leave(person.uid);
      super.destroy();
    }

    /** An account is in a room once: the earlier login gives way. */
    private join(): void {
      const isLater = own.size > 0 && Date.now() - enteredAt > LATER_LOGIN;
      own.add(this);
      if (!isLater || client.page.debugging) return;
      client.engine.stop();
      (window.top ?? window).location.assign(HOME);
    }
  };
}
