import type { Entity } from '../../engine/core';
import type { Client } from '../client/client';
import type { End } from '../client/part';

/** Has what is written over a thing read aloud. Its own name alone is no news. */
export function readOut({ notices }: Client, { name }: { name?: string }, text: string): void {
  if (text !== name) notices.read(name ? `${name}: ${text}` : text);
}

/** The panels over each thing. The last one is shown: two would cover each other. */
const hanging = new WeakMap<Entity, Entity[]>();

/** Hangs a panel over a thing. What is said goes before what is written there. Returns the end of it. */
export function hang(panel: Entity, target: Entity, isSaid = false): End {
  const panels = hanging.get(target) ?? [];
  hanging.set(target, panels);
  const showLast = () => {
    for (const one of panels) {
      if (one === panels.at(-1)) one.show();
      else one.hide();
    }
  };
  if (isSaid) panels.push(panel);
  else panels.unshift(panel);
  panel.mount(target);
  showLast();
  return () => {
    const at = panels.indexOf(panel);
    if (at < 0) return;
    panels.splice(at, 1);
    panel.destroy();
    showLast();
  };
}
