import { coma } from '../../core/comun/texto';
import { tituloDe } from './datos';
import type { CeldaTabla, Columna, ExtraTabla } from './tipos';

function campo(c: CeldaTabla | undefined): string {
  if (!c || c.error !== null || !Number.isFinite(c.num)) return '';
  return coma(c.ajena ? c.completo : String(Number(c.num.toPrecision(15))));
}

const limpio = (texto: string): string => texto.replace(/\s+/g, ' ');

/** The table as a spreadsheet takes it: tabs between cells, decimal commas, and nothing where there is no value. */
export function textoParaCopiar(columnas: readonly Columna[], extra: ExtraTabla | null): string {
  const titulos = columnas.map((c, j) => {
    const unidad = extra?.units[j];
    return limpio(tituloDe(c)) + (unidad ? ` (${unidad})` : '');
  });
  const filas = extra?.rows.map((fila) => columnas.map((_, j) => campo(fila[j])).join('\t')) ?? [];
  return [titulos.join('\t'), ...filas].join('\n');
}
