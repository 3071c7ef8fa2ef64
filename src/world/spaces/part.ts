import type { SpaceId } from '../../model/same-space';
import type { WorldPart } from '../client/part';

/** Lets the user choose among the named pictures of a panorama room. */
export const spacesPart: WorldPart = {
  name: 'spaces',
  enter(client, room) {
    // A space without an id is known by its place in the list.
    const spaces = (room.backgroundPhoto ?? []).flatMap(({ name, id }, place) =>
      name ? [{ name, id: id ?? place }] : [],
    );
    if (spaces.length < 2) return undefined;
    const select = document.createElement('select');
    select.id = 'photoNames';
    for (const { name, id } of spaces) select.add(new Option(name, String(id)));
    const follow = () => (select.value = String(client.visit.mySpace));
    const changed = client.visit.on('space', follow);
    select.addEventListener('change', () => {
      client.visit.mySpace = spaceOf(select.value);
      client.pose.jump(0, 0, 0);
      select.blur();
    });
    document.body.append(select);
    follow();
    return () => {
      client.visit.off(changed);
      select.remove();
    };
  },
};

const spaceOf = (value: string): SpaceId => (Number.isNaN(Number(value)) ? value : Number(value));
