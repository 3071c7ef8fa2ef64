import { Entity, Text } from '../../engine/core';
import type { Client } from '../client/client';
import type { End } from '../client/part';
import { forward } from '../control/yaw';

/** Metres before the user and over the floor, and the size of a letter's pixel there. */
const AHEAD = 4;
const HEIGHT = 2.6;
const PIXEL = 0.006;
const LOOK = {
  font: "600 34px 'Gabarito Variable', sans-serif",
  colour: '#101b40',
  backgroundColour: '#ffffff',
  padding: 22,
  radius: 18,
};
/** Milliseconds that a task stays to be read when it has no end of its own. */
const READ = 12_000;

const open = new WeakMap<Client, End>();

export interface Mission {
  text: string;
  /** Milliseconds to its end, counted down for everybody to see. */
  time?: number;
}

/** Hangs a task over the way ahead. It takes the place of the one before; returns its end. */
export function showMission(client: Client, { text, time }: Mission): End {
  open.get(client)?.();
  const banner = new Entity().mount(client.mainScene);
  const paint = new Text(text, LOOK).origin(0.5, 0.5);
  const { pose, view, engine } = client;
  const ahead = forward(view.cameraAngleX, { x: 0, y: 0, z: 0 });
  banner.translateTo(pose.at.x + ahead.x * AHEAD, pose.at.y + ahead.y * AHEAD, pose.at.z + HEIGHT);
  banner.scaleTo(PIXEL, PIXEL, 1);
  banner.paint = paint;
  const until = engine.time + (time ?? READ);
  const end = () => {
    banner.destroy();
    if (open.get(client) === end) open.delete(client);
  };
  banner.addBehaviour((_one, _delta, now) => {
    const left = Math.ceil((until - now) / 1000);
    if (time !== undefined) paint.text = `${text}\n${clock(Math.max(0, left))}`;
    if (left <= 0) end();
  });
  banner.keep(() => open.get(client) === end && open.delete(client));
  client.once('leaving', end);
  open.set(client, end);
  return end;
}

export const clock = (seconds: number): string =>
  `${Math.floor(seconds / 60)}:${String(seconds % 60).padStart(2, '0')}`;
