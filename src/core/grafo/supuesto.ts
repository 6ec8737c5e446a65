import { sinRastro } from '../comun/errores';
import { Evaluator } from '../evaluador';
import { tomaPedido } from '../evaluador/a-peticion';
import type { Contexto } from '../evaluador/contexto';
import { conHijos } from '../lenguaje/arbol';
import type { Nodo, Sentencia } from '../lenguaje/tipos';
import { creaAmbito } from './ambito';
import { calcula, sinValor } from './calcula';
import { conNombre } from './hallados';
import type { Indice } from './indice';
import type { Lazos } from './lazos';
import { lecturas } from './lecturas';
import { unidadesDeNumeros } from './medidas';
import { NodoGrafo, type Resuelto } from './nodo';
import { nombresDefinidos } from './nombres';
import type { GraphNode, Resultado } from './tipos';

/** What a formula further down would come to, or what a plot, a table or a text there would read in place of a definition. */
export interface Supuesto {
  nodo: GraphNode;
  ahora: Resultado;
  /** It had found a letter that would have its value from above. */
  sinPregunta: boolean;
}

/** What is asked of the sheet. */
interface Hoja {
  indice: Indice;
  lazos: Lazos;
  ctx: Contexto;
  isFunction(nombre: string): boolean;
}

/** A sentence as if it stood in the place of a region. */
function enLugarDe(suyo: NodoGrafo, s: Sentencia, isFunction: Hoja['isFunction']): NodoGrafo {
  const n = Object.assign(new NodoGrafo(suyo.id, suyo.alta), lecturas(s, {}), {
    order: suyo.order,
    statement: s,
    writes: nombresDefinidos(s.type === 'define' ? s.name : null),
    unidades: unidadesDeNumeros(s),
  });
  n.funciones = n.definidas(isFunction);
  return n;
}

/** What a region would come to if another sentence stood in its place, by the same rules. */
export function resultaria({ indice, lazos, ctx, isFunction }: Hoja, suyo: NodoGrafo, s: Sentencia): Resultado {
  // a formula may have hundreds of readings: where nothing was found, there is nothing to choose
  if (suyo.ambito && !indice.hayHallazgosFuera(suyo)) return Evaluator.runStatement(s, suyo.ambito, ctx);
  const n = enLugarDe(suyo, s, isFunction);
  n.resuelto = lazos.queVe(n);
  const r = sinRastro(() =>
    calcula(
      n,
      creaAmbito((nombre) => lazos.resuelve(n, nombre), n),
      ctx,
    ),
  );
  tomaPedido();
  return r;
}

/** A sentence that was read before these names were functions: its y·(4) calls one of them. */
function conLlamadas(s: Sentencia, funciones: readonly string[]): Sentencia {
  if (funciones.length === 0 || !('expr' in s) || !s.expr) return s;
  const cambia = (n: Nodo): Nodo => {
    if (n.type !== 'bin' || !n.implicit) return conHijos(n, cambia);
    const { left, right } = n;
    const grupo = right.type === 'pow' ? right.base : right;
    const [veces, f] = left.type === 'bin' && left.op === '*' ? [left, left.right] : [null, left];
    if (grupo.type !== 'group' || f.type !== 'id' || !funciones.includes(f.name)) return conHijos(n, cambia);
    const sola: Nodo = { type: 'call', name: f.name, args: [cambia(grupo.arg)], rawName: f.name };
    const llamada = right.type === 'pow' ? { ...right, base: sola } : sola;
    return veces ? { ...veces, left: cambia(veces.left), right: llamada } : llamada;
  };
  return { ...s, expr: cambia(s.expr) } as Sentencia;
}

/** On a long sheet the nearest tell enough. */
const MAX_FORMULAS = 25;

/**
 * What the formulas below one would come to if other sentences stood in its place. It is calculated on copies, by the same
 * rules; nobody hears of it. `importa`: whose result anybody asks for; where there is none, nothing is calculated.
 */
