import { coma, pelado } from '../../core/comun/texto';
import { CONST_FIS, type FilaConstante } from '../../core/evaluador/constantes';
import { buscar, equivale, type Hallada } from '../../core/unidades/busca';
import { siTexto } from '../../core/unidades/dimension';
import { format } from '../../core/unidades/formato';
import { quantity } from '../../core/unidades/magnitud';
import { isUnit } from '../../core/unidades/registro';
import { Quantity } from '../../core/unidades/tipos';
import { familiaDeSym } from '../selector-unidades/catalogo';
import { RANGO } from './corrientes';

export interface Candidato {
  clase: 'unidad' | 'constante';
  sym: string;
  nombre: string;
  magnitud: string;
  /** "1 km = 1000 m", or the constant's value. */
  equivale: string;
}

const MAX = 40;
const MAX_CONST = 8;

const intenta = (texto: () => string): string => {
  try {
    return texto();
  } catch {
    return '';
  }
};

/** The symbol as it was typed, the same in other letters, everyday unit, plain unit, prefixed unit, and what only the name or the magnitude matches. */
function grupo(u: Hallada, q: string, texto: string): number {
  const sym = pelado(u.sym);
  // «2 at» is an atmosphere, not an attotesla
  if (u.sym === texto) return -1;
  // One letter is just one more that begins so: "5 c" is on its way to 5 cm, not to 5 C.
  if (sym === q && q.length > 1) return 0;
  if (!sym.startsWith(q)) return 4;
  if (RANGO.has(u.sym)) return 1;
  return u.prefijado ? 3 : 2;
}

interface Puesta {
  u: Hallada;
  grupo: number;
  rango: number;
}

const antes = (a: Puesta, b: Puesta): number =>
  a.grupo - b.grupo ||
  a.rango - b.rango ||
  a.u.sym.length - b.u.sym.length ||
  (a.u.sym < b.u.sym ? -1 : Number(a.u.sym > b.u.sym));

/** A letter or two inside a name says nothing: 2x is no lux. */
const dice = (p: Puesta, q: string): boolean => p.grupo < 4 || q.length > 2 || pelado(p.u.nombre).startsWith(q);

function unidades(q: string, texto: string): Candidato[] {
  return buscar(q, 400)
    .map((u): Puesta => ({ u, grupo: grupo(u, q, texto), rango: RANGO.get(u.sym) ?? 999 }))
    .filter((p) => dice(p, q))
    .sort(antes)
    .slice(0, MAX)
    .map(({ u }) => ({
      clase: 'unidad',
      sym: u.sym,
      nombre: u.nombre,
      magnitud: familiaDeSym(u.sym) || u.dim,
      equivale: intenta(() => coma(equivale(u.sym))),
    }));
}

const deConstante = ([sym, valor, unidad, nombre]: FilaConstante): Candidato => ({
  clase: 'constante',
  sym,
  nombre,
  magnitud: 'constante',
  equivale: `= ${intenta(() => coma(format(quantity(valor, unidad)).texto)) || valor}`,
});

/** The units and then the constants that the letters may mean, the likeliest first. */
export function candidatos(texto: string): Candidato[] {
  const q = pelado(texto.trim());
  if (!q) return [];
  const constantes = CONST_FIS.filter(([nombre]) => pelado(nombre).startsWith(q)).slice(0, MAX_CONST);
  return [...unidades(q, texto.trim()), ...constantes.map(deConstante)];
}

/** An everyday unit, written out: there is nothing left to suggest. */
export const yaEsUnidad = (texto: string): boolean => isUnit(texto) && (RANGO.has(texto) || !/^[a-z]+$/i.test(texto));

/** Whether some unit's symbol begins with the letters; where none does, name completion goes first. */
export const empiezaUnidad = (texto: string): boolean => {
  const q = pelado(texto.trim());
  return !!q && buscar(q, 1).some((u) => pelado(u.sym).startsWith(q));
};

/** The typed value in SI: "3 cm = 0,03 m". Empty when there is none. */
export function vistaPrevia(num: number | null, c: Candidato): string {
  if (num === null || c.clase !== 'unidad') return '';
  return intenta(() => {
    const q = quantity(num, c.sym);
    const escrita = format(q).texto;
    const si = siTexto(q.dim);
    const enBases = si && format(q, { unidad: si }).texto;
    const { texto, unidad, unidadCruda } = format(new Quantity(q.si, q.dim));
    const conNombre = unidad && unidadCruda !== c.sym && !/[·/]/.test(unidad);
    const otra = conNombre ? texto : enBases;
    return coma(otra && otra !== escrita ? `${escrita} = ${otra}` : escrita);
  });
}
