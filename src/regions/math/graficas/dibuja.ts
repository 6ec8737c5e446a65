import type { EspecGrafica, TrazoGrafica, VistaGrafica } from '../../../core/ajenos';
import { Document } from '../../../core/documento';
import type { Documento, Region } from '../../../core/documento/tipos';
import { CONSTANTES } from '../../../core/evaluador/constantes';
import { recorre } from '../../../core/lenguaje/arbol';
import { toText } from '../../../core/lenguaje/imprime';
import { cadenaNumerica, freeNames } from '../../../core/lenguaje/nombres';
import type { Nodo, Sentencia } from '../../../core/lenguaje/tipos';
import { isUnit } from '../../../core/unidades/registro';
import { el } from '../../../kits/dom';
import { separaPegadas, sinSobras } from '../../../math/algebra/sympy/texto/pegadas';
import { TORV } from '../../../torv';
import { botonDeFormula, icono } from '../piezas';
import type { MathRegion } from '../region';

/** What a formula draws, and what its axes are called. */
export interface Dibujo {
  trazo: Partial<TrazoGrafica> & Pick<TrazoGrafica, 'tipo' | 'expr' | 'variable'>;
  /** The tree of a function, for its window. */
  expr: Nodo | null;
  y: string;
  /** y = 2x + 1 asks to be drawn; another equation may as well be solved. */
  pedida?: true;
  /** The letters of y = mx + n that have no value yet. */
  faltan?: string[];
}

/** Letters that are variables in class, though some are units too. */
const VARIABLES = new Set(['x', 'y', 'z', 't', 'u', 'n', 'r', 'theta', 'phi']);
const NUMEROS = new Set(['e', 'pi', 'i', 'inf']);

/** The names that stand for units: upright, or behind a number. */
export function unidadesDe(nodo: Nodo): Set<string> {
  const unidades = new Set<string>();
  recorre(nodo, (n) => {
    if (n.type === 'id' && n.unitHint) unidades.add(n.name);
    else if (n.type === 'bin' && n.implicit && n.right.type === 'id' && cadenaNumerica(n.left))
      unidades.add(n.right.name);
    return undefined;
  });
  return unidades;
}

/** The letters of an expression that have no value here. */
function abiertas(nodo: Nodo, doc: Pick<Documento, 'graph'>): string[] {
  const { vars, funcs } = freeNames(nodo);
  if ([...funcs].some((f) => !doc.graph.isFunction(f))) return ['', ''];
  const unidades = unidadesDe(nodo);
  return [...vars].filter(
    (n) =>
      !doc.graph.esVariable(n) &&
      (VARIABLES.has(n) || !(NUMEROS.has(n) || CONSTANTES[n] || (isUnit(n) && unidades.has(n)))),
  );
}

/** "5*x^(2)" is written 5x^2. */
const escrita = (nodo: Nodo): string =>
  toText(sinSobras(nodo))
    .replace(/\^\((\d+|[a-z])\)/gi, '^$1')
    .replace(/(?<![\w.])([\d.]+)\*(?=[xyt]\b)/g, '$1');

const funcion = (expr: Nodo, variable: string, y: string): Dibujo => ({
  trazo: { tipo: 'fx', expr: escrita(expr), variable },
  expr,
  y,
});

/** What is true or false, a set or a vector has no height. */
const SIN_ALTURA = /^(?:not|logic|set|setop|setrel|matrix)$/;

/**
 * The curve of x² − 4 < 0 is x² − 4, that of x² > x + 2 the difference: where it runs below or above the axis is the answer.
 * x > 2 and several at once are none.
 */
function sinComparar(n: Nodo): Nodo | null {
  if (SIN_ALTURA.test(n.type)) return null;
  if (n.type !== 'cmp') return n;
  const { op, left, right } = n;
  if (!/^[<>]=?$/.test(op) || [left, right].some((lado) => lado.type === 'id' || lado.type === 'cmp')) return null;
  if (right.type === 'num' && right.value === 0) return left;
  return { type: 'bin', op: '-', left, right };
}