export function supone(
  { indice, ctx, isFunction }: Hoja,
  suyo: NodoGrafo,
  escritas: readonly Sentencia[],
  importa: (nodo: GraphNode) => boolean,
): Supuesto[] {
  const nuevas = new Map<string, NodoGrafo>();
  const copias = new Map<NodoGrafo, NodoGrafo>();
  const debajo = (n: NodoGrafo): boolean => n !== suyo && indice.ordena([n, suyo])[0] === suyo;

  const resuelve = (lector: NodoGrafo, nombre: string): Resuelto => {
    const r = indice.resuelve(nombre, lector.order, lector.id);
    const copia = (n: NodoGrafo | null | undefined): NodoGrafo | null => (n && copias.get(n)) ?? n ?? null;
    const enMedio = r.nodo !== null && debajo(r.nodo);
    const nueva = enMedio ? undefined : nuevas.get(nombre);
    if (nueva) return { nodo: nueva, despues: null, hallado: r.hallado && debajo(r.hallado) ? copia(r.hallado) : null };
    const { nodo } = r.nodo === suyo ? indice.resuelve(nombre, suyo.order, suyo.id) : r;
    return { nodo: copia(nodo), despues: nodo ? null : r.despues, hallado: copia(r.hallado) };
  };
  const cuenta = (n: NodoGrafo): void => {
    n.resuelto = new Map([...n.nombres()].map((nombre) => [nombre, resuelve(n, nombre)]));
    const ambito = creaAmbito((nombre) => n.resuelto.get(nombre) ?? resuelve(n, nombre), n);
    n.result = sinRastro(() => calcula(n, ambito, ctx));
    tomaPedido();
    if (!n.result.needsSymbolic) n.hallazgo = conNombre(n);
  };

  const puestas = escritas.map((s) => enLugarDe(suyo, s, isFunction));
  const nombres = new Set([suyo, ...puestas].flatMap((n) => [...n.escritos, ...(n.hallazgo?.nombres ?? [])]));
  const alcanzados = new Set<NodoGrafo>();
  for (const nombre of nombres)
    for (const n of indice.lectoresDe(nombre)) {
      const { nodo } = indice.resuelve(nombre, n.order, n.id);
      if (debajo(n) && !(nodo && debajo(nodo))) alcanzados.add(n);
    }
  for (const n of alcanzados) for (const lector of n.lectores) alcanzados.add(lector);
  const abajo = indice.ordena([...alcanzados].filter(debajo));
  const porMirar = abajo.filter((n) => n.statement).slice(0, MAX_FORMULAS);
  const regiones = abajo.filter((n) => n.evalFn);
  if (regiones.length === 0 && !porMirar.some(importa)) return [];

  for (const n of puestas) {
    cuenta(n);
    for (const nombre of n.escritos) nuevas.set(nombre, n);
    copias.set(suyo, n);
  }
  const funciones = puestas.flatMap((n) => n.funciones).filter((f) => !suyo.funciones.includes(f));
  const formulas = porMirar.flatMap((nodo) => {
    const statement = conLlamadas(nodo.statement!, funciones);
    const n = Object.assign(new NodoGrafo(nodo.id, nodo.alta), nodo, { statement });
    cuenta(n);
    copias.set(nodo, n);
    const { statement: s, hallazgo: h } = nodo;
    const busca = h?.deLinea || (s?.type === 'equation' && s.tail?.trim()) ? [] : (h?.nombres ?? []);
    const dada = (nombre: string): boolean => {
      const { nodo: de } = n.resuelto.get(nombre) ?? {};
      return !!de && puestas.includes(de);
    };
    return importa(nodo) ? [{ nodo, ahora: n.result!, sinPregunta: busca.some(dada) }] : [];
  });
  // whatever else is calculated keeps what its last calculation left in its region: only what it reads is looked at
  const leidas = regiones.flatMap((n) =>
    [...n.nombres()].flatMap((nombre) => {
      const [{ nodo: antes }, { nodo: ahora }] = [indice.resuelve(nombre, n.order, n.id), resuelve(n, nombre)];
      return antes && antes !== ahora && importa(antes)
        ? [{ nodo: antes, ahora: ahora?.result ?? sinValor(null, 'empty'), sinPregunta: false }]
        : [];
    }),
  );
  return [...formulas, ...leidas];
}
