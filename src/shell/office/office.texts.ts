/*
 * Adds the office's texts to the dictionary in Portuguese, Spanish and English. That happens on
 * import, which is why `office.ts` and `own-companies.component.ts` import this module without
 * taking a name from it. Some entries are only parts of a sentence: `findPerson` puts a name and a
 * question mark after `WORKER_FOUND_TEXT`, so its final space must stay. `groupOf` builds the
 * `WORKER_GROUP_` keys from a number, so a search for the full key does not find that use, and
 * each number in `WORKER_GROUPS` needs its entry here.
 */
import { addTexts } from '../texts/dictionary';

/** The back office: its frame, the company's own page, and its people. */
export const texts = addTexts({
  OFFICE: { pt: 'Escritório', es: 'Oficina', en: 'Back office' },
  OFFICE_UNNAMED: { pt: 'Indefinido', es: 'Indefinido', en: 'Unnamed' },
  OFFICE_NAV: { pt: 'Áreas do escritório', es: 'Áreas de la oficina', en: 'Areas of the back office' },
  OFFICE_COMPANY: { pt: 'Empresa', es: 'Empresa', en: 'Company' },
  OFFICE_PEOPLE: { pt: 'Equipe', es: 'Equipo', en: 'Team' },
  OFFICE_ROOMS: { pt: 'Salas', es: 'Salas', en: 'Rooms' },
  OFFICE_PRESENCE: { pt: 'Presença', es: 'Presencia', en: 'Presence' },
  OFFICE_WALLET: { pt: 'Carteira', es: 'Billetera', en: 'Wallet' },
  OFFICE_AGENDA: { pt: 'Agenda', es: 'Agenda', en: 'Agenda' },
  OFFICE_SITE: { pt: 'Ver o site', es: 'Ver el sitio', en: 'Visit the site' },
  OFFICE_RIGHT_SUPER: {
    pt: 'Você administra a plataforma',
    es: 'Administras la plataforma',
    en: 'You run the platform',
  },
  OFFICE_RIGHT_EDIT: {
    pt: 'Você administra a empresa',
    es: 'Administras la empresa',
    en: 'You run this company',
  },
  OFFICE_RIGHT_NONE: { pt: 'Você pode olhar', es: 'Puedes mirar', en: 'You can look around' },
  OFFICE_OWN: {
    pt: 'Quer abrir uma empresa sua? Escreva a',
    es: '¿Quieres abrir una empresa tuya? Escribe a',
    en: 'Would you like to open a company of your own? Write to',
  },
  OFFICE_NO_COMPANY: {
    pt: 'Nenhuma empresa aberta',
    es: 'Ninguna empresa abierta',
    en: 'No company is open',
  },
  OFFICE_NO_COMPANY_TEXT: {
    pt: 'O endereço do escritório diz de qual empresa ele é. Peça o link a quem a administra.',
    es: 'La dirección de la oficina dice de qué empresa es. Pide el enlace a quien la administra.',
    en: 'The address says whose office this is. Ask whoever runs the company for the link.',
  },
  OFFICE_MISSING_TEXT: {
    pt: 'Não há empresa neste endereço. Confira o link.',
    es: 'No hay ninguna empresa en esta dirección. Revisa el enlace.',
    en: 'There’s no company at this address. Check the link.',
  },
  OFFICE_WHICH: { pt: 'Qual empresa?', es: '¿Qué empresa?', en: 'Which company?' },
  OFFICE_NOT_FOUND: { pt: 'Nada com esse nome', es: 'Nada con ese nombre', en: 'Nothing by that name' },

  COMPANY_NAME: { pt: 'Nome', es: 'Nombre', en: 'Name' },
  COMPANY_MISSION: { pt: 'Missão', es: 'Misión', en: 'Mission' },
  COMPANY_VALUES: { pt: 'Valores', es: 'Valores', en: 'Values' },
  COMPANY_DESCRIPTION: { pt: 'Descrição', es: 'Descripción', en: 'Description' },
  COMPANY_ATTRACTIONS: { pt: 'Atrações', es: 'Atracciones', en: 'Attractions' },
  COMPANY_CODE: { pt: 'Código', es: 'Código', en: 'Code' },
  COMPANY_CODE_HINT: {
    pt: 'Com ele as pessoas encontram a empresa ao entrar.',
    es: 'Con él las personas encuentran la empresa al entrar.',
    en: 'People find the company by it when they log in.',
  },
  COMPANY_WEBSITE: { pt: 'Site', es: 'Sitio web', en: 'Website' },
  COMPANY_NAME_MISSING: {
    pt: 'A empresa precisa de um nome.',
    es: 'La empresa necesita un nombre.',
    en: 'The company needs a name.',
  },
  COMPANY_NEWER: {
    pt: 'Outra pessoa mudou estes dados enquanto você escrevia.',
    es: 'Otra persona cambió estos datos mientras escribías.',
    en: 'Somebody else has changed these details since you began to write.',
  },
  COMPANY_NEWER_REPLACE: { pt: 'Salvar os meus', es: 'Guardar los míos', en: 'Save mine' },
  COMPANY_WAITS: {
    pt: 'A pessoa entrou na equipe, mas os dados da empresa esperam.',
    es: 'La persona entró en el equipo, pero los datos de la empresa esperan.',
    en: 'The person is on the team, but the company’s details wait.',
  },
  COMPANY_SAVED: { pt: 'Dados salvos', es: 'Datos guardados', en: 'Saved' },
  COMPANY_SAVED_TEXT: {
    pt: 'Dados de empresa salvos',
    es: 'Se guardaron los datos de la empresa',
    en: 'The company’s details have been saved',
  },

  PERSON_EMAIL: { pt: 'Adicionar pelo e-mail', es: 'Agregar por correo', en: 'Add by email' },
  PERSON_EMAIL_MISSING: { pt: 'Digite um e-mail.', es: 'Escribe un correo.', en: 'Enter an email address.' },
  PERSON_ADD: { pt: 'Adicionar', es: 'Agregar', en: 'Add' },
  OFFICE_TAKE_OUT: { pt: 'Tirar', es: 'Quitar', en: 'Remove' },
  PERSON_NOT_FOUND: { pt: 'Email não encontrado', es: 'Correo no encontrado', en: 'Email not found' },
  PERSON_NOT_FOUND_TEXT: {
    pt: 'Digite um novo email e tente novamente',
    es: 'Escribe otro correo e inténtalo de nuevo',
    en: 'Enter another email address and try again',
  },
  PERSON_FOUND: { pt: 'Email encontrado', es: 'Correo encontrado', en: 'Email found' },
  WORKER_FOUND_TEXT: {
    pt: 'O nome do seu colaborador é ',
    es: '¿El nombre de tu colaborador es ',
    en: 'Is your colleague’s name ',
  },
  WORKERS_EMPTY: {
    pt: 'Ninguém na equipe ainda',
    es: 'Aún no hay nadie en el equipo',
    en: 'Nobody on the team yet',
  },
  WORKERS_EMPTY_TEXT: {
    pt: 'Adicione pelo e-mail quem trabalha com você.',
    es: 'Agrega por su correo a quienes trabajan contigo.',
    en: 'Add the people you work with by their email.',
  },
  WORKERS_SEARCH: { pt: 'Procurar na equipe', es: 'Buscar en el equipo', en: 'Search the team' },
  WORKER_ADMIN: { pt: 'Administra a empresa', es: 'Administra la empresa', en: 'Runs the company' },
  WORKER_ADMIN_HINT: {
    pt: 'Muda tudo o que está no escritório, e a equipe também.',
    es: 'Cambia todo lo que hay en la oficina, y también el equipo.',
    en: 'Changes everything in the back office, the team too.',
  },
  WORKER_ADMIN_SELF: {
    pt: 'Só outra pessoa pode tirar isso de você.',
    es: 'Solo otra persona puede quitártelo.',
    en: 'Only somebody else can take this from you.',
  },
  WORKER_GROUP: { pt: 'Grupo', es: 'Grupo', en: 'Group' },
  WORKER_GROUP_NONE: { pt: 'Sem grupo', es: 'Sin grupo', en: 'No group' },
  WORKER_GROUP_1: { pt: 'Direção', es: 'Dirección', en: 'Management' },
  WORKER_GROUP_2: { pt: 'Equipe', es: 'Equipo', en: 'Staff' },
  WORKER_GROUP_3: { pt: 'Atendimento', es: 'Atención', en: 'Front desk' },
  WORKER_GROUP_4: { pt: 'Convidados', es: 'Invitados', en: 'Guests' },
  WORKER_REFRESH: {
    pt: 'Atualizar meu nome e foto',
    es: 'Actualizar mi nombre y foto',
    en: 'Update my name and picture',
  },
  WORKER_PASS: { pt: 'Transferir da carteira', es: 'Transferir de la billetera', en: 'Send from the wallet' },
  WORKER_GONE: {
    pt: 'Esta pessoa não está mais na equipe.',
    es: 'Esta persona ya no está en el equipo.',
    en: 'They’re no longer on the team.',
  },
  WORKER_REMOVE: { pt: 'Tirar da equipe', es: 'Quitar del equipo', en: 'Remove from the team' },
  WORKER_REMOVE_TEXT: {
    pt: 'A pessoa deixa de ser da empresa. A conta dela fica como está.',
    es: 'La persona deja de ser de la empresa. Su cuenta queda como está.',
    en: 'They’ll no longer belong to the company. Their account stays as it is.',
  },
});

/**
 * Interfaces of the same name merge, so this adds the office's entry to the `FeatureTexts` of that
 * module and leaves nothing at run time. `typeof texts` takes the keys from the object above, so a
 * key added or renamed there needs no second list here. The path has to lead to the module that
 * declares the interface, and the property name has to be this feature's own: a second declaration
 * of `office` with another type does not compile.
 */
declare module '../texts/keys' {
  interface FeatureTexts {
    office: typeof texts;
  }
}
