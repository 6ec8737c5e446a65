import { unidadEnFormula } from '../../../../core/escritura';
import { soloUnidades } from '../../../../core/evaluador/corrientes';
import { isNumber, isQuantity } from '../../../../core/evaluador/valores';
import { conLocales } from '../../../../core/grafo/ambito';
import { freeNames } from '../../../../core/lenguaje/nombres';
import { Units } from '../../../../core/unidades';
import { D, dimEq } from '../../../../core/unidades/dimension';
import { isUnit, parseUnit } from '../../../../core/unidades/lee';
import { scalar } from '../../../../core/unidades/magnitud';
import type { Dim, Quantity } from '../../../../core/unidades/tipos';
import { comaEnTexto } from '../../../../math/formulas/texfmt/coma';
import { textoLlano } from '../../a-texto';
import { ambitoAqui, medidaAqui, valorCon } from '../../definiciones/sitio';
import type { EstadoFormula } from '../../vista';
import { expresion } from '../con-sentido';
import type { Lee } from '../lecturas';

/** A number among factors that only changes the unit: the 0,24 of Joule's law, which gives calories to who counts in joules. */
export interface FactorAMano {
  numero: string;
  latex: string;
}

const CIFRAS = String.raw`(?:\d+(?:\{,\}\d+)?(?:\\cdot10\^(?:\d|\{-?\d+\}))?|10\^(?:\d|\{-?\d+\}))(?!\d|\{,\}|\^)`;
const DENTRO = String.raw`((?:[^{}]|\{(?:[^{}]|\{[^{}]*\})*\})*)`;
const SIGNO = String.raw`\\(?:cdot|times)\s*`;
const ENTRE = String.raw`(?::|\\div\s*)`;
/** Where such a number may stand, and what is left without it. */
const FORMAS: readonly [RegExp, (dentro: string) => string][] = [
  [
    new RegExp(String.raw`\\frac\{${DENTRO}\}\{(${CIFRAS})\}`, 'g'),
    (d) => (/[+-]/.test(d) ? `\\left(${d}\\right)` : d),
  ],
  [new RegExp(String.raw`${SIGNO}()(\\frac\{(?:1000\}\{3600|3600\}\{1000)\})`, 'g'), () => ''],
  [new RegExp(String.raw`${SIGNO}()(1000${ENTRE}3600|3600${ENTRE}1000)(?!\d|\{,\}|\^)`, 'g'), () => ''],
  [new RegExp(String.raw`(?<=\\frac)\{()(${CIFRAS})\}(?=\{|[a-zA-Z])`, 'g'), () => '{1}'],
  [new RegExp(String.raw`(?<=^|=|\\coloneq\s*|[({]|${SIGNO})()(${CIFRAS})(?:${SIGNO}|(?=[a-zA-Z]))`, 'g'), () => ''],
  [
    new RegExp(String.raw`(?:${SIGNO}|${ENTRE})()(${CIFRAS})(?=\s*(?:$|[=)}+:-]|\\(?:right|cdot|times|div)))`, 'g'),
    () => '',
  ],
];

/** (v·1000)/3600 is v·1000/3600. */
const JUNTOS =
  /\\frac\{(?:\\left\()?(?:(\w(?:_\w)?)\\cdot\s*)?(1000|3600)(?:(?:\\cdot\s*)?([a-zA-Z](?:_\w)?))?(?:\\right\))?\}\{(3600|1000)\}/;

/** The formula without each of its numbers. */
function* sinCadaUno(latex: string): Generator<FactorAMano> {
  for (const [forma, queda] of FORMAS)
    for (const { 0: todo, 1: dentro, 2: numero, index } of latex.matchAll(forma)) {
      const antes = latex.slice(0, index).replace(/\\[a-z]+$/, '$& ');
      const otro = antes + queda(dentro!) + latex.slice(index + todo.length);
      yield {
        numero: comaEnTexto(textoLlano(numero!)).replace(/[()]/g, ''),
        latex: otro.replace(/\\left\(([a-zA-Z](?:_\w)?)\\right\)/g, ' $1'),
      };
    }
}

/** The ½ and the 2 of laws change no unit: they are not even calculated without. */
const DE_LEY = /^(?:0,5|[1-6])$/;

const seParecen = (a: number, b: number): boolean => Math.abs(a - b) < 0.006 * Math.abs(b);

