import { Evaluator } from '../../../core/evaluador';
import { constanteFisica } from '../../../core/evaluador/fisicas';
import { isQuantity } from '../../../core/evaluador/valores';
import { conLocales } from '../../../core/grafo/ambito';
import { nodosDe } from '../../../core/lenguaje/nombres';
import type { Nodo } from '../../../core/lenguaje/tipos';
import { mideComo } from '../../../core/unidades/de-ley';
import { D, dimEq } from '../../../core/unidades/dimension';
import type { Dim, Quantity } from '../../../core/unidades/tipos';
import { valorAqui } from '../definiciones/sitio';
import { nodos } from '../graficas/ecuacion-diferencial';
import type { EstadoFormula } from '../vista';
import { tieneSentido } from './con-sentido';
import type { Duda } from './lecturas';
import { queBusca } from './letra-de-arriba';

const esE = (n: Nodo): boolean => n.type === 'id' && n.name === 'e' && !n.unitHint;
const esDos = (n: Nodo): boolean => (n.type === 'group' ? esDos(n.arg) : n.type === 'num' && n.value === 2);
/** e^x and e^(−t/τ) are what everybody means; of charges there is a square, as in k·e²/r². */
const esPotencia = (n: Nodo): boolean => n.type === 'pow' && esE(n.base) && !esDos(n.exp);

/** «V_0/e» is what is left of a voltage when a time constant has gone by. */
const DE_DESCARGA = /\\frac\{?[a-zA-Z]_(?:0|\{0\})\}?\{?e\}?(?![a-zA-Z])/;
const SUELTA = /(?<![a-zA-Z_]|_\{|\\[a-zA-Z]*)e(?![a-zA-Z_])/g;
const AMPERIO = 3;

/** Whether a value without a name makes more sense with a charge in it: 100 V·e is an energy, and q/e a number. */
const eligeCarga = (con: Quantity, sin: unknown): boolean =>
  tieneSentido(con, undefined) &&
  (!isQuantity(sin) || !tieneSentido(sin, undefined) || sin.dim[AMPERIO] !== 0 || dimEq(sin.dim, D.energia));

/** «q := 5e», «E := e·V», «k·e²/r²»: among charges and voltages e is no 2.718. */
export function cargaElemental(e: EstadoFormula): Duda[] | null {
  const { latex, _st: s, lastResult, id, doc } = e;
  if (!s || !/e/.test(latex) || id === undefined || !doc || valorAqui('e', e) !== undefined) return null;
  const partes = nodosDe(s).flatMap((n) => [...nodos(n)]);
  if (!partes.some(esE) || partes.some(esPotencia)) return null;
  const ambito = conLocales(doc.graph.scopeFor(id), { e: constanteFisica('q_e')! });
  const buscada = queBusca(e);
  const nombre = s.type === 'eval' ? s.nombre : buscada?.nombre;
  const mide = (dim: Dim | null | undefined): boolean => !!nombre && !!dim && mideComo(nombre, dim) === true;
  const valor = lastResult?.value;
  if (mide(buscada?.mide ?? (isQuantity(valor) ? valor.dim : null))) return null;
  const { value } = s.type === 'equation' ? {} : Evaluator.runStatement(s, ambito);
  if (!mide(buscada?.mediria(ambito) ?? (isQuantity(value) ? value.dim : null))) {
    const cuenta = isQuantity(valor) && !valor.isDimensionless();
    if (!isQuantity(value) || (!cuenta && !lastResult?.error) || DE_DESCARGA.test(latex)) return null;
    // e/m_e, N_A·e
    const conOtra = partes.some((n) => n.type === 'id' && /_/.test(n.name) && constanteFisica(n.name));
    if (!conOtra && !eligeCarga(value, valor)) return null;
  }
  const otra = {
    boton: 'Es la carga elemental',
    latex: latex.replace(SUELTA, 'q_{e}'),
    ayuda: 'Escribe q_e, que aquí vale 1,602·10⁻¹⁹ C',
  };
  return [{ aviso: '«e» se leyó como el número e, 2,718.', aLaVista: true, otra }];
}
