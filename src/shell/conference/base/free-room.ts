interface Room {
  id: string;
  /** The most people that it takes. */
  roomLimit?: number;
}

/**
 * The first room found with a free place; undefined when all are full. Fails where that could not be found out. `limit`
 * is asked where the room as it was noted doesn't say how many it takes.
 */
export async function roomWithPlace(
  rooms: readonly Room[],
  people: (room: string) => Promise<number>,
  limit: (room: string) => Promise<number>,
): Promise<string | undefined> {
  const looks = rooms.map(async ({ id, roomLimit }) => {
    const [present, most] = await Promise.all([people(id), roomLimit ?? limit(id)]);
    if (present >= most) throw new Full();
    return id;
  });
  try {
    return await Promise.any(looks);
  } catch (error) {
    const fault = (error as AggregateError).errors.find((one) => !(one instanceof Full)) as unknown;
    if (fault) throw fault;
    return undefined;
  }
}

class Full extends Error {}
