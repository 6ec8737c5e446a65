import { el } from '../../kits/dom';
import { noSoportadasEs } from '../../math/hojacalc/formulas/compila';
import { aEspanol } from '../../math/hojacalc/formulas/escribe';
import { porQue } from '../../math/hojacalc/formulas/porque';
import { numeroEntero, numeroRedondo, textoCelda } from '../../math/hojacalc/libro/texto';
import { resumen } from './puro/resumen';
import type { HojaCalcRegion } from './region';
import { textoSeleccion } from './seleccion';

const cifras = (n: number | null): string => (n === null ? '' : numeroRedondo(n, 10));

/** «12 × 3», with the count of sheets when there are several. */
function medida(r: HojaCalcRegion): string {
  const n = r.data.libro?.hojas.length ?? 0;
  const { nfil, ncol } = r.hoja();
  return `${n > 1 ? `${n} hojas · ` : ''}${nfil} × ${ncol}`;
}

/** What the chosen cells add up to, in the place of the sheet's size. */
function pintaResumen(r: HojaCalcRegion): void {
  const { ui, sel, otros } = r;
  if (!ui) return;
  const una = otros.length === 0 && sel.r0 === sel.r1 && sel.c0 === sel.c1 && !sel.columnaEntera;
  const s = una || !r.data.libro ? null : resumen(r.hoja(), r.rangos());
  const hay = s !== null && s.cuenta > 1;
  ui.info.classList.toggle('es-resumen', hay);
  ui.info.title =
    hay && s.n > 0
      ? `De lo elegido: ${s.cuenta} celdas con algo, ${s.n} números · mínimo ${cifras(s.min)} · máximo ${cifras(s.max)}`
      : '';
  if (!hay) ui.info.textContent = r.data.libro ? medida(r) : '';
  else if (s.n === 0) ui.info.textContent = `Recuento: ${s.cuenta}`;
  else ui.info.textContent = `Promedio: ${cifras(s.promedio)} · Recuento: ${s.cuenta} · Suma: ${cifras(s.suma)}`;
}

/** Why a formula's cell shows what it shows, when there is something to tell. */
function nota(r: HojaCalcRegion, formula: string): string {
  const { ar, ac } = r.sel;
  const [t] = r.hoja().celdas[ar]![ac]!;
  const faltan = noSoportadasEs(formula);
  if (faltan.length > 0 && t !== 'e' && t !== 'f') {
    return `  · el último valor que guardó Excel: ${faltan.join(', ')} no se calcula aquí`;
  }
  const motivo = porQue(r.data.libro!, r.data.activa, ar, ac);
  return motivo && `  · ${motivo}`;
}

/** The name box and the formula bar. */
export function pintaCaja(r: HojaCalcRegion): void {
  const { ui, data, sel } = r;
  if (!ui || !data.libro) return;
  pintaResumen(r);
  r.pintaCinta();
  if (document.activeElement !== ui.caja) ui.caja.value = textoSeleccion(r);
  if (r.editor) return;
  const celda = r.hoja().celdas[sel.ar]?.[sel.ac];
  ui.fx.replaceChildren();
  if (!celda) return;
  const formula = celda[3];
  if (formula === undefined) {
    ui.fx.textContent = celda[0] === 'n' ? numeroEntero(celda[1] as number) : textoCelda(celda);
    return;
  }
  ui.fx.append(
    el('span', { class: 'torv-hc-formula' }, `=${aEspanol(formula)}`),
    el(
      'span',
      { class: ['torv-hc-nota', celda[0] === 'e' && 'es-error'] },
      `  → ${textoCelda(celda)}${nota(r, formula)}`,
    ),
  );
}
