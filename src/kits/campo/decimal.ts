import { lugarEn, multiplica } from '../coma-decimal';
import { GRIEGA } from './atajos';
import { esCifra, esDecimal, esHueco, esMasOMenos, esMenos, esProducto } from './atomos';
import { palabraHasta, tomaHasta } from './funcion';
import type { Atomo } from './nucleo';
import { GRANDE } from './operadores';
import { esVariable, tieneValor } from './sabidas';

/**
 * Whether a comma at the atom can only be decimal: nothing around it takes a list. Texts know their place from the signs
 * before it; a field has fractions, roots and exponents too, and the functions of the sheet.
 */
export function esComaDecimal(atomo: Atomo): boolean {
  if (sumaCero(atomo)) return true;
  let agrupada = false;
  let enPunto = false;
  for (let a = atomo, p = a.parent; p; a = p, p = p.parent) {
    // nothing in a cell or under a root is a list: «log(sqrt(K·0,1))»
    if (p.type === 'array' || p.type === 'surd') return true;
    // «log_0,5», «∫_1,5/2»; but «lim_(x,y)→(0,0)»
    if (a.parentBranch === 'subscript')
      return p.command === '\\log' || (!agrupada && /^\\(?:o?int|lim)$/.test(p.command ?? ''));
    // «log(x^0,5)»: nobody raises to 0; «log(10^-3,5)»: nor takes a power of ten to another base
    if (a.parentBranch === 'superscript' && (esCero(a.siblings) || esDiezEnLog(p))) return true;
    if (p.type === 'genfrac' && a.parentBranch === 'below' && denominadorDecimal(p)) return true;
    if (p.type !== 'leftright') continue;
    if (p.leftDelim === '(' && tomaUno(p.leftSibling)) return true;
    // «log((2,5+1)·3)»
    if (!esParentesisSimple(p)) return (agrupada && tomaNumeros(p.leftSibling)) || (!enPunto && yaSeparada(a));
    agrupada ||= p.leftDelim === '(';
    enPunto ||= esPrimeraCoordenada(p, a);
  }
  return true;
}

/** What stands before the atom; the blank behind a comma is none of it. */
const trasHueco = ({ leftSibling: a }: Atomo): Atomo | undefined =>
  esHueco(a) && a!.leftSibling?.value === ',' ? a!.leftSibling : a;

/** «d((1,2); (3,4))», «f((1,2; 3,4))»: parentheses that are a whole value of a list, with bare numbers before the atom. */
function esPrimeraCoordenada(par: Atomo, hasta: Atomo): boolean {
  const antes = hasta.siblings.slice(1, hasta.siblings.indexOf(hasta));
  const esValor = /^(?:first|mpunct)$/.test(trasHueco(par)?.type ?? 'first');
  return esValor && antes.every((a) => /^[,;]$/.test(a.value ?? '') || esMenos(a) || esCifra(a));
}

/** «C(1+0,05)»: nobody adds 0. */
function sumaCero({ leftSibling: cero }: Atomo): boolean {
  const signo = cero?.value === '0' ? cero.leftSibling : undefined;
  return esMasOMenos(signo) && /^[\da-z]$/i.test(signo!.leftSibling?.value ?? '');
}

/** The exponent of «log(10^». */
const esDiezEnLog = ({ leftSibling: cero, parent: par }: Atomo): boolean =>
  par?.type === 'leftright' &&
  cero!.value === '0' &&
  cero!.leftSibling!.value === '1' &&
  !!tomaHasta(par.leftSibling)?.base;

/** A zero before the comma. */
const esCero = ([, primera, segunda]: Atomo[]): boolean => primera?.value === '0' && !esCifra(segunda);

/**
 * «log(0,1/0,2)», «log(I/2,5)»: nobody divides by 0, and who writes decimals above the line writes them below. So does who
 * takes the logarithm of a quotient with letters; «log(1/8,2)» has a base, and «f(x/2,3)» two values.
 */
export function denominadorDecimal(fraccion: Atomo): boolean {
  const [, ...arriba] = fraccion.branch('above') ?? [];
  const par = fraccion.parent;
  const enLog = par?.type === 'leftright' && par.leftSibling?.command === '\\log';
  return esCero(fraccion.branch('below') ?? []) || arriba.some((a) => esDecimal(a) || (enLog && !esCifra(a)));
}

/** Whether what ends at the atom is a function of one number: «sen», but not «media», though both are written upright. */
function tomaUno(antes?: Atomo): boolean {
  const toma = tomaHasta(antes);
  return toma !== undefined && lugarEn(toma) === 'suelto';
}

/** A function whose values are numbers, and no points nor lists. */
function tomaNumeros(antes?: Atomo): boolean {
  const toma = tomaHasta(antes);
  return toma !== undefined && !toma.enLista;
}

/**
 * «g(h+1,5)», «v_0(1+0,5)», «x²(2,5+a)»: before the parentheses stands a value or a power, and no function. «max(3,4)»
 * calls one below a value of max too.
 */
function esFactor(antes: Atomo): boolean {
  const { command = '' } = antes;
  // «π(2,5)²», and «ω(t+1,5)» below a value of ω
  if (GRIEGA.test(antes.value ?? '')) return command === '\\pi' || tieneValor(command);
  if (antes.type !== 'subsup') {
    const palabra = palabraHasta(antes);
    return esVariable(palabra) && (palabra.length === 1 || !tomaHasta(antes));
  }
  const [, ...indice] = antes.branch('subscript') ?? [];
  if (antes.branch('superscript')) return true;
  return esVariable(`${palabraHasta(antes.leftSibling!)}_{${indice.map((a) => a.value ?? '').join('')}}`);
}

