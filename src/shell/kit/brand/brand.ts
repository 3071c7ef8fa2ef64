export { PRODUCT } from '../../../model/platform';
