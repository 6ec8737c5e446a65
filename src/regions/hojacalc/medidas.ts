import { leeNumero } from '../../math/formulas/lectura-llana';
import { colLetras } from '../../math/hojacalc/libro/notacion';
import { textoCelda } from '../../math/hojacalc/libro/texto';
import { TORV } from '../../torv';
import { anchoTexto, type Cual, conMedida, geometria, MEDIDA } from './puro/geometria';
import type { HojaCalcRegion } from './region';

const ETIQUETA = { col: 'Ancho de columna', fila: 'Alto de fila' } as const;

/** The chosen whole columns, or rows, among which one is: they change together. */
function juntas(r: HojaCalcRegion, cual: Cual, i: number): number[] {
  const ultima = Math.max(0, r.hoja().ncol - 1);
  const enteras = r.rangos().flatMap((R): [number, number][] => {
    if (cual === 'col') return R.columnaEntera ? [[R.c0, R.c1]] : [];
    return !R.columnaEntera && R.c0 === 0 && R.c1 >= ultima && (ultima > 0 || R.r1 > R.r0) ? [[R.r0, R.r1]] : [];
  });
  const suyas = enteras.filter(([a, b]) => i >= a && i <= b);
  return [...new Set([i, ...suyas.flatMap(([a, b]) => Array.from({ length: b - a + 1 }, (_, k) => a + k))])];
}

/** A new width or height, for all the whole columns or rows that are chosen with it; null is the usual one. */
export function cambiaMedida(r: HojaCalcRegion, cual: Cual, i: number, px: number | null): void {
  if (r.editable()) r.ponHoja(conMedida(r.hoja(), cual, juntas(r, cual, i), px), ETIQUETA[cual], false);
}

/** The width that shows all that a column holds. */
export function anchoJusto(r: HojaCalcRegion, c: number): number {
  let ancho = anchoTexto(colLetras(c));
  for (const fila of r.hoja().celdas) if (fila[c]) ancho = Math.max(ancho, anchoTexto(textoCelda(fila[c])));
  return Math.min(MEDIDA.col.max, Math.max(MEDIDA.col.min, Math.ceil(ancho + 5)));
}

export async function pideMedida(r: HojaCalcRegion, cual: Cual): Promise<void> {
  if (!r.editable() || !TORV.App) return;
  const { ac, ar } = r.sel;
  const i = cual === 'col' ? ac : ar;
  const geo = geometria(r.hoja());
  const { min, max, de } = MEDIDA[cual];
  const quien = cual === 'col' ? `Ancho de la columna ${colLetras(ac)}` : `Alto de la fila ${ar + 1}`;
  const cuales = cual === 'col' ? 'columnas enteras elegidas' : 'filas enteras elegidas';
  const texto = await TORV.App.prompt({
    title: ETIQUETA[cual],
    label: `${quien} en píxeles (${min} a ${max}; el de siempre es ${de}). Si hay varias ${cuales}, cambian todas.`,
    value: String(cual === 'col' ? geo.ancho(i) : geo.alto(i)),
  });
  if (texto === null) return;
  const px = leeNumero(texto);
  if (px.ok && px.n > 0) cambiaMedida(r, cual, i, px.n);
  else r.avisa('Escribe un número de píxeles.', 'warn');
}
