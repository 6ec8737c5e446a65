import type { CintaPropia } from '../tipos';

/** Settings of the view that are saved with the sheet. */
function pon(cinta: CintaPropia, clave: 'rulers' | 'snap', on: boolean): void {
  cinta.doc.meta[clave] = on;
  cinta.sheet.refreshView();
  cinta.app.markDirty();
}

export const ponReglas = (cinta: CintaPropia, on: boolean): void => pon(cinta, 'rulers', on);
export const ponIman = (cinta: CintaPropia, on: boolean): void => pon(cinta, 'snap', on);
