import { Evaluator } from '../../../../core/evaluador';
import { esAviso } from '../../../../core/evaluador/contexto';
import { conOtroCero } from '../../../../core/evaluador/escala';
import { conMedidas } from '../../../../core/evaluador/medidas';
import { dimDeUnidades } from '../../../../core/evaluador/unidad-de-libro';
import { isQuantity, type Valor } from '../../../../core/evaluador/valores';
import { AST } from '../../../../core/lenguaje';
import { letrasDe } from '../../../../core/lenguaje/letras';
import { type Medida, medidasDe } from '../../../../core/lenguaje/medidas';
import type { Sentencia } from '../../../../core/lenguaje/tipos';
import { dimKey } from '../../../../core/unidades/dimension';
import { parseUnit } from '../../../../core/unidades/lee';
import type { Quantity } from '../../../../core/unidades/tipos';
import { dondeSeDa, type Sitio, valorAqui } from '../../definiciones/sitio';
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
  if (conCalor && temperaturas.size === 0) {
    const aviso = lastResult.avisos?.find((a) => esAviso(a, ABSOLUTA))?.texto;
    const ayuda = 'Es una diferencia de temperaturas: pulsa para escribirla así';
    const otra = { boton: 'Es una diferencia', latex: enIncremento(e.latex), ayuda };
    return [{ ...(aviso && { aviso }), calla: [ABSOLUTA], otra }];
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
