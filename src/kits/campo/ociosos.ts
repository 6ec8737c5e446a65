import { esDeNumero, esHueco } from './atomos';
import { type Atomo, type Campo, type Nucleo, nucleo } from './nucleo';

/** «f^{(4)}», «f^{(n+1)}(x)»: the order of a derivative keeps its parentheses. */
function esOrden(par: Atomo): boolean {
  const [, primero, ...mas] = par.branch('body')!;
  const cifras = [primero!, ...mas].every((a) => /^\d$/.test(a.value ?? ''));
  const tras = par.parent!.rightSibling;
  return (
    cifras || (mas.length === 0 && primero!.type === 'mord') || (tras?.type === 'leftright' && tras.leftDelim === '(')
  );
}

/**
 * Whether a pair of parentheses is all that a root, a fraction or an exponent holds: «√(2g·h)». On one line it was
 * needed; on paper nobody writes it.
 */
export function esOcioso(par: Atomo): boolean {
  const { parent: p, parentBranch: rama } = par;
  if (!p || par.type !== 'leftright' || par.leftDelim !== '(' || par.rightDelim !== ')') return false;
  if (par.siblings.length !== 2) return false;
  const dentro = par.branch('body') ?? [];
  if (dentro.length < 2 || dentro.some((a) => a.value === ',' || a.value === ';')) return false;
  return rama === 'superscript' ? !esOrden(par) : p.type === 'surd' || p.type === 'genfrac';
}

type Modelo = Nucleo['model'];

/** From outside an idle pair to its inside: both places look the same, and what is typed belongs inside. */
function entra(mf: Campo, modelo: Modelo): void {
  const atomo = modelo.at(mf.position);
  if (esOcioso(atomo)) mf.position -= 1;
  else if (atomo.type === 'first' && atomo.rightSibling && esOcioso(atomo.rightSibling)) mf.position += 1;
}

/** From the edge of the inside to the outside, before the caret goes that way. */
function sale(mf: Campo, modelo: Modelo, sentido: 1 | -1): void {
  const atomo = modelo.at(mf.position);
  if (!atomo.parent || !esOcioso(atomo.parent)) return;
  if (sentido > 0 ? atomo.isLastSibling : atomo.type === 'first') mf.position += sentido;
}

/** Fields whose caret an arrow has just moved. */
const movidos = new WeakSet<Campo>();

function asienta(mf: Campo): void {
  const modelo = nucleo(mf)?.model;
  if (movidos.delete(mf) && modelo && mf.selectionIsCollapsed) entra(mf, modelo);
}

/** Backspace takes what was written last: behind a fraction, a root or a power that is its last sign, and not a way in. */
function entraPorDetras(mf: Campo, modelo: Modelo): void {
  const sigue = (a: Atomo): boolean => /^(genfrac|surd|subsup)$/.test(a.type) || esOcioso(a);
  while (sigue(modelo.at(mf.position)) && modelo.at(mf.position - 1).type !== 'first') mf.position -= 1;
}

/** What a unit begins with: m, Ω, µ, °, %, €. */
const empiezaUnidad = ({ type, value, mode }: Atomo): boolean =>
  mode === 'math' && type === 'mord' && !/^\d$/.test(value ?? '');

/**
 * Backspace passes the thin gap of «20 m» and «10³ m», as nobody sees on which side of it the caret stands. Without a
 * number it goes before what it follows does; but the minus of «−20 m» is deleted as that of −20 is.
 */
function pasaHueco(mf: Campo, modelo: Modelo): void {
  const atomo = modelo.at(mf.position);
  const { leftSibling: antes, rightSibling: unidad } = atomo;
  const esDeCantidad = esHueco(atomo) && !!unidad && empiezaUnidad(unidad);
  if (esDeCantidad && (esDeNumero(antes!) || antes!.type === 'subsup')) mf.position -= 1;
  else if (esHueco(atomo.rightSibling) && /^(?:first|macro|mrel)$/.test(atomo.type)) mf.position += 1;
}

const FLECHAS: Record<string, 1 | -1> = { ArrowLeft: -1, ArrowRight: 1 };

/** The caret passes parentheses that nobody sees in one step with what holds them. */
export function saltaOciosos(mf: Campo, ev: KeyboardEvent): void {
  asienta(mf);
  const modelo = nucleo(mf)?.model;
  if (!modelo || !mf.selectionIsCollapsed || ev.shiftKey || ev.ctrlKey || ev.metaKey || ev.altKey) return;
  const flecha = FLECHAS[ev.key];
  if (flecha) {
    sale(mf, modelo, flecha);
    movidos.add(mf);
    // the next key may come first
    setTimeout(() => asienta(mf));
  } else if (ev.key === 'Backspace') {
    pasaHueco(mf, modelo);
    // at the left edge the root goes, and its parentheses are needed again
    if (modelo.at(mf.position).type === 'first') sale(mf, modelo, -1);
    else entraPorDetras(mf, modelo);
  } else if (ev.key === 'Delete') {
    if (modelo.at(mf.position).isLastSibling) sale(mf, modelo, 1);
    else entra(mf, modelo);
  }
}
