import { Entity, type EntityClass } from '../../engine/core';
import { standing } from '../../game/direction';
import { readHands } from '../../game/hands';
import { readStanding, type Standing } from '../../game/standing';
import { streamedClasses, type UserCreateData } from '../../game/streamed-classes';
import type { PositionDocument } from '../../model/position';
import type { Client } from '../client/client';
import type { Person, Streamed } from '../client/people';
import { nameFromServer } from './names';

/** An own figure of another connection that comes so long after the own entry is a later login of the account. */
const LATER_LOGIN = 60_000;
/** The site's own first page, which says why. */
const HOME = '/#elsewhere';

/**
 * Somebody as the game server streams them. In 3D rooms that brings signs and voice; where people stand is told by
 * presence. In rooms of tiles the server moves them too. The name of the class is the stream's.
 */
export function streamedPerson(client: Client): EntityClass<UserCreateData> {
  let enteredAt = performance.now();
  client.on('entered', () => (enteredAt = performance.now()));

  /** An account is in a room once: the earlier login gives way. */
  const giveWay = () => {
    if (client.page.debugging || performance.now() - enteredAt < LATER_LOGIN) return;
    client.engine.stop();
    (window.top ?? window).location.assign(HOME);
  };

  return class StreamedPerson extends Entity implements Streamed {
    static override readonly classId = streamedClasses.user.classId;
    readonly streamSections = streamedClasses.user.sections;
    direction = 'stop';
    standing: Standing | undefined;
    /** Where they are by that. */
    private place: PositionDocument | undefined;
    private readonly uid: string;

    constructor([id, username, uid]: UserCreateData) {
      super(id);
      this.uid = uid;
      client.people.streamed.set(uid, this);
      if (!client.people.find(uid)) client.people.meet({ uid, ...nameFromServer(uid, username) });
      if (uid === client.uid && id !== client.people.ownEntity) giveWay();
    }

    streamSectionData(section: string, data: string): void {
      if (section === 'direction') this.direction = data || standing(this.direction);
      const person = client.people.find(this.uid);
      if (!person) return;
      const { signs, record, uid } = person;
      if (section === 'speech') signs.speech = data;
      // The server keeps a lasting sign through passing ones, so an empty one is meant.
      else if (section === 'action') signs.action = data;
      else if (section === 'volume' && data) signs.volume = Math.sign(Number(data)) as -1 | 0 | 1;
      else if (section === 'Om' && data) person.looks = Number(data);
      else if (section === 'hands') person.hands = readHands(data);
      else if (section === 'standing') this.stand(person, readStanding(data));
      else if ((section === 'hitPoints' || section === 'staminaPoints') && data && person.fight)
        person.fight[section] = Number(data);
      else if (section === 'username' && data && !record.full_name)
        client.people.meet({ uid, ...nameFromServer(uid, data) });
    }

    /** Presence knows better, where there is any. */
    private stand({ uid, position }: Person, standing: Standing | undefined): void {
      this.standing = standing;
      if (!standing || uid === client.uid || (position && position !== this.place)) return;
      const { x, y, z, yaw, space } = standing;
      this.place = { uid, x, y, z, o: yaw, sp: space };
      client.people.move(this.place);
    }

    standThere(): void {
      const person = client.people.find(this.uid);
      if (!person) return;
      person.position = undefined;
      this.stand(person, this.standing);
    }

    override destroy(): void {
      const { streamed } = client.people;
      if (streamed.get(this.uid) === this) streamed.delete(this.uid);
      const person = client.people.find(this.uid);
      if (person) {
        person.signs.action = person.signs.speech = '';
        person.hands = undefined;
      }
      // Presence knows better than the stream whether somebody has gone.
      const isPresent = person?.position && person.position !== this.place;
      if (person && !isPresent && person.uid !== client.uid) client.people.leave(person.uid);
      super.destroy();
    }
  };
}
