import { esProducto } from './atomos';
import { type Atomo, type Campo, nucleo } from './nucleo';
import { latexDe, reemplaza } from './trozos';

const LETRA = String.raw`(?:\\(?!cdot|times|frac|sqrt|left|right|mathrm|operatorname|degree|,)[a-zA-Z]+(?![a-zA-Z])\s*|[a-zA-Z])(?:_(?:\w|\{\w+\}))?`;
const POTENCIA = String.raw`\^(?:[23]|\{[23]\})`;
/** A number, and several letters of which one is raised. */
const CON_POTENCIA = new RegExp(
  String.raw`^(\d+)\s*((?=.*${POTENCIA})${LETRA}(?:${POTENCIA})?(?:${LETRA}(?:${POTENCIA})?)+)$`,
);

/** 1/(2πr²) and 1/(4πr²) are laws; nobody means 4/(3πr³). */
const esDeLey = (arriba: string, numero: string, letras: string): boolean =>
  arriba === '1' && /^[24]$/.test(numero) && letras.startsWith('\\pi');

/** The fraction below whose stroke the caret ends what is written, also from an exponent. */
function fraccionAbierta(atomo: Atomo): Atomo | null {
  for (let a = atomo; a.parent && a.isLastSibling; a = a.parent) {
    if (a.parent.type === 'genfrac') return a.parentBranch === 'below' ? a.parent : null;
    if (a.parentBranch !== 'superscript') return null;
  }
  return null;
}

/** «1/2m»: a number, and letters without powers. */
const CON_LETRAS = new RegExp(String.raw`^(\d+)\s*((?:${LETRA})+)$`);

/** Leaves below the stroke only the number, where `patron` finds letters behind it. Whether it did. */
function sacaLetras(mf: Campo, fraccion: Atomo, patron: RegExp): boolean {
  const { model: modelo } = nucleo(mf)!;
  const [arriba, abajo] = [latexDe(modelo, fraccion.branch('above')!), latexDe(modelo, fraccion.branch('below')!)];
  const [, numero, letras] = patron.exec(abajo) ?? [];
  if (!/^\d+$/.test(arriba) || !numero || esDeLey(arriba, numero, letras!)) return false;
  const desde = modelo.offsetOf(fraccion.leftSibling!);
  return reemplaza(mf, desde, modelo.offsetOf(fraccion), `\\frac{${arriba}}{${numero}}${letras}`);
}

/**
 * Before what ends «1/2mv²», «1/2at²», «4/3πr³»: the fraction is the number before its letters, as in every book. «1/2x» keeps
 * its letter below, where it is drawn.
 */
export function sacaPotencias(mf: Campo): void {
  const modelo = nucleo(mf)?.model;
  const fraccion = modelo && mf.selectionIsCollapsed ? fraccionAbierta(modelo.at(mf.position)) : null;
  if (fraccion) sacaLetras(mf, fraccion, CON_POTENCIA);
}

/** Before the v of «1/2m·v²» and the r of «4/3π·r³»: who goes on with factors began with one. «1/2L·√(F/μ)» divides. */
export function sacaFactores(mf: Campo): void {
  const modelo = nucleo(mf)?.model;
  const signo = modelo?.at(mf.position);
  const fraccion = signo?.leftSibling;
  if (!esProducto(signo) || fraccion?.type !== 'genfrac') return;
  if (sacaLetras(mf, fraccion, CON_LETRAS)) mf.position++;
}
