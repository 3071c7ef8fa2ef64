export { asItem, type FlatRecord } from '../../../model/room';
