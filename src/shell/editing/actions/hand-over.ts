import { actionKind, recordOf, type ActionTrigger, type ItemAction } from '../../../model/actions';
import type { AppDataService } from '../../services/app-data.service';

type State = Pick<AppDataService, 'action' | 'secondAction' | 'activeTrigger' | 'activeSecondTrigger'>;

/** Where an action lies while it is edited, and who takes it back. */
export interface Level {
  field: 'action' | 'secondAction';
  trigger: 'activeTrigger' | 'activeSecondTrigger';
  done: 'trigger-action-done' | 'trigger-action-second-done';
}

const FIRST: Level = { field: 'action', trigger: 'activeTrigger', done: 'trigger-action-done' };
const SECOND: Level = {
  field: 'secondAction',
  trigger: 'activeSecondTrigger',
  done: 'trigger-action-second-done',
};

/** Actions inside others are known by the name they are stored under. */
export function levelOf(storedKind: string): Level {
  const kind = actionKind(storedKind);
  return kind && recordOf(kind).second?.kind === storedKind ? SECOND : FIRST;
}

/** The very action that the trigger editor holds in its list. One that was lost meanwhile begins anew. */
export function actionInEdit(storedKind: string, state: State): ItemAction {
  const { field } = levelOf(storedKind);
  const action = (state[field] ??= { kind: storedKind, param: {} });
  action.param ??= {};
  return action;
}

/** False for kinds without settings: opening one shows that there is nothing to set. */
export function hasForm(storedKind: string): boolean {
  const kind = actionKind(storedKind);
  return kind !== undefined && Object.keys(recordOf(kind).fields).length > 0;
}

/** The lists that can follow on what the action reports. None inside other actions: there is no third level. */
export function outcomesOf(storedKind: string): readonly ActionTrigger[] {
  const kind = actionKind(storedKind);
  return kind && levelOf(storedKind) === FIRST ? (recordOf(kind).outcomes ?? []) : [];
}
