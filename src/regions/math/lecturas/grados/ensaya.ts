import type { GrafoHoja } from '../../../../core/documento/tipos';
import { isFn, isMatrix, isQuantity, type Valor } from '../../../../core/evaluador/valores';
import { Graph } from '../../../../core/grafo';
import { conHijos, recorre } from '../../../../core/lenguaje/arbol';
import { toText } from '../../../../core/lenguaje/imprime';
import { freeNames, nodosDe } from '../../../../core/lenguaje/nombres';
import type { Nodo, NodoNum, Sentencia } from '../../../../core/lenguaje/tipos';
import { D, dimEq } from '../../../../core/unidades/dimension';
import { quantity } from '../../../../core/unidades/magnitud';
import type { Quantity } from '../../../../core/unidades/tipos';
import { sumandos } from '../../../../math/formulas/dato-llano';
import { formulaDe, type Sitio, valorCon } from '../../definiciones/sitio';
import { lecturaEn } from '../lectura';
import { halla } from './halla';
import type { Fuente, SinGrado } from './hallado';
import { conGrados, enSuSeno } from './marca';
import { factores } from './partes';

const GRADO = Math.PI / 180;
/** Marking one number may leave another beside it that lacks its sign. */
const RONDAS = 6;

/** What a press writes: a formula, or the unit of a slider. */
export interface Cambio {
  id: string;
  parche: { latex: string } | { unit: string };
}

type Hoja = Required<Pick<Sitio, 'id' | 'doc'>>;

/** A number by its place among those of its formula: the signs that are added leave it there. */
function clave(f: Fuente, graph: GrafoHoja): string {
  if (!('nodo' in f)) return `${f.id} ${f.nombre}`;
  const suyos: Nodo[] = [];
  for (const n of nodosDe(graph.nodes.get(f.id)?.statement))
    recorre(n, (x) => void (x.type === 'num' && suyos.push(x)));
  return `${f.id} ${suyos.indexOf(f.nodo)}`;
}
const claves = ({ fuentes }: SinGrado, graph: GrafoHoja): string[] => fuentes.map((f) => clave(f, graph));

const conLados = (s: Sentencia, cambia: (n: Nodo) => Nodo): Sentencia => {
  if (s.type === 'empty') return s;
  if (s.type === 'equation') return { ...s, left: cambia(s.left), right: cambia(s.right) };
  return s.expr ? ({ ...s, expr: cambia(s.expr) } as Sentencia) : s;
};

/** The sheet with other formulas and, in degrees, some of its sliders. Drawings and tables keep what they gave. */
function otraHoja(
  graph: GrafoHoja,
  de: (id: string) => Sentencia | null,
  enGrados: ReadonlySet<string> = new Set(),
): Graph {
  const otra = new Graph();
  const dados = new Map<string, Record<string, Valor>>();
  for (const { id, name, value } of graph.definitions()) if (value) dados.set(id, { ...dados.get(id), [name]: value });
  for (const { id, order, writes, statement } of graph.nodes.values()) {
    const suyos = Object.entries(dados.get(id) ?? {}).map(([n, v]) => [
      n,
      enGrados.has(id) && isQuantity(v) ? quantity(v.si, 'deg') : v,
    ]);
    const valores = Object.fromEntries(suyos) as Record<string, Valor>;
    const esFuncion = Object.values(valores).some(isFn);
    otra.set(id, {
      order,
      ...(statement ? { statement: de(id) ?? statement } : { writes, esFuncion, evalFn: () => ({ valores }) }),
    });
  }
  otra.recompute();
  return otra;
}

const cerca = (a: number, b: number): boolean => Math.abs(a - b) <= 1e-9 * Math.max(1e-12, Math.abs(a), Math.abs(b));

/** α/2, 180 − A − B: what is a number of degrees when its letters are. */
const esAngulo = (s: Sentencia | null): boolean =>
  nodosDe(s).every((lado) =>
    sumandos(lado).every((t) => {
      const suyos = factores(t);
      const numeros = suyos.flatMap((f) => (f.type === 'num' && suyos.length > 1 ? [f.value] : []));
      return suyos.length - numeros.length < 2 && numeros.every((x) => x < 60) && !freeNames(t).vars.has('pi');
    }),
  );

