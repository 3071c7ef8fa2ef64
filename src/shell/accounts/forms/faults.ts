/*
 * Checks what was typed into the account forms before anything is sent. Both checks return only
 * the fields that are wrong, and sign-up adds name and repeated password to the login checks.
 */
import { isBlank } from '../../../model/texts/letters';
import { SHORTEST_PASSWORD } from '../../../model/user';
import type { TextKey } from '../../texts/keys';

/** Each field with the key of the text that says what is wrong with it. */
export type Faults = Partial<Record<'name' | 'email' | 'password' | 'again' | 'consent', TextKey>>;

interface Login {
  email: string;
  password: string;
  consent: boolean;
}

/**
 * Without consentNeeded an unticked box is no fault, since its key is then undefined.
 */
export function loginFaults({ email, password, consent }: Login, consentNeeded?: TextKey): Faults {
  return present({
    email: email ? undefined : 'GAME_USERLOGIN_COMPONENT_15',
    password: password.length < SHORTEST_PASSWORD ? 'GAME_USERLOGIN_COMPONENT_16' : undefined,
    consent: consent ? undefined : consentNeeded,
  });
}

export function signUpFaults(
  values: Login & { name: string; again: string },
  consentNeeded?: TextKey,
): Faults {
  const { name, password, again } = values;
  return present({
    name: isBlank(name) ? 'GAME_USERLOGIN_COMPONENT_14' : undefined,
    again: again === password ? undefined : 'GAME_USERLOGIN_COMPONENT_17',
    ...loginFaults(values, consentNeeded),
  });
}

/**
 * AccountForm.attempt counts the keys to decide whether it may go on, so a key left with the value
 * undefined would block a correct form.
 */
function present(faults: Faults): Faults {
  return Object.fromEntries(Object.entries(faults).filter(([, key]) => key));
}
