import { aEspanol } from '../../math/hojacalc/formulas/escribe';
import { claveFmt } from '../../math/hojacalc/libro/formato';
import { colLetras } from '../../math/hojacalc/libro/notacion';
import { rangoTxt, ultimaFila } from '../../math/hojacalc/libro/rangos';
import type { CeldaCal, Rectangulo } from '../../math/hojacalc/libro/tipos';
import { autosuma } from './puro/autosuma';
import { conCeldas } from './puro/celdas';
import { filasDeResumen, ordena, pareceEncabezado, regionActual } from './puro/ordena';
import type { HojaCalcRegion } from './region';
import { dentro } from './seleccion';

/** What a sort takes along: of part of a table its whole rows, or their data would part. */
function bloqueOrdenado(r: HojaCalcRegion): { R: Rectangulo; ampliado: boolean } {
  const { sel } = r;
  const hoja = r.hoja();
  const elegido = {
    r0: sel.r0,
    c0: sel.c0,
    r1: Math.min(ultimaFila(hoja, sel), hoja.nfil - 1),
    c1: Math.min(sel.c1, hoja.ncol - 1),
  };
  if (sel.c0 !== sel.c1 || sel.filaEntera) return { R: elegido, ampliado: false };
  const B = regionActual(hoja, sel.ar, sel.ac);
  const una = sel.columnaEntera || sel.r0 === sel.r1;
  const ampliado = B.c1 > B.c0;
  if (una) return { R: B, ampliado };
  return { R: ampliado ? { ...elegido, c0: B.c0, c1: B.c1 } : elegido, ampliado };
}

export function ordenaSel(r: HojaCalcRegion, asc: boolean): boolean {
  if (!r.editable()) return false;
  if (r.otros.length > 0) {
    r.avisa('Para ordenar, elige un solo rango.', 'warn', 5000);
    return false;
  }
  const hoja = r.hoja();
  const { R: todo, ampliado } = bloqueOrdenado(r);
  // The title row stays, also above a table of texts, where nothing else tells it.
  const titulada = pareceEncabezado(hoja, todo) || (!!hoja.titulos && todo.r0 === 0);
  const sinTitulo = titulada ? { ...todo, r0: todo.r0 + 1 } : todo;
  const resumen = filasDeResumen(hoja, sinTitulo);
  const R = { ...sinTitulo, r1: sinTitulo.r1 - resumen };
  if (R.r1 <= R.r0 || R.c1 < R.c0) {
    r.avisa('No hay nada que ordenar ahí.', 'info', 5000);
    return false;
  }
  const col = dentro(R, R.r0, r.sel.ac) ? r.sel.ac : R.c0;
  const { filas, origen } = ordena(hoja, R, col, asc);
  const fmts = hoja.fmt && origen.map((de) => filas[0]!.map((_, j) => hoja.fmt![claveFmt(de, R.c0 + j)]));
  if (!r.ponCeldas(R.r0, R.c0, filas, `Ordenar ${asc ? 'A→Z' : 'Z→A'}`, fmts)) return false;
  r.elige({ ...R, ar: R.r0, ac: col });
  if (ampliado || titulada || resumen) {
    const partes = [
      `Ordenado ${rangoTxt(R)} por la columna ${colLetras(col)}`,
      ampliado ? ', con las filas enteras de la tabla (para no separar sus datos)' : '',
      titulada ? '; el encabezado se quedó arriba' : '',
      resumen ? '; lo que resume las demás filas se quedó abajo' : '',
    ];
    r.avisa(`${partes.join('')}.`, 'info', 5000);
  }
  return true;
}

export function autosumaSel(r: HojaCalcRegion): boolean {
  if (!r.editable()) return false;
  const { sel } = r;
  const sumas = autosuma(r.hoja(), sel);
  if (sel.r0 === sel.r1 && sel.c0 === sel.c1 && !sel.columnaEntera) {
    r.editaCelda(sumas ? `=${aEspanol(sumas.celdas[0]!.formula)}` : '=SUMA(', true);
    return true;
  }
  if (!sumas) {
    r.avisa('No hay números que sumar en lo elegido.', 'warn', 5000);
    return false;
  }
  const hoja = sumas.celdas.reduce((h, s) => {
    const celda: CeldaCal = ['f', null, null, s.formula];
    return conCeldas(h, s.r, s.c, [[celda]]);
  }, r.hoja());
  r.ponHoja(hoja, 'Autosuma');
  return true;
}
