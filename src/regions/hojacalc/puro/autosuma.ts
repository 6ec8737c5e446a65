import { LIM } from '../../../math/hojacalc/libro/limites';
import { type Elegido, rangoTxt, ultimaFila } from '../../../math/hojacalc/libro/rangos';
import type { HojaCal, Rectangulo } from '../../../math/hojacalc/libro/tipos';

export interface Sumas {
  celdas: { r: number; c: number; formula: string }[];
}

// A sum of one cell is written as a range too, which grows when a row goes in.
const suma = (R: Rectangulo): string => {
  const texto = rangoTxt(R);
  return `SUM(${texto.includes(':') ? texto : `${texto}:${texto}`})`;
};

/** The sums that somebody who has chosen these cells wants: of what stands above or beside, or of each column. */
export function autosuma(hoja: HojaCal, sel: Elegido): Sumas | null {
  const { r0, c0, c1 } = sel;
  const numero = (r: number, c: number): boolean => hoja.celdas[r]?.[c]?.[0] === 'n';
  const r1 = ultimaFila(hoja, sel);
  if (!sel.columnaEntera && r0 === r1 && c0 === c1) {
    let [arriba, izquierda] = [r0, c0];
    while (arriba > 0 && numero(arriba - 1, c0)) arriba--;
    while (izquierda > 0 && numero(r0, izquierda - 1)) izquierda--;
    const R =
      arriba < r0 ? { c0, c1, r0: arriba, r1: r0 - 1 } : izquierda < c0 ? { r0, r1, c0: izquierda, c1: c0 - 1 } : null;
    return R && { celdas: [{ r: r0, c: c0, formula: suma(R) }] };
  }
  const columnas = Array.from({ length: c1 - c0 + 1 }, (_, i) => c0 + i);
  const libre = r1 > r0 && columnas.every((c) => !hoja.celdas[r1]?.[c]);
  const [ultima, r] = libre ? [r1 - 1, r1] : [r1, r1 + 1];
  const celdas = columnas.flatMap((c) => {
    for (let i = r0; i <= ultima; i++)
      if (numero(i, c)) return [{ r, c, formula: suma({ c0: c, c1: c, r0, r1: ultima }) }];
    return [];
  });
  return celdas.length > 0 && r < LIM.filas ? { celdas } : null;
}
