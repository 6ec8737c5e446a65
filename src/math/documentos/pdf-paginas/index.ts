import { registra } from '../../../torv';
import { escribeRango, LIM, leeRango } from './rango';
import { letrasNormales, renglones } from './texto';

export type { Trozo } from './texto';

const MAX_AUMENTO = 4;

/** How much a page grows to be so many px on its longer side. */
function escala(ancho: number, alto: number, lado = 1600): number {
  const mayor = Math.max(ancho || 0, alto || 0);
  return mayor > 0 ? Math.min(MAX_AUMENTO, lado / mayor) : 1;
}

const MUESTRA = 4 * 1024 * 1024;
const MINIMO = 200;

/** A program that opened a PDF as text and saved it has replaced most of its bytes, and its pages come out blank. */
function guardadoComoTexto(bytes: Uint8Array): { danado: boolean; reemplazos: number; altos: number } {
  let [reemplazos, altos] = [0, 0];
  for (let i = 0; i < Math.min(bytes.length, MUESTRA); i++) {
    if (bytes[i]! < 0x80) continue;
    altos++;
    if (bytes[i] !== 0xef || bytes[i + 1] !== 0xbf || bytes[i + 2] !== 0xbd) continue;
    reemplazos++;
    altos += 2;
    i += 2;
  }
  return { danado: reemplazos > MINIMO && 3 * reemplazos >= altos / 2, reemplazos, altos };
}

/** What bringing pages of a PDF has to reckon. */
export const PdfPaginas = { LIM, leeRango, escribeRango, escala, renglones, letrasNormales, guardadoComoTexto };

declare module '../../../torv' {
  interface Modulos {
    PdfPaginas: typeof PdfPaginas;
  }
}
registra('PdfPaginas', PdfPaginas);