/** Whether a value is the same, or the same number of degrees. */
function igual(a: Valor | undefined, b: Valor | undefined, enGrados: boolean): boolean {
  if (isQuantity(a) && isQuantity(b)) {
    const cuantos = (q: Quantity): number => (enGrados && dimEq(q.dim, D.angulo) ? q.si / GRADO : q.si);
    return dimEq(a.dim, b.dim, true) && (cerca(a.si, b.si) || cerca(cuantos(a), cuantos(b)));
  }
  if (a && b && isMatrix(a) && isMatrix(b))
    return a.data.every((fila, i) => fila.every((c, j) => igual(c, b.data[i]?.[j], enGrados)));
  return a === undefined ? b === undefined : typeof a === typeof b;
}

/** A function, tried at some place. */
function valorDe(graph: Graph, id: string): Valor | undefined {
  const { result, statement: s } = graph.nodes.get(id)!;
  const v = result?.value;
  if (!v || !isFn(v) || s?.type !== 'define') return v;
  const args: Nodo[] = v.params.map((_, i) => ({ type: 'num', value: 0.7 + i, text: `0.${7 + i}` }));
  const locales = Object.fromEntries(v.params.map((p, i) => [p, quantity((args[i] as NodoNum).value, '')]));
  const ambito = graph.scopeFor(id);
  return valorCon(v.body, { ...ambito, get: (n) => (Object.hasOwn(locales, n) ? locales[n] : ambito.get(n)) });
}

/** Text of other regions that counts in degrees by itself. */
const CUENTA_GRADOS = /180|360|(?:\b|\\)pi\b|π/;

export class Ensayo {
  private readonly graph: GrafoHoja;
  private readonly textos = new Map<string, string>();
  private readonly deslizadores = new Set<string>();
  private readonly marcadas = new Set<string>();

  constructor(private readonly hoja: Hoja) {
    this.graph = hoja.doc.graph;
  }

  /** Puts the sign where the numbers of an angle stand; false where one has no place for it. */
  private marca(s: SinGrado, en: GrafoHoja): boolean {
    if (s.fuentes.length === 0) return false;
    const porFormula = new Map<string, Set<Nodo>>();
    for (const f of s.fuentes) {
      const suya = clave(f, en);
      if (this.marcadas.has(suya)) continue;
      this.marcadas.add(suya);
      if ('nodo' in f) porFormula.set(f.id, (porFormula.get(f.id) ?? new Set()).add(f.nodo));
      else if (this.esDeslizador(f.id)) this.deslizadores.add(f.id);
      else return false;
    }
    for (const [id, nodos] of porFormula) {
      const latex = this.textos.get(id) ?? formulaDe(id, this.hoja);
      const statement = en.nodes.get(id)?.statement;
      const otro = latex && statement ? conGrados(latex, statement, nodos) : null;
      if (otro === null) return false;
      this.textos.set(id, otro);
    }
    return true;
  }

  private esDeslizador(id: string): boolean {
    const data = this.hoja.doc.regions?.get(id)?.data as { unit?: unknown; step?: unknown } | undefined;
    return data?.unit === '' && typeof data.step === 'number';
  }

  private conTextos(): Graph {
    const leidas = new Map([...this.textos].map(([id, latex]) => [id, lecturaEn({ ...this.hoja, id })(latex)]));
    return otraHoja(this.graph, (id) => leidas.get(id) ?? null, this.deslizadores);
  }

  /** The sheet as it would be if the functions of angles themselves took these numbers for degrees. */
  private comoDebe(): Graph {
    const grado: Nodo = { type: 'id', name: 'deg', unitHint: true };
    return otraHoja(this.graph, (id) => {
      const { statement } = this.graph.nodes.get(id)!;
      const suyas = halla(this.graph, id, statement).filter((s) =>
        claves(s, this.graph).every((c) => this.marcadas.has(c)),
      );
      const partes = new Set(suyas.flatMap((s) => s.partes));
      // r²/2·(θ − sen θ): beside its sine an angle counts as one too, unless 360 or π stand there
      const nombres = new Set([...partes].flatMap((n) => (n.type === 'id' ? [n.name] : [])));
      const sola = nodosDe(statement).some((n) => CUENTA_GRADOS.test(toText(n)));
      const esSuya = (n: Nodo): boolean => partes.has(n) || (!sola && n.type === 'id' && nombres.has(n.name));
      const cambia = (n: Nodo): Nodo =>
        esSuya(n) ? { type: 'bin', op: '*', left: { type: 'group', arg: n }, right: grado } : conHijos(n, cambia);
      return partes.size > 0 && statement ? conLados(statement, cambia) : null;
    });
  }

