/*
 * Watches the user's membership of the event during a visit and sends the user to the start page
 * once a ban is seen. The watcher takes the record's change only as a signal and reads the ban
 * from the shared state.
 */
import { storeMember } from '../../../backend/records/membership';
import { documents } from '../../../catalogue';
import { platform } from '../../../model/platform';
import { said } from '../../texts/said';
import type { Host } from '../core/host';
import { duringVisits } from '../core/visit';
import { FOR_A_MOMENT } from './shared';

/** Sends banned people away, now or as soon as their membership of the event changes. */
duringVisits(({ uid }, host) => {
  const { event } = host.state;
  if (!event?.id) return;
  let told = false;
  return host.backend.records.watch(
    documents.eventMembers(event.id).at(uid),
    () => {
      // Further changes may come while the dialog is open; `told` keeps them from opening a second
      // one.
      if (told || !host.state.instagramUser?.ban) return;
      told = true;
      void turnAway(host);
    },
    (error) => console.warn('The membership of this event is not watched.', error),
  );
});

async function turnAway({ dialogs, backend, state, go }: Host): Promise<void> {
  await dialogs.ask({
    title: said('Você está banido'),
    text: said(
      `Envie um email para ${platform.supportMail} pedindo a remoção do seu ban para que possamos analisar e te liberar para utilizar nossos serviços`,
    ),
    ...FOR_A_MOMENT,
  });
  // A failed store is only logged, so the user is led away regardless.
  await storeMember(backend, state.event!, state.instagramUser!).catch((error: unknown) =>
    console.warn(error),
  );
  go.link('/');
}
