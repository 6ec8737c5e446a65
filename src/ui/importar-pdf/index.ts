import type { ServiciosApp } from '../../core/servicios';
import { eligeArchivo } from '../../kits/dom';
import { registra, TORV } from '../../torv';
import { enCola } from '../importar';

/** Brings pages of a PDF to the sheet: as pictures, a piece of one, or their text. The reader comes with the first. */
export const ImportarPdf = {
  abre: (file: File, app: ServiciosApp = TORV.App!): Promise<void> =>
    enCola(async () => (await import('./abre')).abre(file, app)),
  elige(app: ServiciosApp = TORV.App!): void {
    eligeArchivo('.pdf,application/pdf', (file) => void ImportarPdf.abre(file, app));
  },
};

declare module '../../torv' {
  interface Modulos {
    ImportarPdf: typeof ImportarPdf;
  }
}
registra('ImportarPdf', ImportarPdf);
