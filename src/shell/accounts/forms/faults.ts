import { SHORTEST_PASSWORD } from '../../../model/user';

/** Each field with the key of the text that says what is wrong with it. */
export type Faults = Partial<Record<'name' | 'email' | 'password' | 'again' | 'consent', string>>;

interface Login {
  email: string;
  password: string;
  consent: boolean;
}

export function loginFaults({ email, password, consent }: Login, consentNeeded: string): Faults {
  return present({
    email: email ? '' : 'GAME_USERLOGIN_COMPONENT_15',
    password: password.length < SHORTEST_PASSWORD ? 'GAME_USERLOGIN_COMPONENT_16' : '',
    consent: consent ? '' : consentNeeded,
  });
}

export function signUpFaults(values: Login & { name: string; again: string }, consentNeeded: string): Faults {
  const { name, password, again } = values;
  return present({
    name: name.trim() ? '' : 'GAME_USERLOGIN_COMPONENT_14',
    again: again === password ? '' : 'GAME_USERLOGIN_COMPONENT_17',
    ...loginFaults(values, consentNeeded),
  });
}

function present(faults: Faults): Faults {
  return Object.fromEntries(Object.entries(faults).filter(([, key]) => key));
}