interface Destino {
  texto: string;
  factor: number;
}

/** How many of the plain unit a prefixed one is: 1000 for the kilowatt hour. */
function prefijo(unidad: string): number {
  const resto = /^[kMGmcµμn](?=[a-zA-Z])/.test(unidad) ? unidad.slice(1) : '';
  return resto && isUnit(resto) ? parseUnit(unidad).factor / parseUnit(resto).factor : 1;
}

/** What a class brings to hours by a number of seconds. */
const POR_HORAS: readonly (readonly [numero: string, dim: Dim, unidad: string])[] = [
  ['3600', D.energia, 'Wh'],
  ['3600000', D.energia, 'kWh'],
  ['3600', D.carga, 'Ah'],
  ['3600', D.tiempo, 'h'],
];

/** 3,6, 0,24 and 3600 tell the unit by themselves, and 1000 where the data are in thousandths: c·V/1000 in millilitres. */
function deCostumbre(numero: string, { dim }: Quantity): Destino[] {
  const enSi = (texto: string): Destino => ({ texto, factor: 1 });
  if (/^(?:3,6|1000[/:÷]3600|3600[/:÷]1000)$/.test(numero))
    return dimEq(dim, D.vel) ? [enSi('m/s'), { texto: 'km/h', factor: 1 / 3.6 }] : [enSi('')];
  if (numero === '1000') return [enSi('')];
  const porHoras = POR_HORAS.find(([n, d]) => n === numero && dimEq(d, dim))?.[2];
  if (porHoras) return [{ texto: porHoras, factor: parseUnit(porHoras).factor }];
  const esCalor = /^(?:0,2(?:4|39)|4,1(?:8|84|9))$/.test(numero) && dimEq(dim, D.energia);
  return esCalor ? [enSi('J'), { texto: 'cal', factor: 4.184 }] : [];
}

/** The formula without the number that changes its unit a second time; null where it has none. */
export function factorAMano(e: EstadoFormula, lee: Lee): FactorAMano | null {
  const { _st: s, lastResult, latex } = e;
  const valor = lastResult?.value;
  const expr = expresion(s ?? null);
  if (!expr || !isQuantity(valor) || valor.isDimensionless() || valor.si === 0) return null;
  const escrita = s!.type !== 'empty' && 'unit' in s! && s!.unit ? soloUnidades(s!.unit, []) : '';
  if (escrita === null) return null;
  const ambito = ambitoAqui(e);
  const letras = [...freeNames(expr).vars].flatMap((n) => {
    const q = medidaAqui(n, e);
    return q ? [[n, scalar(q.value())] as const] : [];
  });
  for (const otra of sinCadaUno(
    latex.replace(JUNTOS, (todo, a = '', n, b = '', m) => (a + b ? ` ${a || b}\\cdot\\frac{${n}}{${m}}` : todo)),
  )) {
    if (DE_LEY.test(otra.numero)) continue;
    const suya = expresion(lee(otra.latex));
    const sin = suya && valorCon(suya, ambito);
    if (!suya || !isQuantity(sin) || !dimEq(sin.dim, valor.dim, true)) continue;
    const veces = valor.si / sin.si;
    const numeros = valorCon(suya, conLocales(ambito, Object.fromEntries(letras)));
    // what it comes to with the numbers of the data alone: 72/3,6
    const propios = [sin.value(), isNumber(numeros) ? numeros.si : Number.NaN];
    const natural = parseUnit(Units.format(sin).unidadCruda).factor;
    const destinos = escrita
      ? [{ texto: escrita, factor: parseUnit(escrita).factor }]
      : deCostumbre(otra.numero, valor);
    const destino = destinos.find(
      ({ texto, factor }) =>
        propios.some((n) => seParecen(veces * n * factor, sin.si)) ||
        // 1000·2 g are two kilograms
        (letras.length > 0 &&
          !seParecen(factor, natural) &&
          [factor, prefijo(texto), factor / prefijo(texto)].some((n) => seParecen(veces * n, 1))),
    );
    if (!destino || seParecen(veces, 1)) continue;
    const pide = !escrita && destino.texto && /=\s*$/.test(otra.latex) ? unidadEnFormula(destino.texto) : '';
    return { numero: otra.numero, latex: otra.latex + pide.replace(/^\\,/, '') };
  }
  return null;
}