/** The curve that a formula is: f(x) := …, y = x² − 5x + 6, x² + y² = 25 or x² − 5x + 6. Null when it is none. */
export function dibujoDe(formula: Sentencia | null, doc: Pick<Documento, 'graph'>): Dibujo | null {
  // y = mx + 1 is a product here too
  const st = formula && separaPegadas(formula, (n) => doc.graph.esVariable(n)).st;
  if (st?.type === 'define') {
    const [p, otro] = st.params ?? [];
    if (!p || otro || !st.expr || SIN_ALTURA.test(st.expr.type)) return null;
    const llamada: Nodo = { type: 'call', name: st.name, args: [{ type: 'id', name: p }] };
    return funcion(llamada, p, `${st.name}(${p})`);
  }
  if (st?.type === 'eval') {
    const expr = st.bare ? sinComparar(st.expr) : null;
    const [letra, otra] = expr ? abiertas(expr, doc) : [];
    return expr && letra && !otra ? funcion(expr, letra, 'y') : null;
  }
  if (st?.type !== 'equation') return null;
  const { left, right } = st;
  const [a, b] = [abiertas(left, doc), abiertas(right, doc)];
  // whatever another exercise calls x
  if (left.type === 'id' && left.name === 'y' && freeNames(right).vars.has('x'))
    return {
      ...funcion(right, 'x', 'y'),
      pedida: true,
      faltan: b.filter((l) => l !== 'x' && !doc.graph.tieneValor(l)),
    };
  const nombre = left.type === 'id' && !doc.graph.esVariable(left.name) ? left.name : null;
  if (nombre && b.length === 1 && b[0] !== nombre) return funcion(right, b[0]!, nombre);
  const letras = [...new Set([...a, ...b])].sort();
  if (letras.join() !== 'x,y') return null;
  return {
    trazo: { tipo: 'implicita', expr: `${escrita(left)} = ${escrita(right)}`, variable: 'x' },
    expr: null,
    y: 'y',
  };
}

interface Vieja {
  grafica: Region;
  traces: readonly TrazoGrafica[];
  i: number;
}

let graficas: { doc: Documento; son: Region[] } | null = null;

/** The plots of the sheet. All formulas that are painted in one go ask for them. */
function graficasDe(doc: Documento): Region[] {
  if (graficas?.doc === doc) return graficas.son;
  graficas = { doc, son: [...doc.regions.values()].filter((r) => r.type === 'plot') };
  queueMicrotask(() => (graficas = null));
  return graficas.son;
}

/** The plot that was made of the formula and still shows what it said before. */
function graficaVieja({ doc, id }: Region, { trazo }: Dibujo): Vieja | null {
  for (const grafica of graficasDe(doc)) {
    const traces = (grafica.data.traces ?? []) as readonly TrazoGrafica[];
    // one that was rewritten in the plot is somebody's own
    const i = traces.findIndex((t) => t.de?.id === id && t.de.expr === t.expr && t.expr !== trazo.expr);
    if (i >= 0) return { grafica, traces, i };
  }
  return null;
}

function actualiza({ grafica, traces, i }: Vieja, { traces: [nuevo], view, ejes }: EspecGrafica): void {
  const sola = traces.length === 1;
  grafica.commit(
    {
      traces: traces.with(i, { ...traces[i]!, xunit: '', ...nuevo }),
      ...(sola && view && { view: { ...(grafica.data.view as VistaGrafica), ...view } }),
      ...(sola && { opts: { ...(grafica.data.opts as object), ...ejes } }),
    },
    'Actualizar la gráfica',
  );
  TORV.Sheet?.instancia?.scrollToRegion(grafica);
}

/** Draws the formula in a new plot, or in the one that shows what it said before. */
async function dibuja(r: MathRegion, d: Dibujo): Promise<void> {
  const { conDeslizadores, graficaDeFormula } = await import('./ventana-dibujo');
  const { creaGrafica } = await import('./crea-grafica');
  conDeslizadores(d, r, () => {
    const espec = graficaDeFormula(d, r);
    const vieja = graficaVieja(r, d);
    if (vieja) actualiza(vieja, espec);
    else creaGrafica(r, espec);
  });
}

/** Draws the formula when it is a curve. */
export function dibujaFormula(r: MathRegion): boolean {
  const d = r.parseError ? null : dibujoDe(r._st, r.doc);
  if (d) void dibuja(r, d);
  return d !== null;
}

const BOTONES = {
  nueva: { rotulo: 'Gráfica', titulo: 'Dibujar esta fórmula en una gráfica' },
  pedida: { rotulo: 'Gráfica', titulo: 'Dibujar esta fórmula en una gráfica' },
  vieja: {
    rotulo: 'Actualizar la gráfica',
    titulo: 'La gráfica muestra todavía lo que la fórmula decía antes',
  },
};

/** A button beside a formula that is a curve. It shows itself to who looks at the formula. */
export function creaBotonDibujo(r: MathRegion): (si: boolean) => void {
  let dibujo: Dibujo | null = null;
  let sitio: HTMLElement | null = null;
  let puesto: keyof typeof BOTONES | null = null;
  return (si) => {
    dibujo = si && Document.hay('plot') ? dibujoDe(r._st, r.doc) : null;
    const cual = dibujo && (graficaVieja(r, dibujo) ? 'vieja' : dibujo.pedida ? 'pedida' : 'nueva');
    if (cual === puesto) return;
    sitio?.remove();
    sitio = null;
    puesto = cual;
    if (!cual) return;
    const { rotulo, titulo } = BOTONES[cual];
    const boton = botonDeFormula(
      'torv-sym-btn',
      titulo,
      [icono('fa-chart-line'), el('span', null, rotulo)],
      () => dibujo && void dibuja(r, dibujo),
    );
    sitio = cual === 'nueva' ? el('span', { class: 'torv-result-mas' }, boton) : boton;
    if (cual === 'pedida') r.pill.before(sitio);
    else r.body?.append(sitio);
  };
}
