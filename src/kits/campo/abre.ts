import { esCifra, esDecimal, esDeNumero, esMasOMenos } from './atomos';
import { palabraHasta } from './funcion';
import { type Atomo, type Campo, nucleo } from './nucleo';
import { latexDe } from './trozos';

/** Before «[» is typed between bars, «|[3,4]|»: there the field takes it for a plain sign, which holds no list. */
export function abreEnBarras(mf: Campo): boolean {
  const par = nucleo(mf)?.model.at(mf.position).parent;
  if (par?.type !== 'leftright' || par.leftDelim !== '|' || !mf.selectionIsCollapsed) return false;
  return mf.insert('\\left\\lbrack#?\\right?', { insertionMode: 'replaceSelection', selectionMode: 'placeholder' });
}

/** What opens the parentheses of a probability: P(A), p(x), P₁(A). */
const esDeProbabilidad = ({ leftSibling: antes }: Atomo): boolean =>
  /^p$/i.test(palabraHasta(antes?.type === 'subsup' ? antes.leftSibling : antes));

const empieza = ({ leftSibling: antes }: Atomo): boolean => /^(?:first|mopen)$/.test(antes!.type);

/** The 2 of p(2|x|) is a factor, and that of P(X = 2|Y) the end of an event. */
function esFactor(a: Atomo): boolean {
  if (!esDeNumero(a)) return false;
  let primera = a;
  while (!empieza(primera) && (esDeNumero(primera) || primera.value === ',')) primera = primera.leftSibling!;
  return empieza(primera) && (esDeNumero(primera) || esMasOMenos(primera));
}

/** Behind an event, or the + of a test, «|» tells what is known; behind any other sign it opens a value: P(X < |a|). */
const acabaSuceso = (a: Atomo): boolean =>
  esMasOMenos(a) ? empieza(a) : !/^(?:first|placeholder|mopen|mbin|mrel|mpunct)$/.test(a.type) && !esFactor(a);

/** Whether «|» behind the atom is that of «P(A|B)», where `par` is the pair around it. */
export function esCondicion(atomo: Atomo, par: Atomo): boolean {
  // between bars the field keeps a plain sign until it is closed: «|P(A|B)−P(A)|»
  const suelto = atomo.siblings.slice(0, atomo.siblings.indexOf(atomo)).findLast((a) => a.type === 'mopen');
  const abre = suelto ?? (par.leftDelim === '(' ? par : undefined);
  return !!abre && esDeProbabilidad(abre) && acabaSuceso(atomo);
}

/** Before the «|» of «P(A|B)» is typed. The field would open an absolute value, and draw its end behind the B. */
export function ponCondicion(mf: Campo): boolean {
  const aqui = nucleo(mf)?.model.at(mf.position);
  const par = aqui?.parent;
  if (par?.type !== 'leftright' || !mf.selectionIsCollapsed || !esCondicion(aqui!, par)) return false;
  return mf.insert('|', { selectionMode: 'after' });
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
