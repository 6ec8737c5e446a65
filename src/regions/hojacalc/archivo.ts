import { motivoDe } from '../../kits/comun';
import { descarga, eligeArchivo as pideArchivo } from '../../kits/dom';
import { aCsv } from '../../math/hojacalc/libro/escribe';
import { noEsHoja } from '../../math/hojacalc/libro/lee';
import { EXT, extDe, MAX_BYTES, MEGA } from '../../math/hojacalc/libro/limites';
import type { Libro } from '../../math/hojacalc/libro/tipos';
import { daPorLimpio } from '../../math/hojacalc/libro/valida';
import { escribe, lee, prepara } from './lector';
import type { HojaCalcRegion } from './region';
import { limpiaArchivo } from './registro';
import { A1 } from './tipos';

/** A spreadsheet file as a workbook, calculated; what was cut is told in `avisos`. Fails in words. */
export async function leeArchivo(file: File | null | undefined): Promise<Libro> {
  if (!file) throw new Error('No llegó ningún archivo.');
  if (!EXT.includes(extDe(file.name))) throw new Error(noEsHoja(file.name));
  if (file.size > MAX_BYTES) {
    throw new Error(`«${file.name}» pesa ${Math.round(file.size / MEGA)} MB: el máximo es 15 MB.`);
  }
  const bytes = await file.arrayBuffer().catch(() => {
    throw new Error(`No se pudo leer «${file.name}».`);
  });
  return daPorLimpio(await lee(bytes, file.name));
}

/** Opens a file in the region. The links stay and read the new data. */
async function abreArchivo(r: HojaCalcRegion, file: File | null | undefined): Promise<void> {
  if (r.locked) return;
  r.el?.classList.add('leyendo');
  try {
    const { avisos = [], ...libro } = await leeArchivo(file);
    r.terminaEdicion(true);
    r.sel = A1;
    r.otros = [];
    const archivo = limpiaArchivo(file!.name);
    r.commit({ libro, activa: 0, archivo }, `Abrir ${archivo}`);
    const n = libro.hojas.length;
    if (avisos.length > 0) r.avisa(avisos.join(' '), 'warn', 7000);
    else
      r.avisa(`«${archivo}» abierto: ${n} ${n === 1 ? 'hoja' : 'hojas'}. Queda guardado en el documento.`, 'ok', 3500);
  } catch (error) {
    r.avisa(motivoDe(error), 'bad', 6000);
  } finally {
    r.el?.classList.remove('leyendo');
  }
}

export function eligeArchivo(r: HojaCalcRegion): void {
  if (r.locked) return;
  prepara();
  pideArchivo(EXT.map((ext) => `.${ext}`).join(','), (file) => abreArchivo(r, file));
}

const base = (r: HojaCalcRegion): string =>
  limpiaArchivo(r.nombreDe()).replace(/\.[^.]{1,5}$/, '') || 'hoja de cálculo';

const XLSX = 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet';

export async function descargaXlsx(r: HojaCalcRegion): Promise<void> {
  r.terminaEdicion(true);
  const { libro } = r.data;
  if (!libro) return;
  try {
    descarga(`${base(r)}.xlsx`, new Blob([await escribe(libro)], { type: XLSX }));
  } catch (error) {
    r.avisa(motivoDe(error), 'bad', 6000);
  }
}

export function descargaCsv(r: HojaCalcRegion): void {
  r.terminaEdicion(true);
  if (!r.data.libro) return;
  // With its mark in front, other programs read the accents right.
  descarga(`${base(r)}.csv`, new Blob(['\ufeff', aCsv(r.hoja())], { type: 'text/csv;charset=utf-8' }));
}
