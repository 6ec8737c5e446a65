import { motivoDe } from '../../kits/comun';
import { claveFmt, decimalesDe } from '../../math/hojacalc/libro/formato';
import type { FormatoCelda, TipoNumero } from '../../math/hojacalc/libro/tipos';
import { conFormato, type Formato } from './puro/formatos';
import type { HojaCalcRegion } from './region';

/** The format of the active cell; an empty one when it has none. */
export const fmtActivo = (r: HojaCalcRegion): FormatoCelda => r.hoja().fmt?.[claveFmt(r.sel.ar, r.sel.ac)] ?? {};

/** Changes the format of all chosen cells, as one undo step. */
export function formato(r: HojaCalcRegion, cambio: (antes: Formato) => Formato, etiqueta: string): void {
  if (!r.editable()) return;
  try {
    r.ponHoja(conFormato(r.hoja(), r.rangos(), cambio), etiqueta, false);
  } catch (error) {
    r.avisa(motivoDe(error), 'warn', 6000);
  }
}

const LETRA = { b: 'Negrita', i: 'Cursiva', u: 'Subrayado' } as const;

/** On or off for all, as the active cell says. */
export function alterna(r: HojaCalcRegion, k: keyof typeof LETRA): void {
  const on = !fmtActivo(r)[k];
  formato(r, (fmt) => ({ ...fmt, [k]: on ? 1 : undefined }), on ? LETRA[k] : `Quitar ${LETRA[k].toLowerCase()}`);
}

/** The alignment that is there already goes away. */
export function alinea(r: HojaCalcRegion, a: 'l' | 'c' | 'r'): void {
  const nueva = fmtActivo(r).a === a ? undefined : a;
  formato(r, (fmt) => ({ ...fmt, a: nueva }), 'Alineación');
}

/** Empty is the general format, which has no decimals of its own either. */
export const tipoNumero = (r: HojaCalcRegion, nf: TipoNumero | ''): void =>
  formato(r, (fmt) => ({ ...fmt, nf: nf || undefined, d: nf ? fmt?.d : undefined }), 'Formato de número');

export const colorDe = (r: HojaCalcRegion, k: 'c' | 'f', color: string | null): void =>
  formato(r, (fmt) => ({ ...fmt, [k]: color ?? undefined }), k === 'c' ? 'Color de letra' : 'Color de fondo');

export const borraFormato = (r: HojaCalcRegion): void => formato(r, () => null, 'Borrar el formato');

/** As many decimals as a number shows without a format. */
function decimalesVistos(r: HojaCalcRegion): number {
  const valor = r.hoja().celdas[r.sel.ar]?.[r.sel.ac]?.[1];
  if (typeof valor !== 'number') return 0;
  const texto = String(Number(valor.toPrecision(12)));
  return texto.includes('e') ? 0 : (texto.split('.')[1]?.length ?? 0);
}

export function decimales(r: HojaCalcRegion, delta: 1 | -1): void {
  const activo = fmtActivo(r);
  const d = Math.max(0, Math.min(10, (activo.nf ? decimalesDe(activo) : decimalesVistos(r)) + delta));
  formato(r, (fmt) => ({ ...fmt, nf: fmt?.nf ?? 'num', d }), delta > 0 ? 'Más decimales' : 'Menos decimales');
}

export const alternaCinta = (r: HojaCalcRegion): void =>
  r.commit({ cinta: !r.data.cinta }, `${r.data.cinta ? 'Ocultar' : 'Mostrar'} la cinta de formato`);
