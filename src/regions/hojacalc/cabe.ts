import { calendarioDe } from '../../math/hojacalc/libro/fechas';
import { textoConFormato } from '../../math/hojacalc/libro/formato';
import { numeroRedondo } from '../../math/hojacalc/libro/texto';
import type { CeldaCal, FormatoCelda } from '../../math/hojacalc/libro/tipos';
import { anchoTexto, BORDES, LETRA } from './puro/geometria';

/**
 * What a cell shows in its width. A number never loses digits of its whole part in silence: it shows fewer decimals, and
 * when even that does not fit, a row of signs. A day loses its time first.
 */
export function textoQueCabe(celda: CeldaCal, fmt: FormatoCelda | undefined, ancho: number): string {
  const texto = textoConFormato(celda, fmt);
  const dia = calendarioDe(celda) ? texto.split(' ')[0]! : texto;
  if (dia !== texto && anchoTexto(texto) > ancho && anchoTexto(dia) <= ancho) return dia;
  if (typeof celda[1] !== 'number' || anchoTexto(texto) <= ancho) return texto;
  const caben = Math.max(1, Math.floor((ancho - BORDES) / LETRA));
  const libre = !fmt?.nf && (celda[2] === null || celda[2] === undefined);
  const entera = String(Math.trunc(Math.abs(celda[1]))).length;
  for (let cifras = Math.min(11, caben); libre && cifras >= Math.max(1, Math.min(entera, 12)); cifras--) {
    const corto = numeroRedondo(celda[1], cifras);
    if (corto.length <= caben) return corto;
  }
  return '#'.repeat(caben);
}
