/**
 * Nothing here calls what is in this folder: it is promised, by these names, to those who build on the platform.
 *
 * The page-wide services under one import. Most of them bring the backend's client along, so only screens that are
 * loaded on demand import from here: what the first page needs names its service's own file.
 */
import './promised.texts';

export { AppDataService } from '../app-data.service';
export { AuthHttpService } from '../auth-http.service';
export { CompanyService } from '../company.service';
export { ExcelService } from '../excel.service';
export { QuestsService } from './quests.service';
export { SymplaService } from './sympla.service';
export { TranslationService } from '../../texts/translation.service';
export { UserService } from './user.service';
export { WalletService } from '../wallet.service';
