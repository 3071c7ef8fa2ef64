import '../play/play.css';
import './roulette.css';
import { newId } from '../../model/ids';
import { Roulette } from './roulette';

const address = new URL(location.href);
const named = address.searchParams.get('id') ?? '';
// Whoever names no wheel gets one of their own, whose address they can pass on.
const id = /^[^/]{1,200}$/.test(named) && !/^\.\.?$/.test(named) ? named : newId();
address.searchParams.set('id', id);
history.replaceState(null, '', address);

void new Roulette(id, address.searchParams.get('uid') ?? '').start();
