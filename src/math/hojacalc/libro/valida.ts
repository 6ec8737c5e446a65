import { corta } from '../../../core/hoja/copia';
import { anchoDe } from './filas';
import { claveFmt, color, deClaveFmt, entero, validaFormato } from './formato';
import { ALTO, ANCHO, LIM, MAX_FORMATOS } from './limites';
import type { CeldaCal, FilaCal, FormatoCelda, HojaCal, Libro, NombreCol, TipoCelda } from './tipos';

type Objeto = Record<string, unknown>;

const TIPOS = new Set(['n', 's', 'b', 'd', 'e', 'f']);

/** Sheets that have been through here. They are never changed in place, and big ones take a while. */
const limpias = new WeakSet<HojaCal>();

/** Says that the sheets of a workbook are as clean as `valida` leaves them: they were made of such ones. */
export function daPorLimpio<L extends Libro>(libro: L): L {
  for (const hoja of libro.hojas) limpias.add(hoja);
  return libro;
}

/** The same of a sheet that was made of another one. */
export function hereda(de: HojaCal, nueva: HojaCal): HojaCal {
  if (limpias.has(de)) limpias.add(nueva);
  return nueva;
}

const objeto = (v: unknown): Objeto => (typeof v === 'object' && v !== null ? (v as Objeto) : {});
const lista = (v: unknown): unknown[] => (Array.isArray(v) ? v : []);
const recortado = (v: unknown, tope: number): string => corta(v === null || v === undefined ? '' : String(v), tope);

function valor(t: TipoCelda, v: unknown): CeldaCal[1] {
  if (t === 'b') return Boolean(v);
  if (t === 'f') return null;
  if (t !== 'n') return recortado(v, LIM.texto);
  const n = v === null || v === undefined || v === '' ? Number.NaN : Number(v);
  return Number.isFinite(n) ? n : null;
}

function celda(cruda: unknown): CeldaCal | null {
  if (!Array.isArray(cruda) || !TIPOS.has(cruda[0])) return null;
  const t = cruda[0] as TipoCelda;
  const v = valor(t, cruda[1]);
  const texto = cruda[2] === null || cruda[2] === undefined ? null : recortado(cruda[2], LIM.texto);
  const formula = cruda[3] === null || cruda[3] === undefined ? null : recortado(cruda[3], LIM.formula);
  // A number that is none leaves its formula, which is worked out again.
  if (t === 'n' && v === null) return formula === null ? null : ['f', null, null, formula];
  if (formula !== null) return [t, v, texto, formula];
  return texto === null ? [t, v] : [t, v, texto];
}

/** Entries that survive, by clean keys; undefined when there are none. */
function mapa<T>(v: unknown, tope: number, lee: (clave: string, valor: unknown) => [string, T] | null) {
  const entradas = Object.entries(objeto(v))
    .slice(0, tope)
    .flatMap(([clave, dato]) => {
      const entrada = lee(clave, dato);
      return entrada ? [entrada] : [];
    });
  return entradas.length > 0 ? (Object.fromEntries(entradas) as Record<string, T>) : undefined;
}

const medidas = (v: unknown, tope: number, { min, max }: { min: number; max: number }) =>
  mapa(v, tope, (clave, dato) => {
    const px = entero(dato, min, max);
    return /^\d+$/.test(clave) && Number(clave) < tope && px !== undefined ? [String(Number(clave)), px] : null;
  });

/** A column's name with its look; null without a name. */
export function validaNombreCol(v: unknown): NombreCol | null {
  const de = objeto(v);
  const n = recortado(de.n, 40).trim();
  if (!n) return null;
  const [c, f] = [color(de.c), color(de.f)];
  return { n, ...(de.b ? { b: 1 as const } : null), ...(c && { c }), ...(f && { f }) };
}

const formatos = (v: unknown) =>
  mapa<FormatoCelda>(v, MAX_FORMATOS, (clave, dato) => {
    const [r, c] = deClaveFmt(clave) ?? [];
    const fmt = r === undefined ? null : validaFormato(dato);
    return fmt && [claveFmt(r!, c!), fmt];
  });

function hoja(cruda: unknown): HojaCal {
  if (limpias.has(cruda as HojaCal)) return cruda as HojaCal;
  const de = objeto(cruda);
  const celdas: FilaCal[] = lista(de.celdas)
    .slice(0, LIM.filas)
    .map((fila) => lista(fila).slice(0, LIM.cols).map(celda));
  const anchos = medidas(de.anchos, LIM.cols, ANCHO);
  const altos = medidas(de.altos, LIM.filas, ALTO);
  const nombresCol = mapa(de.nombresCol, LIM.cols, (clave, dato) => {
    const nombre = /^\d+$/.test(clave) && Number(clave) < LIM.cols ? validaNombreCol(dato) : null;
    return nombre && [String(Number(clave)), nombre];
  });
  const fmt = formatos(de.fmt);
  return {
    nombre: recortado(de.nombre || 'Hoja', 80),
    nfil: celdas.length,
    ncol: anchoDe(celdas),
    celdas,
    ...(anchos && { anchos }),
    ...(altos && { altos }),
    ...(de.titulos ? { titulos: 1 as const } : null),
    ...(nombresCol && { nombresCol }),
    ...(fmt && { fmt }),
  };
}

/** A clean workbook out of anything. What does not fit is dropped or cut. */
export const valida = (v: unknown): Libro =>
  daPorLimpio({ hojas: lista(objeto(v).hojas).slice(0, LIM.hojas).map(hoja) });
