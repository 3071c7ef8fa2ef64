/*
 * Lists the things that the desk shelf offers, in the order in which it shows them. Each entry
 * joins a label key, a picture and a recipe, and documents also carry a media type. Importing the
 * texts here registers the labels for whoever uses the list.
 */
import { EASEL_RECIPE, POST_IT_RECIPE, SHEET_RECIPE, TEXT_DOCUMENT_RECIPE } from '../../../model/platform';
import type { TextKey } from '../../texts/keys';
import './desk.texts';

/** What lies on desks. Documents have the type by which the service of shared documents makes them. */
export interface DeskThing {
  id: 'postitImg' | 'docs' | 'excel' | 'powerpoint' | 'draw';
  text: TextKey;
  picture: string;
  /**
   * Absent for the note, which is no shared document.
   */
  type?: string;
  /** The recipe by which it is sold. */
  recipe: string;
}

const picture = (name: string) => `/assets/game-ui/desk/${name}.png`;
/**
 * `shared('document')` gives `application/vnd.google-apps.document`.
 */
const shared = (name: string) => `application/vnd.google-apps.${name}`;

/**
 * Slides and drawings share one recipe, so a recipe alone doesn't tell which thing was meant; the
 * `id` does.
 */
export const DESK_THINGS: readonly DeskThing[] = [
  { id: 'postitImg', text: 'NOTE_POSTIT', picture: picture('g31611'), recipe: POST_IT_RECIPE },
  {
    ...{ id: 'docs', text: 'NOTE_TEXT', picture: picture('g31611B') },
    ...{ type: shared('document'), recipe: TEXT_DOCUMENT_RECIPE },
  },
  {
    ...{ id: 'excel', text: 'NOTE_SHEET', picture: picture('g31611C') },
    ...{ type: shared('spreadsheet'), recipe: SHEET_RECIPE },
  },
  {
    ...{ id: 'powerpoint', text: 'NOTE_SLIDES', picture: picture('g31611D') },
    ...{ type: shared('presentation'), recipe: EASEL_RECIPE },
  },
  {
    ...{ id: 'draw', text: 'NOTE_DRAWING', picture: picture('g31611E') },
    ...{ type: shared('drawing'), recipe: EASEL_RECIPE },
  },
];
