import { isComplex, isMatrix, isNumber, isQuantity, type Valor } from '../../../../core/evaluador/valores';
import { nombresLibres } from '../../../../core/lenguaje/libres';
import { freeNames, nodosDe } from '../../../../core/lenguaje/nombres';
import type { Nodo } from '../../../../core/lenguaje/tipos';
import { valorDicho } from '../../../../math/formulas/texfmt/coma';
import { valorAqui } from '../../definiciones/sitio';
import { nodos } from '../../graficas/ecuacion-diferencial';
import type { EstadoFormula } from '../../vista';
import type { Duda } from '../lecturas';

/** Letters that mean something by themselves, i, e, π, and the t of a transposed matrix, where the sheet has a value for them. */
interface Letra {
  /** Whether who wrote this part, of all of the formula's, hardly meant the variable. */
  parece(n: Nodo, valor: Valor, vale: (nombre: string) => Valor | undefined, todas: readonly Nodo[]): boolean;
  /** What it was not read as. */
  que: string;
  boton: string;
  /** The formula with the other meaning. */
  otra(latex: string): string;
}

const es = (n: Nodo, nombre: string): boolean =>
  n.type === 'group' ? es(n.arg, nombre) : n.type === 'id' && n.name === nombre && !n.unitHint;
const numero = (n: Nodo): number | null =>
  n.type === 'group' ? numero(n.arg) : n.type === 'num' ? n.value : n.type === 'neg' ? numero(n.arg) : null;
const usa = (n: Nodo | undefined, nombre: string): boolean => !!n && freeNames(n).vars.has(nombre);
/** 1 − e² */
const restaE = (n: Nodo): boolean => n.type === 'bin' && n.op === '-' && numero(n.left) === 1 && usa(n.right, 'e');
const esOtra = (n: Nodo): boolean => n.type === 'id' && n.name !== 'e';
const suelta = (letra: string): RegExp => new RegExp(`(?<!\\\\[a-zA-Z]*|[a-zA-Z])${letra}(?![a-zA-Z_])`, 'g');

const LETRAS: Readonly<Record<string, Letra>> = {
  i: {
    // 3i, i¹⁵, 2 + i, e^(iπ) and any i beside a complex number, but not the interest of C(1 + i)³
    parece: (n, valor, vale) =>
      isNumber(valor) &&
      ((n.type === 'id' && isComplex(vale(n.name))) ||
        (n.type === 'bin' && n.implicit === true && es(n.right, 'i') && numero(n.left) !== null) ||
        (n.type === 'bin' && /^[+-]$/.test(n.op) && es(n.right, 'i') && ![null, 1].includes(numero(n.left))) ||
        (n.type === 'pow' && ((es(n.base, 'i') && numero(n.exp) !== null) || (es(n.base, 'e') && usa(n.exp, 'i'))))),
    que: 'la unidad imaginaria',
    boton: 'Es la imaginaria',
    otra: (latex) => latex.replace(suelta('i'), '\\imaginaryI '),
  },
  e: {
    // e^t, f(e) and ln x = e, but neither the eccentricity of √(1 − e²) nor the error of z²·p·q/e²
    parece: (n, valor, _, todas) =>
      isNumber(valor) &&
      ((n.type === 'pow' &&
        es(n.base, 'e') &&
        (numero(n.exp) === null || !todas.some(esOtra)) &&
        !todas.some(restaE)) ||
        (n.type === 'call' && usa(n, 'e') && n.args.some((a) => es(a, 'e'))) ||
        (es(n, 'e') && todas.some((otra) => otra.type === 'call' && otra.name === 'ln'))),
    que: 'el número e',
    boton: 'Es el número e',
    otra: (latex) =>
      latex
        .replace(/([_^])e(?![a-zA-Z_])/g, '$1{e}')
        // N·e^(−λt), glued too
        .replace(/(?<!\\[a-zA-Z]*)(?<=[a-zA-Z])e(?=\^)/g, '\\cdot e')
        .replace(suelta('e'), '\\exp\\left(1\\right)'),
  },
  pi: {
    // 3.14 is the same number
    parece: (n, valor) => es(n, 'pi') && isQuantity(valor) && Math.abs(valor.si - Math.PI) > 0.01,
    que: 'el número π',
    boton: '',
    otra: (latex) => latex,
  },
  t: {
    parece(n, valor, vale) {
      const base = n.type === 'pow' && es(n.exp, 't') && n.base.type === 'id' ? vale(n.base.name) : undefined;
      return isNumber(valor) && base !== undefined && isMatrix(base);
    },
    que: 'la matriz traspuesta',
    boton: 'Es la traspuesta',
    otra: (latex) => latex.replace(/\^(?:t(?![a-z])|\{t\})/g, '^{T}'),
  },
};

const escrito = (v: Valor): string => valorDicho(v, 4);

/** Says which i, e or t was taken, where the sheet has one and another was likelier meant. */
export function letraDeArriba(e: EstadoFormula): Duda[] | null {
  const { latex, _st } = e;
  if (!_st) return null;
  const vale = (n: string): Valor | undefined => valorAqui(n, e);
  const partes = nodosDe(_st).flatMap((n) => [...nodos(n)]);
  return Object.entries(LETRAS).flatMap(([letra, { parece, que, boton, otra }]): Duda[] => {
    // the i of Σ i² from 1 to 5 is that sum's own
    const valor = nodosDe(_st).some((n) => nombresLibres(n).letras.has(letra)) ? vale(letra) : undefined;
    if (valor === undefined || !partes.some((n) => parece(n, valor, vale, partes))) return [];
    const nombre = letra === 'pi' ? 'π' : letra;
    const otro = otra(latex);
    return [
      {
        aviso: `«${nombre}» es aquí tu variable, ${escrito(valor)}, y no ${que}.`,
        ...(otro !== latex && { otra: { boton, latex: otro, ayuda: `Lee «${nombre}» como ${que}` } }),
      },
    ];
  });
}
