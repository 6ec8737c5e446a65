import { Evaluator } from '../../../core/evaluador';
import { isQuantity } from '../../../core/evaluador/valores';
import { dimEq } from '../../../core/unidades/dimension';
import { parseUnit } from '../../../core/unidades/lee';
import type { EstadoFormula } from '../vista';
import { CIFRAS } from './cociente';
import { botonDeValor, nombreDe } from './con-sentido';
import type { Duda, Lee } from './lecturas';
import { FRECUENCIA } from './vueltas';

const HERCIO = parseUnit('Hz').dim;
const SEGUNDO = parseUnit('s').dim;

const POR = String.raw`(?:\\cdot|\\,|\s)*`;
const RAIZ = String.raw`\\sqrt(?![a-zA-Z[])[^=]*`;
/** «1/2π·√LC» and «1/2·π·√LC», whose stroke ended before the root. */
const FUERA = new RegExp(
  String.raw`\\frac(?:1|\{1\})(?:\{2${POR}\\pi\s*\}|(?:2|\{2\})${POR}\\pi(?![a-z]))${POR}(${RAIZ})`,
  'g',
);
/** «1/2π√k/m», whose stroke took the root too. */
const DEBAJO = new RegExp(String.raw`\\frac(?:1|\{1\})\{2${POR}\\pi${POR}(${RAIZ})\}(?=\s*(?:=|$))`, 'g');

/** «1/2π√200/0,5», whose root ended at the second stroke. */
const CON_NUMEROS = new RegExp(
  String.raw`\\frac\{\\frac(?:1|\{1\})\{2${POR}\\pi${POR}\\sqrt\{?(${CIFRAS})\}?\}\}(\d|\{${CIFRAS}\})`,
  'g',
);

/** What plain numbers tell by their law: LC stands below the stroke, k/m and g/L beside it. */
const DE_CIRCUITO = /^\\sqrt(?:\{(?!.*\\frac).*(?:LC|\\cdot).*\}|\{CL\})\s*$/s;
const DE_MUELLE = /^\\sqrt\{\\frac(?:[kg]|\{[kg](?:_\w)?\})/;

const ESCRITURAS = [
  { busca: FUERA, ley: DE_CIRCUITO, otra: '\\frac{1}{2\\pi\\cdot $1}', quedo: 'fuera' },
  { busca: DEBAJO, ley: DE_MUELLE, otra: '\\frac{1}{2\\pi}\\cdot $1', quedo: 'debajo' },
  { busca: CON_NUMEROS, ley: /\d/, otra: '\\frac{1}{2\\pi}\\cdot \\sqrt{\\frac{$1}$2}', quedo: 'debajo' },
] as const;

/** «f = 1/2π·√LC», «f = 1/2π√k/m»: the frequency of something that swings, where the stroke made a time of it. */
export function frecuenciaComoTiempo(e: EstadoFormula, lee: Lee): Duda[] | null {
  const { latex, lastResult, id, doc } = e;
  const valor = lastResult?.value;
  if (!latex.includes('\\sqrt') || !isQuantity(valor) || id === undefined || !doc) return null;
  const nombre = nombreDe(e);
  const esTiempo = dimEq(valor.dim, SEGUNDO);
  if (nombre === undefined ? !esTiempo : !FRECUENCIA.test(nombre)) return null;
  for (const { busca, ley, otra, quedo } of ESCRITURAS) {
    const [, raiz] = latex.matchAll(busca).next().value ?? [];
    if (!raiz || !(esTiempo || (valor.isDimensionless() && ley.test(raiz)))) continue;
    const otro = latex.replace(busca, otra);
    const { value } = Evaluator.runStatement(lee(otro), doc.graph.scopeFor(id));
    if (!isQuantity(value) || !dimEq(value.dim, esTiempo ? HERCIO : valor.dim)) continue;
    const aviso = `La raíz quedó ${quedo} de la raya, y así no sale una frecuencia.`;
    const ayuda = quedo === 'fuera' ? 'Pone la raíz debajo de la raya' : 'Saca la raíz de debajo de la raya';
    return [{ aviso, aLaVista: true, otra: { boton: botonDeValor(value), latex: otro, ayuda } }];
  }
  return null;
}
