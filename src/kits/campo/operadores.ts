import { funcionEntera, trasBlanco } from './atajos';
import { sinEscribir } from './atomos';
import { type Atomo, type Campo, type Nucleo, nucleo } from './nucleo';
import { latexDe, reemplaza } from './trozos';

type Modelo = Nucleo['model'];

/** Operators written as a word, and what they bring. With a subscript right behind, only the sign: its limits follow. */
const OPERADORES: [palabras: RegExp, signo: string, plantilla: string][] = [
  [/^(?:int|integral)$/, '\\int ', '\\int '],
  [/^(?:sum|sumatori[ao])$/, '\\sum ', '\\sum_{#?}^{#?}'],
  [/^(?:prod|productorio)$/, '\\prod ', '\\prod_{#?}^{#?}'],
  [/^l[ií]m(?:ite)?$/, '\\lim ', '\\lim_{#?}'],
  [/^ra[ií]z$/, '', '\\sqrt{#?}'],
];

const GRIEGAS: Record<string, string> = { '\\Sigma': '\\sum_{#?}', '\\Pi': '\\prod_{#?}' };

/** What may follow a blank as the beginning of an operand: «integral := 3» is a name. */
const OPERANDO = /^[\p{L}\p{N}(√∞\\-]$/u;

/** The place before the letters that end at the caret, and the word that they make. */
export function palabraAntes(modelo: Modelo, posicion: number): [inicio: number, palabra: string] {
  let inicio = posicion;
  let palabra = '';
  for (let a = modelo.at(inicio); a.type === 'mord' && /^[a-zí]$/.test(a.value ?? ''); a = modelo.at(inicio)) {
    palabra = a.value + palabra;
    inicio--;
  }
  return [inicio, palabra];
}

/** «Σ_(k=1)^10 k²» and «Σ_k=1», with the letter: no name has parentheses, nor is a sum of k given a value. */
function abreLimite(mf: Campo, modelo: Modelo, tecla: string): void {
  const { parent: indice, parentBranch, siblings } = modelo.at(mf.position);
  if (indice?.type !== 'subsup' || parentBranch !== 'subscript') return;
  const escrito = latexDe(modelo, siblings);
  if (tecla === '=' ? !/^[a-z]$/.test(escrito) : !sinEscribir(siblings)) return;
  const letra = indice.leftSibling!;
  const signo = GRIEGAS[letra.command ?? ''];
  const latex = signo?.replace('#?', tecla === '=' ? `${escrito}#?` : '#?');
  if (latex) reemplaza(mf, modelo.offsetOf(letra.leftSibling!), modelo.offsetOf(indice), latex, 'placeholder');
}

/**
 * Before the key behind «int », «sum » or «lim », and before «_» right after them: the word becomes the operator, which
 * as letters would be a product that looks like an answer. «seno 30°» is sen 30°; «tangente a la curva», words.
 */
export function escribeOperador(mf: Campo, tecla: string): void {
  const modelo = nucleo(mf)?.model;
  const conLimites = tecla === '_';
  if (modelo && /[(=]/.test(tecla)) abreLimite(mf, modelo, tecla);
  if (!modelo || !mf.selectionIsCollapsed || !(conLimites || (trasBlanco(mf) && OPERANDO.test(tecla)))) return;
  const [inicio, palabra] = palabraAntes(modelo, mf.position);
  const [, signo, plantilla] = OPERADORES.find(([palabras]) => palabras.test(palabra)) ?? [];
  const latex = conLimites ? signo : (plantilla ?? (/\d/.test(tecla) ? funcionEntera(palabra) : undefined));
  if (!latex) return;
  reemplaza(mf, inicio, mf.position, latex, latex.includes('#?') ? 'placeholder' : 'after');
}

export const GRANDE = /^\\(?:int|oint|sum|prod|lim)$/;

/** The limit of a sum, an integral or a limit in which the caret stands at the end of something finished. */
function limiteEscrito(atomo: Atomo): Atomo | null {
  const { parent: operador, parentBranch: rama } = atomo;
  if (!operador || !GRANDE.test(operador.command ?? '') || !/^(?:sub|super)script$/.test(String(rama))) return null;
  // «x → 0+» comes from the right
  const deUnLado = operador.command === '\\lim' && /^[\d∞]$/.test(atomo.leftSibling?.value ?? '');
  if (!atomo.isLastSibling || /^(?:first|placeholder|mrel|mpunct|mopen)$/.test(atomo.type)) return null;
  if (atomo.type === 'mbin' && !deUnLado) return null;
  // «k» of «k = 1» is only the beginning
  const empieza = rama === 'subscript' && !operador.command!.endsWith('int');
  const escrito = atomo.siblings.flatMap((a) => (a.type === 'leftright' ? (a.branch('body') ?? []) : [a]));
  return empieza && !escrito.some((a) => a.type === 'mrel') ? null : operador;
}

/** «sum_(i=1)»: on paper the limit has no parentheses. */
function quitaParentesis(mf: Campo, modelo: Modelo, par: Atomo): void {
  if (par.type !== 'leftright' || par.leftDelim !== '(' || par.siblings.length !== 2) return;
  reemplaza(mf, modelo.offsetOf(par.leftSibling!), modelo.offsetOf(par), latexDe(modelo, par.branch('body')!));
}

/** The + of «x→0^+», which tells the side that a limit comes from. */
const lado = (sub?: Atomo): boolean => {
  const [, signo, ...mas] = (sub?.type === 'subsup' && sub.branch('superscript')) || [];
  return /^[+−-]$/.test(signo?.value ?? '') && mas.length === 0 && sub?.parent?.command === '\\lim';
};

/** What closes a limit: «lim_(x→∞)(2x+1)», «lim x→0^+ 1/x». */
export function trasLimiteCerrado(mf: Campo, tecla: string): boolean {
  const modelo = nucleo(mf)?.model;
  const atomo = modelo?.at(mf.position);
  if (!modelo || !atomo || !/[\p{L}\d(√]/u.test(tecla)) return false;
  return lado(atomo) || lado(atomo.parent) || (atomo.type === 'leftright' && atomo.leftSibling?.type === 'first');
}

/** What no upper limit goes on with: «∫_0^2xdx», «∫_a^bf(x)dx», «∑_k=1^10k^2», but «2π», «2a» and «2n». */
const TRAS_LIMITE: readonly [limite: RegExp, tecla: RegExp][] = [
  [/^-?(?:\d|\{,\})+$/, /^[c-moq-z(√]$/],
  [/^(?:[abentNT]|-?\\(?:pi|infty))$/, /^[\p{L}\d(√]$/u],
  // «∑_k=1^n^2k»
  [/^(?:\d+|[abentNT])\^(?:\d|\{-?\d+\})$/, /^[c-moq-z(√]$/],
];

/** The last sign of a limit, when the caret ends it in a fraction, a root or a power there: «∫_0^π/2 sen x dx». */
function ultimoDeLimite(atomo: Atomo): Atomo {
  if (/^(?:first|placeholder|mbin|mrel)$/.test(atomo.type)) return atomo;
  let a = atomo;
  while (a.isLastSibling && /^(?:genfrac|surd|subsup)$/.test(a.parent?.type ?? '')) a = a.parent!;
  return /^su[bp]/.test(String(a.parentBranch)) ? a : atomo;
}

/** The upper limit of an integral or a sum is whole, and the key begins what is integrated. */
export function empiezaIntegrando(mf: Campo, tecla: string): boolean {
  const modelo = nucleo(mf)?.model;
  const atomo = modelo && ultimoDeLimite(modelo.at(mf.position));
  if (atomo?.parentBranch !== 'superscript' || !/^\\(?:o?int|sum|prod)$/.test(atomo.parent!.command ?? ''))
    return false;
  const escrito = latexDe(modelo!, atomo.siblings).trim();
  return TRAS_LIMITE.some(([limite, sigue]) => limite.test(escrito) && sigue.test(tecla));
}

/** «∑_k=1^2^3», «lim x→0^+», and x² below an integral whose upper limit is still a hole: but nobody raises 0 or 1. */
function seEleva(modelo: Modelo, { parent: operador, parentBranch: rama, siblings }: Atomo): boolean {
  if (rama === 'superscript' || operador!.command === '\\lim') return true;
  return (
    operador!.command!.endsWith('int') &&
    !!operador!.branch('superscript')?.some((a) => a.type === 'placeholder') &&
    !/^-?[01]$/.test(latexDe(modelo, siblings))
  );
}

/** The hole of an upper limit stands where it belongs: «^», which led there, is not written in it. */
export function enLimiteVacio(mf: Campo): boolean {
  const { type, parent, parentBranch } = nucleo(mf)!.model.at(mf.position);
  return type === 'placeholder' && parentBranch === 'superscript' && GRANDE.test(parent!.command ?? '');
}

/** Before a blank or «^»: the limit is finished, and what follows is the upper one or the operand. */
export function saleDelLimite(mf: Campo, tecla = ''): boolean {
  const modelo = nucleo(mf)?.model;
  const potencia = modelo?.at(mf.position).parent;
  if (potencia && lado(potencia)) mf.position = modelo!.offsetOf(potencia);
  if (!modelo || !mf.selectionIsCollapsed) return false;
  const ultimo = tecla === '^' ? modelo.at(mf.position) : ultimoDeLimite(modelo.at(mf.position));
  const operador = limiteEscrito(ultimo);
  if (!operador || (tecla === '^' && seEleva(modelo, ultimo))) return false;
  quitaParentesis(mf, modelo, ultimo);
  const hueco = operador.branch('superscript')?.find((a) => a.type === 'placeholder');
  const fin = modelo.offsetOf(operador);
  if (hueco) mf.selection = { ranges: [[modelo.offsetOf(hueco) - 1, modelo.offsetOf(hueco)]] };
  else mf.position = fin;
  return true;
}
