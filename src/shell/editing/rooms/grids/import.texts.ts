/*
 * Registers the words for building a room from a spreadsheet, in three languages, and adds their
 * keys to the type of known texts. They follow the course of an import: choosing a file, refusing
 * it, listing faulty lines, comparing new and old, asking before the view changes, and reporting
 * the end. ImportLayoutComponent imports the module for its effect and picks the texts by key,
 * partly through its table of faults.
 */
import { addTexts } from '../../../texts/dictionary';

/**
 * Entries with a bar hold the form for one and then the form for several, as in "wall|walls"; each
 * language needs both, in that order. SHEET_OTHER ends in a colon because the names of the missing
 * columns are put right behind it, which gives "Missing columns: a, b" for two columns a and b.
 * SHEET_NOT_READ also answers a file that is too large, so its wording must suit that case too.
 * The texts for single faults, such as SHEET_NO_NUMBER, are sentence ends without a subject and
 * start in lower case. Those that say nothing has changed hold because reading a file doesn't
 * write to the room.
 */
export const texts = addTexts({
  SHEET_TITLE: {
    pt: 'Montar com uma planilha',
    es: 'Montar con una hoja de cálculo',
    en: 'Build from a spreadsheet',
  },
  SHEET_HINT: {
    pt: 'Cada linha é uma parte da sala com sua imagem, paredes e passagens. Antes de mudar algo, mostramos o que cada linha faz.',
    es: 'Cada línea es una parte de la sala con su imagen, paredes y pasos. Antes de cambiar algo mostramos qué hace cada línea.',
    en: 'Each line is a part of the room with its picture, walls and ways. Before anything changes you see what each line does.',
  },
  SHEET_CHOOSE: { pt: 'Escolher planilha', es: 'Elegir hoja', en: 'Choose a spreadsheet' },
  SHEET_EXAMPLE: { pt: 'Baixar um exemplo', es: 'Descargar un ejemplo', en: 'Download an example' },
  SHEET_ONE_FILE: {
    pt: 'Escolha um arquivo só.',
    es: 'Elige un solo archivo.',
    en: 'Cannot use multiple files',
  },
  SHEET_NOT_READ: {
    pt: 'Este arquivo não é uma planilha que se possa ler. Nada mudou.',
    es: 'Este archivo no es una hoja que se pueda leer. Nada cambió.',
    en: 'This file isn’t a spreadsheet that can be read. Nothing has changed.',
  },
  SHEET_OTHER: {
    pt: 'Esta planilha é de outra coisa. Nada mudou. Faltam as colunas:',
    es: 'Esta hoja es de otra cosa. Nada cambió. Faltan las columnas:',
    en: 'This spreadsheet is about something else. Nothing has changed. Missing columns:',
  },
  SHEET_NOT_SAVED: {
    pt: 'A sala não foi salva e ficou como estava.',
    es: 'La sala no se guardó y quedó como estaba.',
    en: 'The room wasn’t saved and is as it was.',
  },
  SHEET_FAULTY: {
    pt: 'linha com erro.|linhas com erro.',
    es: 'línea con error.|líneas con error.',
    en: 'line with mistakes.|lines with mistakes.',
  },
  SHEET_MEND: {
    pt: 'Corrija a planilha e escolha-a de novo. Nada mudou.',
    es: 'Corrige la hoja y elígela de nuevo. Nada cambió.',
    en: 'Fix the spreadsheet and choose it again. Nothing has changed.',
  },
  SHEET_NEW: { pt: 'A sala passa a ter', es: 'La sala pasará a tener', en: 'The room will have' },
  SHEET_OLD: { pt: 'No lugar de', es: 'En lugar de', en: 'In place of' },
  SHEET_CELLS: { pt: 'parte|partes', es: 'parte|partes', en: 'part|parts' },
  SHEET_WALLS: { pt: 'parede|paredes', es: 'pared|paredes', en: 'wall|walls' },
  SHEET_CELL: { pt: 'Parte de', es: 'Parte de', en: 'Part from' },
  SHEET_LINE: { pt: 'Linha', es: 'Línea', en: 'Line' },
  SHEET_MORE: { pt: 'Mostrar mais', es: 'Mostrar más', en: 'Show more' },
  SHEET_APPLY: { pt: 'Montar a sala assim', es: 'Montar así la sala', en: 'Build the room like this' },
  SHEET_ROUND: {
    pt: 'Trocar os ladrilhos por imagens de 360°?',
    es: '¿Cambiar las baldosas por imágenes de 360°?',
    en: 'Swap the tiles for 360° pictures?',
  },
  SHEET_ROUND_TEXT: {
    pt: 'Esta sala deixa de ser vista de cima: todos passam a estar dentro das imagens da planilha. O que está montado aqui some da vista, até você desfazer.',
    es: 'Esta sala deja de verse desde arriba: todos estarán dentro de las imágenes de la hoja. Lo que hay montado aquí se pierde de vista hasta que lo deshagas.',
    en: 'This room will no longer be seen from above: everybody will stand inside the spreadsheet’s pictures. What is set up here goes out of sight until you undo it.',
  },
  SHEET_DONE: { pt: 'Atualizado', es: 'Actualizado', en: 'Updated' },
  SHEET_DONE_TEXT: {
    pt: 'Excel processado com sucesso',
    es: 'La hoja se procesó correctamente',
    en: 'The spreadsheet was processed',
  },
  SHEET_NO_NUMBER: { pt: 'não é um número', es: 'no es un número', en: 'isn’t a number' },
  SHEET_NO_SIZE: { pt: 'precisa ser maior que 0', es: 'debe ser mayor que 0', en: 'must be above 0' },
  SHEET_NO_ADDRESS: {
    pt: 'não é um endereço da web',
    es: 'no es una dirección web',
    en: 'isn’t a web address',
  },
  SHEET_NO_SPACE: {
    pt: 'não cabe mais na sala: tire linhas ou caminhos',
    es: 'ya no cabe en la sala: quita líneas o caminos',
    en: 'no longer fits into the room: leave out lines or ways',
  },
  SHEET_MISSING: { pt: 'está vazio', es: 'está vacío', en: 'is empty' },
});

/**
 * Extends the interface by declaration merging, which works only in a module, so the file needs
 * its import or export. Taking the type from `texts` means that a key added or renamed above is
 * known here at once, and uses of the old name stop compiling.
 */
declare module '../../../texts/keys' {
  interface FeatureTexts {
    importLayout: typeof texts;
  }
}
