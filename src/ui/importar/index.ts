/**
 * Documents of other programs on their way into a sheet: `enCola`, one after another; `comienzo` and `apartaResto`, each
 * with a place of its own.
 */

import type { Documento, Region } from '../../core/documento';
import type { Punto, ServiciosApp } from '../../core/servicios';
import { ponEstilo } from '../../kits/dom';
import estilo from './estilo.css?inline';

ponEstilo(estilo, 'pantallas');

export const MIB = 1_048_576;
/** The largest document that is opened, in bytes. */
export const LIM_BYTES = 50 * MIB;

const AIRE = 16;

let anterior: Promise<unknown> = Promise.resolve();

/** Imports that begin together ask one after another: a second dialog would close the first. */
export function enCola<T>(importa: () => Promise<T>): Promise<T> {
  const este = anterior.then(importa);
  anterior = este.catch(() => undefined);
  return este;
}

/** Tells when a file is too large to be opened. */
export function cabe(app: ServiciosApp, file: File, nombre: string): boolean {
  if (file.size <= LIM_BYTES) return true;
  const pesa = Math.round(file.size / MIB);
  app.toast(`«${nombre}» pesa ${pesa} MB: el tope es ${LIM_BYTES / MIB} MB.`, { tipo: 'bad', ms: 7000 });
  return false;
}

/** A notice that stays while a document is being read. */
export function avisaApertura(app: ServiciosApp, nombre: string): () => void {
  const aviso = app.toast(`Abriendo «${nombre}»…`, { tipo: 'info', ms: 60_000 });
  return () => aviso.remove();
}

/** «1 página», «3 páginas». */
export const cuantos = (n: number, uno: string, varios: string): string => `${n} ${n === 1 ? uno : varios}`;

/** Where a document begins: at the insertion point, or below what reaches into that line. */
export function comienzo({ doc, sheet }: ServiciosApp): Punto {
  const { x, y } = sheet.insertPoint();
  const fines = [...doc.regions.values()]
    .filter((r) => !r.calco && r.y < y)
    .map((r) => r.bounds())
    .map((b) => b.y + b.h);
  const alcanza = Math.max(...fines, y);
  return { x, y: alcanza > y ? alcanza + AIRE : y };
}

/** What stood below the beginning of a document goes on behind its end, in the step that brings it. */
export function apartaResto(doc: Documento, nuevas: readonly Region[], desde: number, hasta: number): void {
  const debajo = [...doc.regions.values()].filter((r) => !nuevas.includes(r) && !r.calco && r.y >= desde);
  const delta = hasta - Math.min(...debajo.map((r) => r.y));
  if (delta > 0) for (const r of debajo) doc.move(r.id, r.x, r.y + delta);
}
