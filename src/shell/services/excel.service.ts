import { Injectable } from '@angular/core';
import type { Cell } from './sheets/sheet';
import { readWorkbook, writeWorkbook } from './sheets/workbook';
import { newId } from '../../model/ids';

const WORKBOOK = 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet;charset=UTF-8';

/** Reads and writes workbooks. A line of a sheet is a record whose fields are named by the first line. */
@Injectable({ providedIn: 'root' })
export class ExcelService {
  /** The lines of the first sheet. The content is bytes, or a text with one letter for each byte. */
  read(content: Uint8Array | string, _options?: { type: 'binary' }): Record<string, Cell>[] {
    const bytes =
      typeof content === 'string' ? Uint8Array.from(content, (letter) => letter.charCodeAt(0)) : content;
    return readWorkbook(bytes).lines.map(({ record }) => record);
  }

  exportAsExcelFile(records: readonly object[], name: string): void {
    download(writeWorkbook(records), `${name}.xlsx`);
  }

  saveAsExcelFile(content: Uint8Array, name: string): void {
    download(content, `${name}_export_${newId()}.xlsx`);
  }
}

function download(content: Uint8Array, name: string): void {
  const address = URL.createObjectURL(new Blob([new Uint8Array(content)], { type: WORKBOOK }));
  const link = Object.assign(document.createElement('a'), { href: address, download: name });
  link.click();
  // Some browsers begin to read only now.
  setTimeout(() => URL.revokeObjectURL(address), 60_000);
}
