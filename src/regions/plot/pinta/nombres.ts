import type { TrazoGrafica } from '../../../core/ajenos';
import { menos, volado } from '../../../core/comun/texto';
import type { Nodo } from '../../../core/lenguaje/tipos';
import { trozosSub } from '../../../kits/indices';
import { separaNodo, sinSobras } from '../../../math/algebra/sympy/texto/pegadas';
import { esNombreDeValor } from '../../../math/curvas/plot-comando/curva';
import { partePorIgual } from '../../../math/curvas/plot-comando/parentesis';
import { DE_DATOS } from '../../../math/curvas/plot-comando/trazo';
import { DISTRIB } from '../../../math/estadistica/distribuciones/catalogo';
import { type Hoja, latexDe } from '../../../math/formulas/lectura-llana';
import { comaEnTex, comaEnTexto } from '../../../math/formulas/texfmt/coma';
import { nombreDeTipo } from '../ejemplos';
import { leyDe, parametrosDe } from '../muestrea/distribucion';
import { localesDe } from '../muestrea/lee';

/** A formula as people read it in a line of text: x^2 - 3*x is x² − 3·x. */
export const bonita = (formula: string): string =>
  menos(
    comaEnTexto(formula)
      .replace(/\^(?:\((-?\d+)\)|(-?\d+))/g, (_, n?: string, m?: string) => volado(n ?? m!))
      .replaceAll('*', '·')
      .replace(/\bsqrt(?=\()/g, '√')
      .replace(/\b(arc)?sin(h?)(?=\()/g, '$1sen$2')
      .replace(/\bpi\b/g, 'π'),
  );

/** What a curve without a name of its own is called. */
export function nombreCorto(t: TrazoGrafica): string {
  const { tipo, expr, expr2 } = t;
  switch (tipo) {
    case 'param':
      return bonita(`(${expr || 'x'}, ${expr2 || 'y'})`);
    case 'trozos':
      return 'a trozos';
    case 'puntos':
      return 'datos';
    case 'campo':
      return 'campo';
    case 'distribucion': {
      const ley = DISTRIB[leyDe(t)]!;
      const pars = ley.p.map((_, j) => String(parametrosDe(t)[j] || ley.def[j]).replace(/(\d)\.(?=\d)/g, '$1,'));
      // between decimal commas another one would be read as theirs
      const entre = pars.some((p) => p.includes(',')) ? '; ' : ', ';
      return `${ley.nombre}${t.acumulada ? ' F' : ''}(${pars.join(entre)})`;
    }
    default:
      return DE_DATOS.has(tipo) || !expr ? nombreDeTipo(tipo) : bonita(expr);
  }
}

const escapa = (t: string): string =>
  t
    .replace(/[\\{}]/g, '')
    .replace(/[_#$%&]/g, (c) => `\\${c}`)
    .replaceAll('^', '\\^{}')
    .replaceAll('~', '\\~{}');

/** "V_R1 (t)" with its subscript lowered. */
const conIndices = (label: string, bajos: boolean): string =>
  trozosSub(label, bajos)
    .map(({ t, sub, sup }) => (sub || sup ? `${sub ? '_' : '^'}{\\text{${escapa(t)}}}` : `\\text{${escapa(t)}}`))
    .join('');

/** The name of a curve as a formula; empty when only plain text can say it. */
export function nombreLatex(t: TrazoGrafica, hoja: Hoja, subindices: boolean, ylab = ''): string {
  const { label, tipo, expr, variable } = t;
  const locales = localesDe(t);
  // mx is a product here too
  const separa = (n: Nodo): Nodo => sinSobras(separaNodo(n, locales, (l) => hoja.esVariable?.(l)).nodo);
  const deFormula = (texto: string): string => comaEnTex(latexDe(texto, locales, hoja, separa) ?? '');
  if (label) return conIndices(label, subindices);
  if (tipo === 'implicita') {
    const [a, b = '0'] = partePorIgual(expr) ?? [expr];
    const izquierda = deFormula(a);
    return izquierda && `${izquierda} = ${deFormula(b) || '0'}`;
  }
  if (tipo === 'param') {
    const [x, y] = [deFormula(expr), deFormula(t.expr2)];
    return x && y && `\\left(${x}${/\d\{,\}\d/.test(x + y) ? ';' : ','}\\; ${y}\\right)`;
  }
  const cabeza: Partial<Record<string, string>> = {
    // the title of the axis, when it is the name of a quantity: F = 250x
    fx: esNombreDeValor(ylab) ? deFormula(ylab) : 'y',
    area: 'y',
    riemann: 'y',
    gy: 'x',
    polar: 'r',
    vline: 'x',
    hline: 'y',
  };
  const suya = Object.hasOwn(cabeza, tipo) ? cabeza[tipo] : null;
  const tex = suya ? deFormula(expr) : '';
  // a function of the sheet has a name: T(L), not y = T(L)
  const llamada = /^\s*(\p{L}[\p{L}\p{N}_]*)\s*\([^()]*\)\s*$/u.exec(expr);
  if (llamada && hoja.isFunction?.(llamada[1]!)) return tex;
  return tex && `${suya === variable && locales.length ? 'f' : suya} = ${tex}`;
}
