import { Evaluator } from '../../../../core/evaluador';
import { esAviso } from '../../../../core/evaluador/contexto';
import { sinGrupo } from '../../../../core/evaluador/corrientes';
import { conOtroCero } from '../../../../core/evaluador/escala';
import { conMedidas } from '../../../../core/evaluador/medidas';
import { dimDeUnidades } from '../../../../core/evaluador/unidad-de-libro';
import { isQuantity, type Valor } from '../../../../core/evaluador/valores';
import { AST } from '../../../../core/lenguaje';
import { letrasDe } from '../../../../core/lenguaje/letras';
import { type Medida, medidasDe } from '../../../../core/lenguaje/medidas';
import type { Nodo, Sentencia } from '../../../../core/lenguaje/tipos';
import { dimKey } from '../../../../core/unidades/dimension';
import { parseUnit } from '../../../../core/unidades/lee';
import type { Quantity } from '../../../../core/unidades/tipos';
import { sumandos } from '../../../../math/formulas/dato-llano';
import { ambitoAqui, dondeSeDa, type Sitio, valorAqui, valorCon } from '../../definiciones/sitio';
import type { EstadoFormula } from '../../vista';
import type { Duda } from '../lecturas';
import { enIncremento } from '../probable';

/** Specific heat, conduction and expansion: what they multiply is a difference of temperatures. No gas law has them. */
const POR_GRADO = new Set(['J/(kg*K)', 'W/(m*K)', 'W/(m^2*K)', '1/K'].map((u) => dimKey(parseUnit(u).dim)));
const esPorGrado = (v: Valor | undefined): boolean => isQuantity(v) && POR_GRADO.has(dimKey(v.dim));

/** The same of a measure in the formula: 4180 J/(kg·K). */
const midePorGrado = ({ simbolos }: Medida): boolean =>
  simbolos.some((_, i) => POR_GRADO.has(dimKey(dimDeUnidades(simbolos.slice(0, i + 1)))));

const ABSOLUTA = 'absoluta';

const esEscrita = (n: Nodo | undefined): boolean => n?.type === 'bin' && n.op === '*' && n.left.type === 'num';

/**
 * The T₀ of T₀ + 3 °C·25, to which nothing but differences can be added. `quedan`: so many temperatures are written in front of
 * those; none where 15 °C + 25 °C/2 may be a mean without its parentheses, or another name has its value above.
 */
function aLaQueSeSuma(s: Sentencia, e: Sitio, otras: ReadonlyMap<string, Quantity>): { quedan?: number } | null {
  const terminos = 'expr' in s && s.expr ? sumandos(s.expr) : [];
  const sola = terminos.find((n) => {
    const v = n.type === 'id' || esEscrita(n) ? valorCon(n, ambitoAqui(e)) : undefined;
    return isQuantity(v) && !!v.unit?.offset;
  });
  if (!sola || terminos.length < 2) return null;
  const suya = sola.type === 'id' ? sola.name : null;
  const esClara =
    [...otras.keys()].every((n) => n === suya) &&
    (suya !== null || sola === terminos[0]) &&
    !terminos.some((n) => n.type === 'bin' && n.op === '/' && (n.left.type === 'id' || esEscrita(sinGrupo(n.left))));
  return esClara ? { quedan: Number(suya === null) } : {};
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
  const { value, avisos } = Evaluator.runStatement(s, ambito);
  if (!avisos?.some((a) => esAviso(a, ABSOLUTA))) return false;
  const leida = conMedidas(s, ambito);
  const expr = 'expr' in leida ? leida.expr : null;
  return !expr || !isQuantity(value) || conOtroCero(expr, value, ambito) === null;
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
  if (!_st || !lastResult?.avisos?.some((a) => esAviso(a, ABSOLUTA))) return null;
  const vale: Vale = (n) => valorAqui(n, e);
  if (!cuentaDesdeElCero(_st, { id, doc })) return [{ calla: [ABSOLUTA] }];
  const conCalor = leidos(_st, vale).some((n) => esPorGrado(vale(n))) || medidasDe(_st).some(midePorGrado);
  const temperaturas = temperaturasDe(_st, vale);
  const suma = conCalor ? null : aLaQueSeSuma(_st, e, temperaturas);
  const latex = enIncremento(e.latex, suma?.quedan);
  if (suma && (suma.quedan === undefined || latex === e.latex)) return [{ aLaVista: true }];
  if (suma || (conCalor && temperaturas.size === 0)) {
    const aviso = lastResult.avisos?.find((a) => esAviso(a, ABSOLUTA))?.texto;
    const ayuda = 'Es una diferencia de temperaturas: pulsa para escribirla así';
    return [{ ...(aviso && { aviso }), calla: [ABSOLUTA], otra: { boton: 'Es una diferencia', latex, ayuda } }];
  }
  for (const [nombre, v] of temperaturas) {
    if (!(conCalor || nombre.startsWith('Delta'))) continue;
    const dada = dondeSeDa(nombre, e);
    const latex = dada && enIncremento(dada.escrita);
    if (!dada || latex === null || latex === dada.escrita || !todasLaMultiplican(nombre, doc))
      return [{ aLaVista: true }];
    const grados = `${v.value()} Δ°${v.unit!.texto.includes('F') ? 'F' : 'C'}`;
    const ayuda = 'Es una diferencia de temperaturas: pulsa para escribirla así donde tiene su valor';
    return [{ otra: { boton: `Son ${grados}`, latex, ayuda, en: dada.id } }];
  }
  return null;
}
