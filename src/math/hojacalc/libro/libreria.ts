import type { CellObject } from '@e965/xlsx';
import { corta } from '../../../core/hoja/copia';
import { fechaCorta, isoDe } from './fechas';
import { LIM } from './limites';
import type { CeldaCal, FormatoCelda, TipoNumero } from './tipos';

/** What reads and writes the files of other spreadsheets. It runs in a worker only. */
export type Libreria = typeof import('@e965/xlsx');

const CODIGO = /^(#,##)?0(?:\.(0+))?(%|E\+00)?$/;

/** The number format that a file's code stands for; null when there is none like it here. */
export function formatoDeCodigo(codigo: unknown): FormatoCelda | null {
  const partes = CODIGO.exec(String(codigo).split(';')[0]!.replace(/_./g, ''));
  if (!partes) return null;
  const [, miles, decimales = '', cola] = partes;
  if (miles && cola) return null;
  const nf: TipoNumero = cola === '%' ? 'pct' : cola ? 'cien' : miles ? 'mil' : 'num';
  return { nf, d: Math.min(10, decimales.length) };
}

export function codigoDeFormato({ nf }: FormatoCelda, decimales: number): string | undefined {
  const cifras = decimales > 0 ? `0.${'0'.repeat(decimales)}` : '0';
  const codigos = { num: cifras, mil: `#,##${cifras}`, pct: `${cifras}%`, cien: `${cifras}E+00` };
  return nf && codigos[nf];
}

const cambiaMarcas = (texto: string): string => texto.replace(/[.,]/g, (marca) => (marca === '.' ? ',' : '.'));

/** The library writes numbers the English way, and what has no format of its own with fewer digits than we do. */
function textoDeNumero({ w, z }: CellObject): string | null {
  if (!w || z === 'General' || formatoDeCodigo(z)) return null;
  return cambiaMarcas(corta(w.trim(), LIM.texto));
}

const DIA = 86_400_000;
/** Before it, files count one day more than there was. */
const MARZO_1900 = Date.UTC(1900, 2, 1);

/** A date, or a time of the day, which is one of the very first day. */
function deFecha(v: Date, w: string | undefined): [iso: string, texto: string | null] {
  const ms = v.getTime();
  if (Number.isNaN(ms)) return [corta(w ?? String(v), LIM.texto), null];
  const temprana = ms < MARZO_1900;
  const iso = isoDe((temprana ? ms - DIA : ms) / DIA + 25_569);
  const texto = fechaCorta(iso);
  return [iso, temprana ? corta(w ?? texto, LIM.texto) : texto.length > 10 ? texto : null];
}

function valorDe(celda: CellObject): CeldaCal | null {
  const { t, v, w } = celda;
  if (t === 'e') return ['e', corta(w || '#ERROR', LIM.texto)];
  if (t === 'z' || v === undefined || v === null) return null;
  if (v instanceof Date) return ['d', ...deFecha(v, w)];
  if (t === 'b') return ['b', Boolean(v)];
  if (t !== 'n') return ['s', corta(String(v), LIM.texto)];
  return Number.isFinite(Number(v)) ? ['n', Number(v), textoDeNumero(celda)] : ['e', '#NUM!'];
}

/** A cell of the library as ours; null when it is empty. */
export function celda(cruda: CellObject | null | undefined): CeldaCal | null {
  if (!cruda) return null;
  const valor = valorDe(cruda);
  if (cruda.f) return [valor?.[0] ?? 'f', valor?.[1] ?? null, valor?.[2] ?? null, corta(cruda.f, LIM.formula)];
  if (!valor || valor[2]) return valor;
  return [valor[0], valor[1]];
}
