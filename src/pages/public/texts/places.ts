import type { TextTable } from '../../../model/texts/texts-in';

/** What the places are called that one can visit from a public page. */
export const places = {
  plaza: { pt: 'Praça da Fonte', es: 'Plaza de la Fuente', en: 'Fountain Square' },
  lounge: { pt: 'Horizonte', es: 'Horizonte', en: 'Horizonte' },
  workshop: { pt: 'Feito à mão', es: 'Hecho a mano', en: 'Made by hand' },
  panorama: { pt: 'A praça em 360°', es: 'La plaza en 360°', en: 'The square in 360°' },
  company: { pt: 'Associação da Praça', es: 'Asociación de la Plaza', en: 'Friends of the Square' },
  courses: { pt: 'Cursos', es: 'Cursos', en: 'Courses' },
} as const satisfies TextTable<string>;
