import type { ServiciosApp } from '../../core/servicios';
import { eligeArchivo } from '../../kits/dom';
import { registra, TORV } from '../../torv';
import { enCola, LIM_BYTES } from '../importar';
import type { Traido } from './inserta';

/** Brings the documents of word processors to the sheet. What reads them comes with the first one. */
export const ImportarDocx = {
  LIM_BYTES,
  /** What it put on the sheet; null when the user cancelled, undefined when it stopped before asking. */
  abre: (file: File, app: ServiciosApp = TORV.App!): Promise<Traido | null | undefined> =>
    enCola(async () => (await import('./abre')).abre(file, app)),
  elige(app: ServiciosApp = TORV.App!): void {
    const acepta = '.docx,.docm,application/vnd.openxmlformats-officedocument.wordprocessingml.document';
    eligeArchivo(acepta, (file) => void ImportarDocx.abre(file, app));
  },
};

declare module '../../torv' {
  interface Modulos {
    ImportarDocx: typeof ImportarDocx;
  }
}
registra('ImportarDocx', ImportarDocx);
