import { Evaluator } from '../../../core/evaluador';
import type { Ambito } from '../../../core/evaluador/contexto';
import { dimDeUnidades } from '../../../core/evaluador/medidas';
import { isQuantity, type Valor } from '../../../core/evaluador/valores';
import { conLocales } from '../../../core/grafo/ambito';
import { AST } from '../../../core/lenguaje';
import { conHijos } from '../../../core/lenguaje/arbol';
import { toText } from '../../../core/lenguaje/imprime';
import { letrasDe } from '../../../core/lenguaje/letras';
import { type Medida, medidasDe } from '../../../core/lenguaje/medidas';
import type { Nodo, NodoId, NodoNum, Sentencia } from '../../../core/lenguaje/tipos';
import { D, dimEq, dimKey } from '../../../core/unidades/dimension';
import { isUnit, parseUnit } from '../../../core/unidades/lee';
import { Quantity } from '../../../core/unidades/tipos';
import { formulaDe, type Sitio, ultimoAntes, valorAqui } from '../definiciones/asigna';
import type { EstadoFormula } from '../vista';
import type { Duda } from './lecturas';
import { enIncremento } from './probable';

/** Specific heat, conduction and expansion: what they multiply is a difference of temperatures. No gas law has them. */
const POR_GRADO = new Set(['J/(kg*K)', 'W/(m*K)', 'W/(m^2*K)', '1/K'].map((u) => dimKey(parseUnit(u).dim)));
const esPorGrado = (v: Valor | undefined): boolean => isQuantity(v) && POR_GRADO.has(dimKey(v.dim));

/** The same of a measure in the formula: 4180 J/(kg·K). */
const midePorGrado = ({ simbolos }: Medida): boolean =>
  simbolos.some((_, i) => POR_GRADO.has(dimKey(dimDeUnidades(simbolos.slice(0, i + 1)))));

const ABSOLUTA = /temperatura absoluta/;

/** By how much the zero of the scale is moved to see whether the answer hangs on it, in kelvin. */
const CORRE = 10;

const conOtroCero = (q: Quantity): Quantity => new Quantity(q.si + CORRE, q.dim, q.unit);

/** The same tree with another zero for the temperatures that are written in it. */
function escritasConOtroCero(nodo: Nodo): Nodo {
  const va = (n: Nodo): Nodo => {
    const esMedida = n.type === 'bin' && n.op === '*' && n.left.type === 'num' && n.right.type === 'id';
    if (!esMedida || !isUnit((n.right as NodoId).name)) return conHijos(n, va);
    const { offset, factor } = parseUnit((n.right as NodoId).name);
    const value = (n.left as NodoNum).value + CORRE / factor;
    return offset ? { ...n, left: { type: 'num', value, text: String(value) } } : n;
  };
  return va(nodo);
}

/**
 * The temperature of a mixture, (m₁c₁T₁ + m₂c₂T₂)/(m₁c₁ + m₂c₂), and the heat m·c·T₂ − m·c·T₁ are the same in every scale:
 * another zero leaves the difference as it is, or moves the temperature along.
 */
function sinCero(s: Sentencia, valor: Valor, temperaturas: ReadonlyMap<string, Quantity>, ambito: Ambito): boolean {
  if (!isQuantity(valor) || !('expr' in s) || !s.expr) return false;
  const expr = escritasConOtroCero(s.expr);
  if (temperaturas.size === 0 && toText(expr) === toText(s.expr)) return false;
  const corridas = Object.fromEntries([...temperaturas].map(([n, q]) => [n, conOtroCero(q)]));
  const { value } = Evaluator.runStatement({ type: 'eval', expr, unit: null }, conLocales(ambito, corridas));
  if (!isQuantity(value)) return false;
  const cambia = value.si - valor.si;
  const poco = 1e-9 * Math.max(Math.abs(valor.si), Math.abs(value.si));
  return Math.abs(cambia) <= poco || (dimEq(valor.dim, D.temperatura) && Math.abs(cambia - CORRE) <= poco);
}

type Vale = (nombre: string) => Valor | undefined;

/** What a formula reads, where «mcT» may be three letters. */
const leidos = (s: Sentencia, vale: Vale): string[] =>
  [...AST.statementReads(s).vars].flatMap((n) => (vale(n) === undefined && letrasDe(n)) || [n]);

const temperaturasDe = (s: Sentencia, vale: Vale): Map<string, Quantity> =>
  new Map(
    leidos(s, vale).flatMap((n) => {
      const v = vale(n);
      return isQuantity(v) && v.unit?.offset ? [[n, v] as const] : [];
    }),
  );

/** Whether a formula takes a temperature for an absolute one, and its answer hangs on that. */
function cuentaDesdeElCero(s: Sentencia, en: Sitio & { id: string; doc: NonNullable<Sitio['doc']> }): boolean {
  const ambito = en.doc.graph.scopeFor(en.id);
  const { value, lecturas } = Evaluator.runStatement(s, ambito);
  const temperaturas = temperaturasDe(s, (n) => valorAqui(n, en));
  return !!lecturas?.some((l) => l.absoluta) && !(value && sinCero(s, value, temperaturas, ambito));
}

/** Only where all formulas that read a temperature multiply it do all of them gain by a difference. */
const todasLaMultiplican = (nombre: string, doc: NonNullable<Sitio['doc']>): boolean =>
  [...doc.graph.nodes.values()].every(
    ({ id, reads, posibles, statement }) =>
      !(reads.has(nombre) || posibles.has(nombre)) || (!!statement && cuentaDesdeElCero(statement, { id, doc })),
  );

/**
 * A temperature entered a product as an absolute one, and was a difference: its name begins with Δ, or it multiplies what
 * is counted by the degree. The press changes it where it stands.
 */
export function incrementos(e: EstadoFormula): Duda[] | null {
  const { _st, lastResult, doc, id } = e;
  if (!_st || !doc || id === undefined || !lastResult?.lecturas?.some((l) => l.absoluta)) return null;
  const vale: Vale = (n) => valorAqui(n, e);
  if (!cuentaDesdeElCero(_st, { id, doc })) return [{ calla: ABSOLUTA }];
  const conCalor = leidos(_st, vale).some((n) => esPorGrado(vale(n))) || medidasDe(_st).some(midePorGrado);
  const temperaturas = temperaturasDe(_st, vale);
  if (conCalor && temperaturas.size === 0) {
    const aviso = lastResult.avisos?.find((a) => ABSOLUTA.test(a));
    const ayuda = 'Es una diferencia de temperaturas: pulsa para escribirla así';
    const otra = { boton: 'Es una diferencia', latex: enIncremento(e.latex), ayuda };
    return [{ ...(aviso && { aviso }), aLaVista: true, calla: ABSOLUTA, otra }];
  }
  for (const [nombre, v] of temperaturas) {
    if (!(conCalor || nombre.startsWith('Delta'))) continue;
    const en = ultimoAntes(e, (n) => [n.writes].flat().includes(nombre))?.id;
    const latex = en === undefined ? null : formulaDe(en, e);
    if (latex === null || enIncremento(latex) === latex || !todasLaMultiplican(nombre, doc))
      return [{ aLaVista: true }];
    const grados = `${v.value()} Δ°${v.unit!.texto.includes('F') ? 'F' : 'C'}`;
    const ayuda = 'Es una diferencia de temperaturas: pulsa para escribirla así donde tiene su valor';
    return [{ aLaVista: true, otra: { boton: `Son ${grados}`, latex: enIncremento(latex), ayuda, en: en! } }];
  }
  return null;
}