  /** Whether drawings, tables and programs read a name that changes and count its degrees themselves. */
  private cuentanOtras(): boolean {
    const cambian = new Set(
      [...this.textos.keys(), ...this.deslizadores].flatMap((id) => [this.graph.nodes.get(id)?.writes ?? []].flat()),
    );
    return [...this.graph.nodes.values()].some((n) => {
      const lee = !n.statement && [...n.reads, ...n.funcs, ...n.posibles].some((l) => cambian.has(l));
      const data = lee ? this.hoja.doc.regions?.get(n.id)?.data : undefined;
      return data !== undefined && CUENTA_GRADOS.test(textosDe(data));
    });
  }

  /** The signs where the values stand; null where another formula would lose by it. */
  dondeEstan(halladas: readonly SinGrado[]): Cambio[] | null {
    if (!halladas.every((s) => this.marca(s, this.graph))) return null;
    let nueva = this.conTextos();
    for (let i = 0; i < RONDAS; i++) {
      const faltan = [...nueva.nodes.values()].flatMap((n) =>
        this.esDeAntes(n.id) ? [] : halla(nueva, n.id, n.statement).filter((s) => s.conGrados),
      );
      if (faltan.length === 0) break;
      if (!faltan.every((s) => this.marca(s, nueva))) return null;
      nueva = this.conTextos();
    }
    const debe = this.comoDebe();
    const iguales = [...this.graph.nodes.values()].every(
      ({ id, statement }) =>
        !statement || this.esDeAntes(id) || igual(valorDe(debe, id), valorDe(nueva, id), esAngulo(statement)),
    );
    if (!iguales || this.cuentanOtras()) return null;
    return [
      ...[...this.textos].map(([id, latex]) => ({ id, parche: { latex } })),
      ...[...this.deslizadores].map((id) => ({ id, parche: { unit: 'deg' } })),
    ];
  }

  private antes: Set<string> | null = null;

  /** What mixed degrees and numbers before the press is another matter. */
  private esDeAntes(id: string): boolean {
    this.antes ??= new Set(
      [...this.graph.nodes.values()]
        .filter((n) => halla(this.graph, n.id, n.statement).some((s) => s.conGrados))
        .map((n) => n.id),
    );
    return this.antes.has(id);
  }

  /** The signs in the functions themselves, here and where else they take the same numbers. */
  enFunciones(halladas: readonly SinGrado[]): Cambio[] | null {
    for (const s of halladas) for (const c of claves(s, this.graph)) this.marcadas.add(c);
    for (const { id, statement } of this.graph.nodes.values()) {
      const latex = formulaDe(id, this.hoja);
      const partes = halla(this.graph, id, statement)
        .filter((s) => s.funcion !== '' && claves(s, this.graph).every((c) => this.marcadas.has(c)))
        .flatMap((s) => s.partes);
      if (latex === null || !statement || partes.length === 0) continue;
      const nombres = partes.flatMap((n) => [...freeNames(n).vars]);
      const conNumeros = conGrados(latex, statement, new Set(partes.filter((n) => n.type === 'num'))) ?? latex;
      this.textos.set(id, enSuSeno(conNumeros, [...new Set(nombres)]));
    }
    const [debe, nueva] = [this.comoDebe(), this.conTextos()];
    const iguales = [...this.textos.keys()].every((id) => igual(valorDe(debe, id), valorDe(nueva, id), false));
    return iguales ? [...this.textos].map(([id, latex]) => ({ id, parche: { latex } })) : null;
  }
}

/** What somebody wrote in a region, without its sizes and colours. */
function textosDe(dato: unknown): string {
  if (typeof dato === 'string') return dato;
  return dato && typeof dato === 'object' ? Object.values(dato).map(textosDe).join(' ') : '';
}
