import { shellLanguage } from '../../bridge/world-side';
import { noticeText } from '../notices/texts';
import './page.css';

// There is no editor for figures and items yet. Whoever opens its page is told so.
const { title, text = '' } = noticeText('noEditor', shellLanguage() || navigator.language);
const card = document.createElement('section');
card.className = 'pageCard';
card.append(
  Object.assign(document.createElement('h1'), { textContent: title }),
  Object.assign(document.createElement('p'), { textContent: text }),
);
document.body.append(card);
