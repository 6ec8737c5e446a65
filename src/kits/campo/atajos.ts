import { esCifra } from './atomos';
import { esFuncionPropia } from './funcion';
import { type Atomo, type Campo, type Nucleo, nucleo } from './nucleo';
import { esNombre } from './sabidas';
import { reemplaza } from './trozos';

/** Without xi: who types it means the first place x_i. */
const GRIEGAS =
  'alpha beta gamma delta epsilon varepsilon zeta eta theta iota kappa lambda mu nu pi rho sigma tau upsilon phi ' +
  'varphi chi psi omega Gamma Delta Theta Lambda Sigma Phi Psi Omega';
/** A Greek letter in LaTeX that is a name, as π is not. */
export const NOMBRE_GRIEGO = new RegExp(`\\\\(?:${GRIEGAS.replace(' pi ', ' ').replaceAll(' ', '|')})(?![a-zA-Z])`);

const FUNCIONES = 'sin cos tan cot sec csc arcsin arccos arctan sinh cosh tanh coth ln log exp det';
const FUNCIONES_EN_REDONDA =
  'sen tg ctg cotg cosec arcsen arctg senh tgh sech csch cotgh arcsenh arcsinh arccosh arctanh arctgh';

/** Letters with two signs: the one that books print, and that reads back as the name of the constants. */
const VARIANTES: [string, string][] = [
  ['epsilon', '\\varepsilon'],
  ['phi', '\\varphi'],
];

const entradas = (nombres: string, valor: (nombre: string) => string): [string, string][] =>
  nombres.split(' ').map((n) => [n, valor(n)]);

/** Words that become one symbol when they are typed. */
export const PALABRAS: Readonly<Record<string, string>> = Object.fromEntries([
  ...entradas(`${GRIEGAS} ${FUNCIONES}`, (n) => `\\${n}`),
  ...entradas(FUNCIONES_EN_REDONDA, (n) => `\\operatorname{${n}}`),
  ...VARIANTES,
  ['sqrt', '\\sqrt{#?}'],
  ['infinito', '\\infty'],
  // «log10(100)» would else be the logarithm of 10 times 100
  ['log10', '\\log_{10}'],
  ['log2', '\\log_{2}'],
]);

/** A key that is a Greek letter, the sign of micro among them. */
export const GRIEGA = /^[\p{Script=Greek}µ]$/u;

/** Functions that the field writes as plain letters. */
export const EN_LETRAS = /^(?:a(?:sen|sin|cos|tan|cot|sec|csc)h?|raiz|raizcubica|cbrt|abs)$/;

/** Names that begin with a word of the table and mean no product. */
const NOMBRES = new Set(['seno', 'sinc', 'num', 'pie', 'lngamma']);

/** Functions by their whole name. While it is typed it is a name like others: «seno := 3», «seno(x) := x − x³/6». */
const ENTERAS = new Map([
  ['seno', '\\operatorname{sen}'],
  ['coseno', '\\cos '],
  ['tangente', '\\tan '],
  ['logaritmo', '\\log '],
]);

/** The function that a word names, unless the sheet has something called so. */
export const funcionEntera = (palabra: string): string | undefined =>
  esNombre(palabra) || esFuncionPropia(palabra) ? undefined : ENTERAS.get(palabra);

/** Signs that the field would write otherwise, or not at all. */
export const SIGNOS: Readonly<Record<string, string>> = {
  // the sign of an increment looks like the letter
  '∆': '\\Delta',
  '%': '\\%',
  '*': '\\cdot',
  '·': '\\cdot',
  '×': '\\times',
  '÷': '\\div',
  '<=': '\\le',
  '>=': '\\ge',
  '->': '\\to',
  ':=': '\\coloneq',
  "''": '^{\\doubleprime}',
  "'''": '^{\\prime\\prime\\prime}',
  "''''": '^{\\prime\\prime\\prime\\prime}',
  º: '\\degree',
  '°': '\\degree',
  Ω: '\\Omega',
  µ: '\\mu',
  '√': '\\sqrt{#?}',
  '∞': '\\infty',
  '≈': '\\approx',
  '∫': '\\int',
  '∑': '\\sum',
  '∏': '\\prod',
};

