/*
 * Opens the duck game's dialog when `mouseFollow` arrives, whatever the message holds.
 */
import { handle } from '../host/core/dispatcher';

handle('mouseFollow', (_message, { open }) => void open.open('mouseFollowModal'));
