export { share } from '../host/core/share-thing';