// What may stand before a word: anything but a letter, so that «altura» and «factor» stay whole.
const SIN_LETRA = 'nothing+digit+function+frac+surd+binop+relop+operator+punct+array+openfence+closefence+space+text';

/** All that the field replaces while somebody types; what it brings by itself spoils names («piso», «5min») and signs («5!=»). */
export const ATAJOS_CAMPO: Readonly<Record<string, string | { after: string; value: string }>> = {
  ...SIGNOS,
  ...Object.fromEntries(Object.entries(PALABRAS).map(([k, value]) => [k, { after: SIN_LETRA, value }])),
};

interface Blanco {
  posicion: number;
  /** What stood before it: once a word there has become its sign, the place is another. */
  tras: string;
}
const blancos = new WeakMap<Element, Blanco>();

/** By its looks: the field makes the atoms anew whenever it replaces a word. */
function signoEn(mf: Campo, posicion: number): string {
  const atomo = nucleo(mf)?.model.at(posicion);
  return `${atomo?.type} ${atomo?.value} ${atomo?.command}`;
}

/** Notes that a space was typed at the caret: the letters that follow begin a word of their own. */
export function anotaEspacio(mf: Campo): void {
  blancos.set(mf, { posicion: mf.position, tras: signoEn(mf, mf.position) });
}

/** Where the last blank was typed, as long as the caret has not gone elsewhere. */
export function trasElBlanco(mf: Campo): number | undefined {
  const blanco = blancos.get(mf);
  return blanco && signoEn(mf, blanco.posicion) === blanco.tras ? blanco.posicion : undefined;
}

/** Whether the last key was a blank. */
export const trasBlanco = (mf: Campo): boolean => trasElBlanco(mf) === mf.position;

/** The caret went elsewhere, or what was before it changed: the blank says nothing any more. */
export const olvidaEspacio = (mf: Campo): boolean => blancos.delete(mf);

/**
 * Where the whole number of «3 1/2» ends, when only digits stand on both sides of the blank; else nothing. Three digits
 * are thousands: «1 500/3» is 500.
 */
export function trasEntero(mf: Campo): number | undefined {
  const modelo = nucleo(mf)?.model;
  const blanco = trasElBlanco(mf) ?? mf.position;
  if (!modelo || blanco >= mf.position || mf.position - blanco === 3) return undefined;
  for (let i = blanco; i <= mf.position; i++) if (!/^\d$/.test(modelo.at(i).value ?? '')) return undefined;
  return blanco;
}

/**
 * «2pirh», and «A:=πrg» typed «pirg» where the sheet has an r and a g: the letters behind π are factors. «piso» is a name, and so
 * is what begins a formula.
 */
function sigueAPi(mf: Campo, { model }: Nucleo, palabra: string): boolean {
  const pi = palabra.startsWith('pi') ? model.at(mf.position - palabra.length + 3) : undefined;
  if (pi?.command !== '\\pi' || esNombre(palabra)) return false;
  const { type, value = '' } = pi.leftSibling!;
  return /^\d$/.test(value) || (type !== 'first' && [...palabra.slice(2)].every(esNombre));
}

