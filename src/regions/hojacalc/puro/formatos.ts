import { claveFmt, validaFormato } from '../../../math/hojacalc/libro/formato';
import { LIM, MAX_FORMATOS } from '../../../math/hojacalc/libro/limites';
import { type Elegido, ultimaFila } from '../../../math/hojacalc/libro/rangos';
import type { FormatoCelda, HojaCal } from '../../../math/hojacalc/libro/tipos';
import { hereda } from '../../../math/hojacalc/libro/valida';

export type Formato = FormatoCelda | null | undefined;

/** Calls once for every cell of some ranges. */
export function cadaCelda(hoja: HojaCal, rangos: readonly Elegido[], fn: (r: number, c: number) => void): void {
  const vistas = rangos.length > 1 ? new Set<number>() : null;
  for (const R of rangos) {
    for (let r = R.r0; r <= Math.max(R.r0, ultimaFila(hoja, R)); r++) {
      for (let c = R.c0; c <= R.c1; c++) {
        const lugar = r * LIM.cols + c;
        if (vistas?.has(lugar)) continue;
        vistas?.add(lugar);
        fn(r, c);
      }
    }
  }
}

function conFmt(hoja: HojaCal, fmt: Record<string, FormatoCelda>): HojaCal {
  const cuantos = Object.keys(fmt).length;
  if (cuantos > MAX_FORMATOS) {
    throw new Error(
      `Una hoja tiene como máximo ${MAX_FORMATOS.toLocaleString('es')} celdas con formato, y así tendría más: elige menos celdas.`,
    );
  }
  const { fmt: _, ...resto } = hoja;
  return hereda(hoja, cuantos > 0 ? { ...resto, fmt } : resto);
}

function pon(fmt: Record<string, FormatoCelda>, clave: string, formato: Formato): void {
  const limpio = validaFormato(formato);
  if (limpio) fmt[clave] = limpio;
  else delete fmt[clave];
}

/** The sheet with the format of every cell of some ranges changed. Throws in words when there would be too many. */
export function conFormato(hoja: HojaCal, rangos: readonly Elegido[], cambio: (antes: Formato) => Formato): HojaCal {
  const fmt = { ...hoja.fmt };
  cadaCelda(hoja, rangos, (r, c) => {
    const clave = claveFmt(r, c);
    pon(fmt, clave, cambio(fmt[clave]));
  });
  return conFmt(hoja, fmt);
}

/** The sheet with a block of formats written into it; null takes a cell's format away. */
export function conFormatos(hoja: HojaCal, r0: number, c0: number, bloque: readonly (readonly Formato[])[]): HojaCal {
  if (!hoja.fmt && !bloque.some((fila) => fila.some(Boolean))) return hoja;
  const fmt = { ...hoja.fmt };
  for (const [i, fila] of bloque.entries()) {
    for (const [j, formato] of fila.entries()) {
      if (r0 + i < LIM.filas && c0 + j < LIM.cols) pon(fmt, claveFmt(r0 + i, c0 + j), formato);
    }
  }
  return conFmt(hoja, fmt);
}
