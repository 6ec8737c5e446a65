import { type Calendario, calendarioDe, diaEscrito, horaEscrita } from '../libro/fechas';
import type { CeldaCal } from '../libro/tipos';
import { DAN_FECHA, DAN_HORA } from './funciones';
import type { NodoHC } from './tipos';

type Lugar = Extract<NodoHC, { t: 'ref' | 'rng' }>;

/** Gives the cell at a reference, or the first one of a range that is no heading. */
export type Mira = (lugar: Lugar) => CeldaCal | null | undefined;

/** Their result is what their arguments are. */
const COMO_SUS_DATOS: ReadonlySet<string> = new Set(['MAX', 'MIN', 'AVERAGE', 'MEDIAN']);

const esDia = (que: Calendario | null): boolean => que === 'dia' || que === 'fecha';

function deCelda(celda: CeldaCal | null | undefined): Calendario | null {
  if (celda?.[0] !== 's') return calendarioDe(celda);
  const texto = String(celda[1]);
  if (diaEscrito(texto) !== null) return texto.includes('/') ? 'fecha' : 'dia';
  return horaEscrita(texto) === null ? null : 'hora';
}

function deFuncion(n: string, args: readonly NodoHC[], mira: Mira): Calendario | null {
  if (DAN_FECHA.has(n)) return 'dia';
  if (DAN_HORA.has(n)) return 'hora';
  const primero = (lista: readonly NodoHC[]): Calendario | null => {
    for (const a of lista) {
      const que = daCalendario(a, mira);
      if (que) return que;
    }
    return null;
  };
  if (n === 'IF') return primero(args.slice(1));
  if (COMO_SUS_DATOS.has(n)) return primero(args);
  return n === 'SUM' && primero(args) === 'hora' ? 'hora' : null;
}

/**
 * Whether a formula's number is a day or hours. A day and so many more are a day, between two days there is a number; hours
 * stay hours when something is added.
 */
export function daCalendario(nodo: NodoHC, mira: Mira): Calendario | null {
  switch (nodo.t) {
    case 'par':
      return daCalendario(nodo.a, mira);
    case 'fn':
      return deFuncion(nodo.n, nodo.args, mira);
    case 'ref':
    case 'rng':
      return deCelda(mira(nodo));
    case 'bin': {
      if (nodo.op !== '+' && nodo.op !== '-') return null;
      const [l, r] = [daCalendario(nodo.l, mira), daCalendario(nodo.r, mira)];
      if (esDia(l)) return esDia(r) ? null : l;
      if (l === 'hora' && !esDia(r)) return 'hora';
      return nodo.op === '+' ? r : null;
    }
    default:
      return null;
  }
}