/** For the words that the table cannot decide by what stands before them. The answer is LaTeX, or nothing. */
export function atajoDePalabra(mf: Campo, palabra: string): string {
  const n = nucleo(mf);
  if (!n) return '';
  // the last letter is not in the formula yet
  const inicio = mf.position - palabra.length + 1;
  const simbolo = PALABRAS[palabra];
  if (simbolo) {
    // the «cos» of «x²cosh» is a sign already
    const ultimo = n.model.at(mf.position);
    const previo = ultimo.command === PALABRAS[palabra.slice(0, -1)] ? ultimo.leftSibling : n.model.at(inicio);
    // «A sen(x)»; and after «v_0», «∫», «:=», the gap behind a number, a macro, or a sign such as ∠ and °, which no rule of
    // the table names
    const trasSigno =
      /^(?:subsup|extensible-symbol|macro|spacing)$/.test(previo?.type ?? '') ||
      (previo?.type === 'mord' && /^[^\p{L}\d]$/u.test(previo.value ?? ''));
    return trasElBlanco(mf) === inicio || trasSigno ? simbolo : '';
  }
  if (NOMBRES.has(palabra)) return palabra;
  const cambiada = PALABRAS[/^Delta(\p{L}+)$/u.exec(palabra)?.[1] ?? ''];
  if (cambiada) return `\\Delta ${cambiada}`;
  // «log100» is no logarithm in base 10
  const cifras = /^log((?:10|2)\d+)$/.exec(palabra)?.[1];
  if (cifras) return `\\log${cifras}`;
  // «costo», «piso»: a word that goes on after a symbol is a name; with one letter more, «2pir», a product; «sen30°» too
  return palabra.length > 3 &&
    /\p{L}{2}$/u.test(palabra) &&
    !sigueAPi(mf, n, palabra) &&
    PALABRAS[palabra.slice(0, -2)] &&
    !PALABRAS[palabra.slice(0, -1)]
    ? palabra
    : '';
}

/**
 * Before a letter outside the English alphabet, which the field's own search for words does not follow: «pi» of
 * «piñón» goes back to letters.
 */
export function deshaceSimbolo(mf: Campo): void {
  const n = nucleo(mf);
  const [primera] = n?.inlineShortcutBuffer ?? [];
  const escrito = n?.inlineShortcutBuffer.at(-1)?.keystrokes.join('') ?? '';
  if (!n || !primera || !Object.keys(PALABRAS).some((p) => escrito.startsWith(p))) return;
  n.model.setState(primera.state);
  n.flushInlineShortcutBuffer();
  mf.insert(escrito, { silenceNotifications: true, selectionMode: 'after' });
}

/** A word that ends in the name of a function. */
export const FUNCION_PEGADA = /^(.*)(sen|sin|cos|tan|tg|ln|log|exp)$/;

/** A letter of the sheet, and those that functions are of. */
export const esFactor = (letra: string): boolean => /^[xt]$/.test(letra) || esNombre(letra);

/** Whether letters right before a function are factors: no word goes on with a Greek letter, and a name may with the rest. */
function sonFactores(letras: string, tecla: string): boolean {
  if (GRIEGA.test(tecla)) return true;
  return (tecla === '(' && /^[b-zA-Z]$/.test(letras)) || [...letras].every(esFactor);
}

/** Before what a function takes: «xsen(x)» and «mgcosα» are products, though nobody writes the blank. «acos» is a function. */
export function separaFuncion(mf: Campo, tecla: string): void {
  const palabra = palabraEscrita(mf);
  const [, letras = '', funcion = ''] = FUNCION_PEGADA.exec(palabra) ?? [];
  // «acosα» without parentheses is a·cos α, where there is an a
  const esInversa = EN_LETRAS.test(palabra) && !(GRIEGA.test(tecla) && esNombre(letras));
  const esUna = (letras && palabra in PALABRAS) || esInversa || esNombre(palabra);
  // behind a letter that no word goes on with, as in «μcosα», the name alone has stayed in letters
  if (!funcion || esUna || !sonFactores(letras, tecla)) return;
  ponFunciones(mf, mf.position - funcion.length, PALABRAS[funcion]!);
}

/** The power whose exponent a factor ends, alone or below a stroke. */
function potenciaDe({ type, parent, parentBranch }: Atomo): Atomo | undefined {
  if (!/^(?:mord|subsup)$/.test(type)) return undefined;
  const fuera = parentBranch === 'below' ? parent! : { parent, parentBranch };
  return fuera.parentBranch === 'superscript' ? fuera.parent : undefined;
}

