import { InjectionToken } from '@angular/core';

/** The object that screens read what is handed over to them from. */
export const SHARED_STATE = new InjectionToken<object>('the fields that all screens share');
