import { recorre } from '../../core/lenguaje/arbol';
import { freeNames, nodosDe } from '../../core/lenguaje/nombres';
import type { Nodo, Sentencia } from '../../core/lenguaje/tipos';
import { enLados } from '../math/lecturas/grados/halla';
import type { SinGrado } from '../math/lecturas/grados/hallado';
import { conAtadas, lugarDe } from '../math/lecturas/grados/lugar';
import { conGrados, enSuSeno } from '../math/lecturas/grados/marca';
import { contadoEnRadianes } from '../math/lecturas/grados/sin-pulsar';
import { leeFormula } from '../math/lecturas/lectura';
import type { Plan } from './ecuaciones';
import type { SolveRegion } from './region';
import type { Accion } from './tipos';

interface Leida {
  latex: string;
  sentencia: Sentencia | null;
  halladas: SinGrado[];
}

/** The angles of each row that are as large as only degrees are. What one row says of a letter, α = 30, holds in all. */
function lee({ doc: { graph }, id }: SolveRegion, given: readonly string[], libres: readonly string[]): Leida[] {
  const filas = given.map((latex) => ({ latex, sentencia: leeFormula(latex, (n) => graph.isFunction(n)).sentencia }));
  let lugar = lugarDe(graph, id, libres);
  for (const { sentencia: s } of filas) {
    if (s?.type !== 'equation' || s.left.type !== 'id' || lugar.atadas.get(s.left.name) !== null) continue;
    if (!freeNames(s.right).vars.has(s.left.name))
      lugar = conAtadas(lugar, new Map([[s.left.name, { nodo: s.right, lugar }]]));
  }
  return filas.map((f) => ({ ...f, halladas: enLados(nodosDe(f.sentencia), lugar) }));
}

/** The row with its signs: behind its own numbers, and in the sine behind a name that has its value elsewhere. */
function conSignos({ latex, sentencia, halladas }: Leida): string {
  if (!sentencia || halladas.length === 0) return latex;
  const partes = halladas.flatMap((s) => s.partes);
  const fuentes = new Set(halladas.flatMap((s) => s.fuentes.flatMap((f) => ('nodo' in f ? [f.nodo] : []))));
  const numeros = new Set<Nodo>();
  for (const parte of partes.filter((p) => freeNames(p).vars.size === 0))
    recorre(parte, (n) => void (n.type === 'num' && fuentes.has(n) && numeros.add(n)));
  const nombres = new Set(partes.flatMap((p) => [...freeNames(p).vars]));
  return enSuSeno(conGrados(latex, sentencia, numeros) ?? latex, [...nombres]);
}

/** «sen 30», or «sen α» below α := 30, was solved with radians: what is said of it, and one press that makes them degrees. */
export function enRadianes(r: SolveRegion, { libres }: Pick<Plan, 'libres'>): { notas: string[]; ofertas: Accion[] } {
  const filas = lee(r, r.ahora.given, libres);
  const [primera] = filas.flatMap((f) => f.halladas);
  if (!primera) return { notas: [], ofertas: [] };
  const given = filas.map(conSignos);
  const quedan = lee(r, given, libres).some((f) => !f.sentencia || f.halladas.length > 0);
  const hace = (): void => r.commit({ given }, 'Poner los grados');
  return {
    notas: [contadoEnRadianes(primera)],
    ofertas: quedan ? [] : [{ icono: 'fa-pen', texto: 'Son grados', titulo: 'Pone el signo ° donde falta', hace }],
  };
}
