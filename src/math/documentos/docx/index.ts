import { registra } from '../../../torv';
import type { ZipAbierto } from '../zip';
import { recorre } from './cuerpo';
import { partesMiradas } from './objetos';
import { abreLectura, partePrincipal } from './partes';
import type { LecturaDocx } from './tipos';

export type { BloqueDocx, BloqueImagen, LecturaDocx, Recorte } from './tipos';

async function lee(zip: ZipAbierto): Promise<LecturaDocx> {
  const { l, cuerpo } = await abreLectura(zip, (await partePrincipal(zip)) ?? 'word/document.xml');
  for (const ruta of partesMiradas(l, cuerpo)) {
    const bytes = l.bin.has(ruta) ? undefined : await zip.lee(ruta);
    if (bytes) l.bin.set(ruta, bytes);
  }
  const bloques = await recorre(l, cuerpo);
  return { bloques, cuenta: l.cuenta, avisos: [...l.avisos.values()], problemas: l.problemas };
}

/** Reads the documents of word processors: texts, formulas and pictures for the sheet, and what cannot come. */
export const DocxLector = { lee, partePrincipal };

declare module '../../../torv' {
  interface Modulos {
    DocxLector: typeof DocxLector;
  }
}
registra('DocxLector', DocxLector);
