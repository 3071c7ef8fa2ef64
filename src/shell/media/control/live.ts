import { platform } from '../../../model/platform';
import type { DialogOptions } from '../../kit/dialogs/dialog-options';
import { filmFrom, linkFrom } from '../../services/link-from';
import { askWords, showPanel, type Panel } from './ask-words';
import './room-control.texts';
import { showToAll } from './room-film';

/** Where the studio gives out its links. */
const STUDIO = { src: '/assets/img/streamyard.png' };

const askLink = (page: Panel, question: DialogOptions, read = linkFrom) =>
  askWords(page, question, { label: page.text('LIVE_LINK'), read });

/** Leads the user through a live show: the studio in a window of its own, the link for guests, then the film itself. */
export async function Live(page: Panel): Promise<boolean> {
  const { go, state, text } = page;
  go.link(platform.liveStudio, 'window');
  const link = await askLink(page, {
    title: text('LIVE_BEGIN'),
    text: text('LIVE_BEGIN_TEXT'),
    picture: STUDIO,
    cancel: text('LIVE_LEAVE'),
    confirm: text('LIVE_SAVE'),
  });
  if (link === undefined) return leave(page);
  if (!link) return askInviteLink(page);
  state.liveLink = link;
  return askForEmbed(page);
}

async function leave(page: Panel): Promise<false> {
  await showPanel(page);
  return false;
}

/** Without a link nobody can be asked in: the user is asked until there is one, or they leave. */
export async function askInviteLink(page: Panel): Promise<boolean> {
  const { dialogs, state, text } = page;
  const question = {
    title: text('LIVE_INVITE'),
    text: text('LIVE_INVITE_TEXT'),
    picture: STUDIO,
    cancel: text('LIVE_LEAVE'),
    confirm: text('LIVE_SAVE'),
  };
  let link = await askLink(page, question);
  while (link === '') {
    await dialogs.ask({ title: text('LIVE_FAULT'), text: text('LIVE_NO_INVITE') });
    link = await askLink(page, question);
  }
  if (link === undefined) return leave(page);
  state.liveLink = link;
  return askForEmbed(page);
}

/** True when everybody in the room sees the live show. */
export async function askForEmbed(page: Panel): Promise<boolean> {
  const { dialogs, text } = page;
  const question = { title: text('LIVE_GO'), text: text('LIVE_GO_TEXT'), confirm: text('LIVE_END') };
  const film = await askLink(page, question, filmFrom);
  try {
    if (film) await showToAll(page, film);
  } finally {
    await showPanel(page);
  }
  if (!film) await dialogs.ask({ title: text('LIVE_FAULT'), text: text('LIVE_NO_FILM') });
  return Boolean(film);
}
