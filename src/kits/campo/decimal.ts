import { esComaDecimal as esDecimalEn, lugarEn, multiplica, tomaDatos } from '../coma-decimal';
import { anotaEspacio, GRIEGA, trasBlanco } from './atajos';
import { esCifra, esDecimal, esHueco, esMasOMenos, esMenos, esProducto } from './atomos';
import { esCantidad, finalDe } from './cantidad';
import { palabraHasta, tomaHasta } from './funcion';
import { type Atomo, type Campo, type Nucleo, nucleo } from './nucleo';
import { GRANDE } from './operadores';
import { esVariable, tieneValor } from './sabidas';
import { latexDe, reemplaza } from './trozos';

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

const esIgual = (a: Atomo): boolean => a.value === '=' || a.command === '\\coloneq';

/**
 * «f(x):=x(4,5)», «x(2,5+x)», «12=I(1,5+2,5)»: a letter without a value that can be no function there. `tecla` is about to
 * be written between the parentheses, and `sigue` tells that something follows the formula's «=».
 */
function esLetraPor(par: Atomo, tecla = '', sigue = false): boolean {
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

/** «x(4,5/2-x»: the stroke took only the digits behind the comma. */
const anteRaya = ({ value, leftSibling, rightSibling: raya }: Atomo): boolean =>
  value === ',' && esCifra(leftSibling) && raya?.type === 'genfrac' && raya.branch('above')!.slice(1).every(esCifra);

/** Makes the comma decimal, with all of its number above the stroke that follows. */
function subeNumero(mf: Campo, modelo: Nucleo['model'], coma: Atomo): void {
  const raya = coma.rightSibling!;
  const [arriba, abajo] = [raya.branch('above')!, raya.branch('below')!].map((r) => latexDe(modelo, r.slice(1)));
  const antes = antesDeCifras(coma.leftSibling)!;
  const entero = modelo.getValue([modelo.offsetOf(antes), modelo.offsetOf(coma.leftSibling!)], 'latex');
  const hastaElFinal = mf.lastOffset - mf.position;
  reemplaza(mf, modelo.offsetOf(antes), modelo.offsetOf(raya), `\\frac{${entero}{,}${arriba}}{${abajo}}`);
  mf.position = mf.lastOffset - hastaElFinal;
}

/** Before what tells that a letter multiplies, «x(4,5-x», the commas that could part two values are decimal after all. */
export function cierraDecimalTrasLetra(mf: Campo, tecla: string): void {
  const modelo = nucleo(mf)?.model;
  if (!modelo) return;
  const aqui = modelo.at(mf.position);
  const sigue = esIgual(aqui);
  for (let i = mf.lastOffset; i > 0; i--) {
    const coma = modelo.at(i);
    const conRaya = anteRaya(coma);
    if (!conRaya && !esPegada(coma)) continue;
    let par = coma.parent;
    while (par && (par.type !== 'leftright' || esParentesisSimple(par))) par = par.parent;
    if (par?.leftDelim !== '(') continue;
    let dentro: Atomo | undefined = aqui;
    while (dentro && dentro !== par) dentro = dentro.parent;
    if (!esLetraPor(par, dentro ? tecla : '', sigue)) continue;
    if (conRaya) subeNumero(mf, modelo, coma);
    else cambia(mf, modelo, coma, '{,}');
  }
}

/** «A(1,2,-1)» below a value of A: no number has two commas, so it is a point. */
export function separaCoordenada(mf: Campo): void {
  const modelo = nucleo(mf)?.model;
  const coma = modelo?.at(mf.position);
  if (!modelo || coma?.value !== ',' || !esCifra(coma.leftSibling) || coma.parent?.leftDelim !== '(') return;
  const anterior = antesDeCifras(coma.leftSibling);
  if (esDecimal(anterior) && esVariable(palabraHasta(coma.parent.leftSibling))) cambia(mf, modelo, anterior!, ',');
}

/** Writes something else in the place of one atom; the caret stays where it was. */
export function cambia(mf: Campo, modelo: Nucleo['model'], atomo: Atomo, latex: string): void {
  const hastaElFinal = mf.lastOffset - mf.position;
  reemplaza(mf, modelo.offsetOf(atomo.leftSibling!), modelo.offsetOf(atomo), latex);
  mf.position = mf.lastOffset - hastaElFinal;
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

function trasCifras(atomo?: Atomo): Atomo | undefined {
  let a = atomo;
  while (esCifra(a)) a = a!.rightSibling;
  return a;
}

/** A sign as plain texts write it; «?» stands for all that is none. */
function signoDe(a: Atomo): string {
  if (esDecimal(a)) return '.';
  if (esHueco(a)) return ' ';
  if (esProducto(a)) return '*';
  return a.value?.length === 1 && /[\p{L}\d,.+\-−*/(]/u.test(a.value) ? a.value : '?';
}

/** What the atoms say of their commas: one sign for each. */
const enTexto = (atomos: readonly Atomo[]): string => atomos.map(signoDe).join('');

/**
 * Before what goes on behind «log(3,2» and «redondea(3,7»: the comma, which could part a base or a number of decimals, is
 * decimal after all.
 */
export function cierraDecimalDudoso(mf: Campo, tecla: string): void {
  const modelo = nucleo(mf)?.model;
  const ultimo = modelo?.at(mf.position);
  const par = ultimo?.parent;
  const lugar = par?.type === 'leftright' && par.leftDelim === '(' ? lugarEn(tomaHasta(par.leftSibling)) : 'lista';
  if (!modelo || !/^(?:log|redondeo)$/.test(lugar)) return;
  const escrito = ultimo!.siblings.slice(1);
  const texto = `(${enTexto(escrito)}${tecla}`;
  const donde = texto.lastIndexOf(',');
  const coma = escrito[donde - 1];
  if (!coma || mf.position !== modelo.offsetOf(escrito.at(-1)!) || !/^,\d/.test(texto.slice(donde))) return;
  const tecleado = lugar === 'log' ? 'tecleado' : lugar;
  // who has written decimals with a comma does so again: «log(8,4x+15,7»
  const antes = `(${escrito.map((a) => (esDecimal(a) ? ',' : signoDe(a))).join('')}`.slice(0, donde);
  if (!esDecimalEn(antes, texto.slice(donde), tecleado)) return;
  const blanco = trasBlanco(mf);
  cambia(mf, modelo, coma, '{,}');
  // it stands elsewhere now
  if (blanco) anotaEspacio(mf);
}

/** A small h is a function like any other. */
const ESCALON = /^(?:[Hh]eaviside|[Ee]scal[oó]n|H)$/;

/** «heaviside(x-1,5»: behind the comma stands the value at the jump, and none is above 1. */
const enEscalon = ({ parent }: Atomo, tecla: string): boolean =>
  parent?.type === 'leftright' &&
  /[2-9]/.test(tecla) &&
  ESCALON.test(palabraHasta(parent.leftSibling!)) &&
  !((tomaHasta(parent.leftSibling)?.minimo ?? 1) > 1);

/** Whether a pair holds several values: «max(», «f(», «[», «{», but not «2·(». */
function esLista(par?: Atomo): par is Atomo {
  if (par?.type !== 'leftright') return false;
  if (/^(?:\[|\{|\\lbrack|\\lbrace|\\\{)$/.test(par.leftDelim ?? '')) return true;
  const antes = par.leftDelim === '(' ? par.leftSibling : undefined;
  if (!antes || antes.type === 'first' || esParentesisSimple(par!)) return false;
  return !tomaHasta(antes)?.enteros;
}

/** What stands before the atom in its row of a matrix; in a list without semicolons, all of it. */
const antesEnFila = (atomo: Atomo): Atomo[] => {
  const antes = atomo.siblings.slice(0, atomo.siblings.indexOf(atomo));
  return antes.slice(antes.findLastIndex((a) => a.value === ';') + 1);
};

/** The same with what stands behind it, where a line is changed that was finished. */
const enFila = (atomo: Atomo): Atomo[] => {
  const tras = atomo.siblings.slice(atomo.siblings.indexOf(atomo));
  const fin = tras.findIndex((a) => a.value === ';');
  return [...antesEnFila(atomo), ...(fin < 0 ? tras : tras.slice(0, fin))];
};

/** Whether one number may stand around the comma: «1,2,3» and «1,4,5/2» are lists whatever follows. */
function esDeUnNumero(coma: Atomo): boolean {
  const enLinea = (a: Atomo): string =>
    a.type === 'genfrac'
      ? (['above', 'below'] as const).map((r) => enTexto(a.branch(r)!.slice(1))).join('/')
      : signoDe(a);
  const [signos, donde] = [coma.siblings.map(enLinea), coma.siblings.indexOf(coma)];
  return esDecimalEn(signos.slice(0, donde).join(''), signos.slice(donde).join(''), 'holgado');
}

/** A glued comma with one number around it. */
const esPegada = (a: Atomo): boolean =>
  a.value === ',' && esCifra(a.leftSibling) && esCifra(a.rightSibling) && esDeUnNumero(a);

/**
 * Before the 2 of «media(1,5, 2)»: who leaves a blank behind the comma that parts two values writes decimals with the
 * others. The blank stays, for the commas to come.
 */
export function separaValor(mf: Campo, tecla: string): void {
  const modelo = nucleo(mf)?.model;
  const coma = modelo?.at(mf.position);
  if (!modelo || coma?.value !== ',' || !trasBlanco(mf) || !esLista(coma.parent)) return;
  cierraAnteriores(mf, modelo);
  const deDatos = /\p{L}/u.test(tecla) && tomaDatos(tomaHasta(coma.parent.leftSibling));
  if (deDatos || /[\d+\-−(√]/.test(tecla)) mf.insert('\\,', { silenceNotifications: true, selectionMode: 'after' });
}

/** «max(2, 1,5», and the first value of «max(1,5, 2)» when it is changed: a blank parts the values of this list. */
const conBlancos = (coma: Atomo): boolean =>
  esLista(coma.parent) && enFila(coma).some((a) => a.value === ',' && esHueco(a.rightSibling));

/** «{1,21;», «max(1; 2,5/2»: but in a matrix, «[1,2;» or «det((1,2;», a semicolon parts all values or none. */
const sinFilas = ({ parent }: Atomo): boolean => esLista(parent) && !/^(?:\[|\\lbrack)$/.test(parent.leftDelim ?? '');

/** Whether blanks or semicolons part the values of the list in which the atom stands: its other commas are decimal. */
const yaSeparada = (atomo: Atomo): boolean =>
  conBlancos(atomo) || (sinFilas(atomo) && atomo.siblings.some((a) => a.value === ';'));

/** The last digit below a stroke or in an exponent, when the comma behind it has ended them: «8/1,6», «2^1,5». */
function cifraDentro(coma: Atomo): Atomo | undefined {
  let a = coma.leftSibling;
  while (a?.type === 'genfrac' || a?.type === 'subsup')
    a = a.branch(a.type === 'genfrac' ? 'below' : 'superscript')?.at(-1);
  return esCifra(a) && a.parent !== coma.parent && !tieneDecimal(a) ? a : undefined;
}

/** A comma between two numbers of which one has gone into a fraction or an exponent. */
function esPartida(a: Atomo): boolean {
  const sigue = a.rightSibling;
  const conRaya = esCifra(a.leftSibling) && sigue?.type === 'genfrac' && esCifra(sigue.branch('above')![1]);
  return a.value === ',' && (conRaya || (esCifra(sigue) && !!cifraDentro(a))) && esDeUnNumero(a);
}

/** The digits behind the comma go where those before it are, with the unit of «8 m/1,6 s». */
function vuelveDentro(mf: Campo, modelo: Nucleo['model'], coma: Atomo): void {
  const dentro = cifraDentro(coma)!;
  const arriba = dentro.parent!.type === 'genfrac' ? latexDe(modelo, dentro.parent!.branch('above')!) : '';
  const sigue = esCantidad(finalDe(arriba)) ? (a: Atomo): boolean => !/^m(?:bin|rel|punct)$/.test(a.type) : esCifra;
  let ultimo = coma.rightSibling!;
  while (ultimo.rightSibling && sigue(ultimo.rightSibling)) ultimo = ultimo.rightSibling;
  const hastaElFinal = mf.lastOffset - mf.position;
  const cola = modelo.getValue([modelo.offsetOf(coma), modelo.offsetOf(ultimo)], 'latex');
  reemplaza(mf, modelo.offsetOf(coma.leftSibling!), modelo.offsetOf(ultimo), '');
  reemplaza(mf, modelo.offsetOf(dentro), modelo.offsetOf(dentro), `{,}${cola}`);
  mf.position = mf.lastOffset - hastaElFinal;
}

/** What follows tells that semicolons or blanks part the values: the commas typed before it were decimal. */
function cierraAnteriores(mf: Campo, modelo: Nucleo['model']): void {
  const dudosa = (): Atomo | undefined => antesEnFila(modelo.at(mf.position)).find((a) => esPegada(a) || esPartida(a));
  for (let a = dudosa(); a; a = dudosa()) {
    if (esPegada(a)) cambia(mf, modelo, a, '{,}');
    else if (a.rightSibling!.type === 'genfrac') subeNumero(mf, modelo, a);
    else vuelveDentro(mf, modelo, a);
  }
}

/** Before the semicolon of «{1,21; 4,95}»: the commas in front of it were decimal. */
export function cierraConPuntoYComa(mf: Campo): void {
  const modelo = nucleo(mf)?.model;
  if (modelo && sinFilas(modelo.at(mf.position))) cierraAnteriores(mf, modelo);
}

/** «3'25»: many write the decimal comma high. Behind degrees the sign says minutes. */
function esComaAlta(atomo?: Atomo): boolean {
  const [, prima, ...mas] = (atomo?.type === 'subsup' && atomo.branch('superscript')) || [];
  if (prima?.command !== '\\prime' || mas.length > 0 || !esCifra(atomo!.leftSibling)) return false;
  let antes = antesDeCifras(atomo!.leftSibling);
  if (esHueco(antes)) antes = antes!.leftSibling;
  return !/degree|circ/.test(antes?.command ?? '') && !esDecimal(antes);
}

/** «P(1,05)»: no value of a list begins with 0 and goes on. */
function esCeroTrasComa(cero?: Atomo): boolean {
  const coma = cero?.value === '0' ? cero.leftSibling : undefined;
  if (coma?.value !== ',' || !esCifra(coma.leftSibling) || cero!.parent?.leftDelim !== '(') return false;
  return antesDeCifras(coma.leftSibling)?.value !== ',';
}

const conComaAlta = new WeakSet<Element>();

/** Whether a decimal comma of this field was typed high: «5'30 min» may be meant as minutes and seconds. */
export const tuvoComaAlta = (mf: Campo): boolean => conComaAlta.has(mf);

/** Before a digit is typed: a comma between two digits, where it cannot separate, becomes the decimal comma. */
export function cierraDecimal(mf: Campo, tecla: string): void {
  const modelo = nucleo(mf)?.model;
  const coma = modelo?.at(mf.position);
  const alta = esComaAlta(coma);
  const decimal = alta ? coma : esCeroTrasComa(coma) ? coma?.leftSibling : undefined;
  if (modelo && decimal) {
    if (alta) conComaAlta.add(mf);
    cambia(mf, modelo, decimal, '{,}');
    return;
  }
  if (!modelo || coma?.value !== ',' || !esCifra(coma.leftSibling)) return;
  if (tieneDecimal(coma.leftSibling) || !(esComaDecimal(coma) || enEscalon(coma, tecla))) return;
  // «x+y=6, 2x-y=3»: two equations
  if (trasBlanco(mf)) return;
  // «1,5,2»: no number has two of them, so it was a list
  const anterior = antesDeCifras(coma.leftSibling);
  if (esDecimal(anterior)) {
    cambia(mf, modelo, anterior!, ',');
    conDosComas.add(mf);
  } else if (anterior?.value !== ',') cambia(mf, modelo, coma, '{,}');
}

/** Fields in which a number got a second comma, and was taken for a list. */
const conDosComas = new WeakSet<Campo>();

/** After a deletion: 1,75 was written behind the 25,3 that it replaces, and «25,31,75» was no list. */
export function revisaComa(mf: Campo): void {
  const modelo = nucleo(mf)?.model;
  if (!modelo || !conDosComas.has(mf) || !mf.selectionIsCollapsed) return;
  const aqui = modelo.at(mf.position);
  const esSigno = (a?: Atomo): boolean => a?.value === ',' || esDecimal(a) || esCifra(a);
  let antes: Atomo | undefined = aqui;
  while (esSigno(antes)) antes = antes!.leftSibling;
  const comas: Atomo[] = [];
  for (let a = antes?.rightSibling; esSigno(a); a = a!.rightSibling) if (!esCifra(a)) comas.push(a!);
  const coma = comas[0];
  const [izquierda, derecha] = [coma?.leftSibling, coma?.rightSibling];
  if (!coma || comas.length > 1 || !esCifra(izquierda) || !esCifra(derecha)) return;
  conDosComas.delete(mf);
  mf.position = modelo.offsetOf(coma);
  cierraDecimal(mf, derecha.value!);
  if (aqui !== coma) mf.position = modelo.offsetOf(aqui);
}

/** The comma that 25 lacked: the digits that tell what it is stand behind it already. Answers whether it was written. */
export function ponComa(mf: Campo): boolean {
  const modelo = nucleo(mf)?.model;
  const antes = modelo?.at(mf.position);
  const cifra = antes?.rightSibling;
  if (!modelo || !mf.selectionIsCollapsed || !esCifra(antes) || !esCifra(cifra)) return false;
  // 1,25 on its way to 12,5 has two for a moment
  const otra = [antesDeCifras(antes), trasCifras(cifra)].some(esDecimal);
  mf.insert(otra ? '{,}' : ',', { silenceNotifications: true, selectionMode: 'after' });
  if (!otra) cierraDecimal(mf, cifra.value!);
  // written again, so that the formula hears of it as it is now
  const coma = antes.rightSibling!;
  mf.selection = { ranges: [[modelo.offsetOf(antes), modelo.offsetOf(coma)]] };
  return mf.insert(latexDe(modelo, [coma]), { insertionMode: 'replaceSelection', selectionMode: 'after' });
}

/** Before «[» is typed between bars, «|[3,4]|»: there the field takes it for a plain sign, which holds no list. */
export function abreEnBarras(mf: Campo): boolean {
  const par = nucleo(mf)?.model.at(mf.position).parent;
  if (par?.type !== 'leftright' || par.leftDelim !== '|' || !mf.selectionIsCollapsed) return false;
  return mf.insert('\\left\\lbrack#?\\right?', { insertionMode: 'replaceSelection', selectionMode: 'placeholder' });
}

/** Nothing opens the pair yet: the field gives it the next parenthesis that is typed. */
const sinAbrir = (par?: Atomo): boolean => par?.type === 'leftright' && /^[?.]$/.test(par.leftDelim ?? '');

/**
 * Before "(" is typed behind a decimal: «3,14*(10/2)^2», «7,5/(2 + 3)». For the sake of «0,5(3)» the field, which looks for it
 * one sign too far to the left, would leave a plain sign that closes behind no fraction. It opens like any other, and holds
 * all that follows until it is closed.
 */
export function abreTrasDecimal(mf: Campo): boolean {
  const modelo = nucleo(mf)?.model;
  const aqui = modelo?.at(mf.position);
  const enHueco = aqui?.type === 'placeholder';
  if (!modelo || !aqui || !(enHueco || mf.selectionIsCollapsed)) return false;
  const desde = mf.position - Number(enHueco);
  let i = desde - 1;
  while (i > 0 && esCifra(modelo.at(i))) i--;
  const punto = modelo.at(i);
  if (i <= 0 || !(esDecimal(punto) || /^[.,]$/.test(punto.value ?? ''))) return false;
  const siguen = aqui.siblings.slice(aqui.siblings.indexOf(aqui) + 1);
  const cierra = (a: Atomo): boolean => sinAbrir(a) || (a.type === 'mclose' && a.value === ')');
  if (sinAbrir(aqui.parent) || siguen.some(cierra)) return false;
  const latex = `\\left(${latexDe(modelo, siguen)}\\right?`;
  mf.selection = { ranges: [[desde, modelo.offsetOf(siguen.at(-1) ?? aqui)]] };
  mf.insert(latex, { insertionMode: 'replaceSelection', selectionMode: 'after' });
  mf.position = desde + 1;
  return true;
}