/** «2·(3,5+1)», «sen(0,5)», «∑(2,5n+1)»; but not «f(1,2)», «[1,2]» nor «{1,2}». */
export function esParentesisSimple(par: Atomo): boolean {
  if (par.leftDelim === '|') return true;
  if (par.leftDelim !== '(') return false;
  const antes = trasHueco(par);
  if (!antes || antes.type === 'first' || antes.command === '\\coloneq') return true;
  if (tomaUno(antes) || GRANDE.test(antes.command ?? '') || /^(mbin|mrel|mpunct|genfrac|leftright)$/.test(antes.type))
    return true;
  return esCifra(antes) || esFactor(antes) || esLetraPor(par);
}

/** The signs at the formula's own level, whatever the atom stands in. */
const aLaVista = (atomo: Atomo): { todos: Atomo[]; suyo: number } => {
  let a = atomo;
  while (a.parent && a.parent.type !== 'root') a = a.parent;
  return { todos: a.siblings, suyo: a.siblings.indexOf(a) };
};

export const esIgual = (a: Atomo): boolean => a.value === '=' || a.command === '\\coloneq';

/**
 * «f(x):=x(4,5)», «x(2,5+x)», «12=I(1,5+2,5)»: a letter without a value that can be no function there. `tecla` is about to
 * be written between the parentheses, and `sigue` tells that something follows the formula's «=».
 */
export function esLetraPor(par: Atomo, tecla = '', sigue = false): boolean {
  const antes = par.leftSibling!;
  const letra = GRIEGA.test(antes.value ?? '') ? antes.value! : palabraHasta(antes);
  if (letra.length !== 1 || tomaHasta(antes)) return false;
  const { todos, suyo } = aLaVista(par);
  const igual = todos.findIndex(esIgual);
  const cabeza = todos[igual - 1];
  const propias = suyo > igual && cabeza?.type === 'leftright' ? enTexto(cabeza.branch('body') ?? []) : '';
  const enEcuacion = todos[igual]?.value === '=' && (suyo > igual || sigue || igual < todos.length - 1);
  return propias.includes(letra) || multiplica(letra, enTexto(par.branch('body') ?? []) + tecla, enEcuacion);
}

/** The first atom to the left that is no digit. */
export function antesDeCifras(atomo?: Atomo): Atomo | undefined {
  let a = atomo;
  while (esCifra(a)) a = a!.leftSibling;
  return a;
}

/** «6.3» before «,7»: it has its decimal sign. But «1.250,5» has thousands. */
export function tieneDecimal(cifra: Atomo): boolean {
  const signo = antesDeCifras(cifra);
  const [, , ...mas] = signo?.siblings.slice(signo.siblings.indexOf(signo), cifra.siblings.indexOf(cifra) + 1) ?? [];
  return signo?.value === '.' && mas.length !== 2;
}

/** A sign as plain texts write it; «?» stands for all that is none. */
export function signoDe(a: Atomo): string {
  if (esDecimal(a)) return '.';
  if (esHueco(a)) return ' ';
  if (esProducto(a)) return '*';
  return a.value?.length === 1 && /[\p{L}\d,.+\-−*/(]/u.test(a.value) ? a.value : '?';
}

/** What the atoms say of their commas: one sign for each. */
export const enTexto = (atomos: readonly Atomo[]): string => atomos.map(signoDe).join('');

/** Whether a pair holds several values: «max(», «f(», «[», «{», but not «2·(». */
export function esLista(par?: Atomo): par is Atomo {
  if (par?.type !== 'leftright') return false;
  if (/^(?:\[|\{|\\lbrack|\\lbrace|\\\{)$/.test(par.leftDelim ?? '')) return true;
  const antes = par.leftDelim === '(' ? par.leftSibling : undefined;
  if (!antes || antes.type === 'first' || esParentesisSimple(par!)) return false;
  return !tomaHasta(antes)?.enteros;
}

/** What stands before the atom in its row of a matrix; in a list without semicolons, all of it. */
export const antesEnFila = (atomo: Atomo): Atomo[] => {
  const antes = atomo.siblings.slice(0, atomo.siblings.indexOf(atomo));
  return antes.slice(antes.findLastIndex((a) => a.value === ';') + 1);
};

/** The same with what stands behind it, where a line is changed that was finished. */
const enFila = (atomo: Atomo): Atomo[] => {
  const tras = atomo.siblings.slice(atomo.siblings.indexOf(atomo));
  const fin = tras.findIndex((a) => a.value === ';');
  return [...antesEnFila(atomo), ...(fin < 0 ? tras : tras.slice(0, fin))];
};

/** «max(2, 1,5», and the first value of «max(1,5, 2)» when it is changed: a blank parts the values of this list. */
const conBlancos = (coma: Atomo): boolean =>
  esLista(coma.parent) && enFila(coma).some((a) => a.value === ',' && esHueco(a.rightSibling));

/** «{1,21;», «max(1; 2,5/2»: but in a matrix, «[1,2;» or «det((1,2;», a semicolon parts all values or none. */
export const sinFilas = ({ parent }: Atomo): boolean =>
  esLista(parent) && !/^(?:\[|\\lbrack)$/.test(parent.leftDelim ?? '');

/** Whether blanks or semicolons part the values of the list in which the atom stands: its other commas are decimal. */
const yaSeparada = (atomo: Atomo): boolean =>
  conBlancos(atomo) || (sinFilas(atomo) && atomo.siblings.some((a) => a.value === ';'));