/** Writes functions in the place of their letters. Behind a factor they end an exponent: «e^xcosx», «e^-λtcosωt». */
export function ponFunciones(mf: Campo, desde: number, latex: string): void {
  const { model } = nucleo(mf)!;
  const potencia = potenciaDe(model.at(desde));
  reemplaza(mf, desde, mf.position, potencia ? '' : latex);
  if (!potencia) return;
  mf.position = model.offsetOf(potencia);
  mf.insert(latex, { silenceNotifications: true, selectionMode: 'after' });
}

/** Before what a function takes whose word the field has replaced by itself: «e^-x²cosx» and «e^-t/2cos3t». */
export function sacaFuncion(mf: Campo, tecla: string): void {
  const n = nucleo(mf)!;
  const { leftSibling: antes, command = '' } = n.model.at(mf.position);
  // «cosh» and «cosec» go on, and «e^2cosx» is no product
  const sigue = /[he]/.test(tecla) || (esCifra(antes) && antes!.parentBranch === 'superscript');
  if (!/^\\(?:(?:sin|cos|tan)h?|ln|log|operatorname)$/.test(command) || sigue || !potenciaDe(antes!)) return;
  const desde = n.model.offsetOf(antes!);
  ponFunciones(mf, desde, n.model.getValue([desde, mf.position], 'latex'));
  n.flushInlineShortcutBuffer();
}

/** Before a sign: in «log2+log5» the 2 is no base, since nothing follows that would have a logarithm. */
export function argumentoDeLog(mf: Campo): void {
  const modelo = nucleo(mf)?.model;
  const atomo = modelo?.at(mf.position);
  const base = atomo?.command === '\\log' ? atomo.branch('subscript') : undefined;
  const cifras = (base ?? []).map((a) => a.value ?? '').join('');
  if (!/^\d+$/.test(cifras) || !mf.selectionIsCollapsed) return;
  mf.selection = { ranges: [[modelo!.offsetOf(atomo!.leftSibling!), mf.position]] };
  mf.insert(`\\log${cifras}`, { silenceNotifications: true, selectionMode: 'after' });
}

/** Those that may carry an index. */
export const LETRA_GRIEGA = new Set(GRIEGAS.split(' ').filter((g) => g !== 'pi'));

/** Before a panel writes a letter: «mgcos» and the α of the list, as when it is typed. */
export function separaAntesDe(mf: Campo, latex: string): void {
  if (GRIEGAS.split(' ').includes(latex.trim().slice(1))) separaFuncion(mf, 'α');
}

/** Before a digit: «mu0» is μ₀; as a product it would be nothing. */
export function subindiceDeGriega(mf: Campo): void {
  const orden = nucleo(mf)?.model.at(mf.position).command ?? '';
  if (LETRA_GRIEGA.has(orden.slice(1)) && trasElBlanco(mf) !== mf.position) mf.executeCommand('moveToSubscript');
}

/** The letters before the caret, back to the last blank or to something that is no letter: «mod» of «n mod». */
export function palabraEscrita(mf: Campo): string {
  const modelo = nucleo(mf)?.model;
  const blanco = trasElBlanco(mf);
  let palabra = '';
  for (let i = mf.position; modelo && i > 0 && i !== blanco; i--) {
    const { type, value = '' } = modelo.at(i);
    if (type !== 'mord' || !/^[a-z]$/i.test(value)) break;
    palabra = value + palabra;
  }
  return palabra;
}

/** The blank behind «mod» makes it the sign: without it «n mod 2» would be a name, nmod. */
export function escribeResto(mf: Campo): boolean {
  if (!mf.selectionIsCollapsed || palabraEscrita(mf) !== 'mod') return false;
  mf.selection = { ranges: [[mf.position - 3, mf.position]] };
  return mf.insert('\\bmod', { selectionMode: 'after' });
}
