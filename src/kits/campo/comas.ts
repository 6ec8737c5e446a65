import { esComaDecimal as esDecimalEn, lugarEn, tomaDatos } from '../coma-decimal';
import { anotaEspacio, trasBlanco } from './atajos';
import { esCifra, esDecimal, esHueco } from './atomos';
import { esCantidad, finalDe } from './cantidad';
import {
  antesDeCifras,
  antesEnFila,
  enTexto,
  esComaDecimal,
  esIgual,
  esLetraPor,
  esLista,
  esParentesisSimple,
  signoDe,
  sinFilas,
  tieneDecimal,
} from './decimal';
import { palabraHasta, tomaHasta } from './funcion';
import { type Atomo, type Campo, type Nucleo, nucleo } from './nucleo';
import { esVariable } from './sabidas';
import { cambia, latexDe, reemplaza } from './trozos';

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
    if (!esPegada(coma) && !esPartida(coma)) continue;
    let par = coma.parent;
    while (par && (par.type !== 'leftright' || esParentesisSimple(par))) par = par.parent;
    if (par?.leftDelim !== '(') continue;
    let dentro: Atomo | undefined = aqui;
    while (dentro && dentro !== par) dentro = dentro.parent;
    if (esLetraPor(par, dentro ? tecla : '', sigue)) hazDecimal(mf, modelo, coma);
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

function trasCifras(atomo?: Atomo): Atomo | undefined {
  let a = atomo;
  while (esCifra(a)) a = a!.rightSibling;
  return a;
}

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

/** A comma that could part two values is decimal after all. */
function hazDecimal(mf: Campo, modelo: Nucleo['model'], coma: Atomo): void {
  if (esPegada(coma)) cambia(mf, modelo, coma, '{,}');
  else if (coma.rightSibling!.type === 'genfrac') subeNumero(mf, modelo, coma);
  else vuelveDentro(mf, modelo, coma);
}

/** What follows tells that semicolons or blanks part the values: the commas typed before it were decimal. */
function cierraAnteriores(mf: Campo, modelo: Nucleo['model']): void {
  const dudosa = (): Atomo | undefined => antesEnFila(modelo.at(mf.position)).find((a) => esPegada(a) || esPartida(a));
  for (let a = dudosa(); a; a = dudosa()) hazDecimal(mf, modelo, a);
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
