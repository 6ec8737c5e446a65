import { conDecimales, enumera } from '../../../../kits/coma-decimal';

/** Square brackets that only group, around numbers with decimals: typed in them, a comma parts the values of a vector. */

/**
 * A glued comma in parentheses with a sign beside them, among numbers: nothing is parted there, nor in the brackets around.
 * But (3,4) and [1,2] may be vectors; (0,4), (1,05) and (-1,5) are none.
 */
const AGRUPA =
  /^(?!.*(?:;|,\\|(?<!\\[a-z]*)[a-z]|\\left(?:\\l\w+-?|\((?!0|\d+,0))\d+,\d+\\right)).*(?:[+\-\dts{]\\left\([^()]*\d,\d|\d,\d[^()]*\\right\)(?:[+\-^:]|\\[ct]))/i;

/** The same with its strokes and exponents: the comma had ended them, «8/7,38», or had kept a number out, «6,11/5». */
const conNumerosEnteros = (latex: string): string =>
  latex
    .replace(/\\frac(\d)(\d),(\d+)/g, '\\frac{$1}{$2,$3}')
    .replace(/([}^])\{(\d+)\},(\d+)/g, '$1{$2,$3}')
    .replace(/\^(\d),(\d+)/g, '^{$1,$2}')
    .replace(/(\d+),\\frac(\d)(\d)/g, '\\frac{$1,$2}{$3}')
    .replace(/(\d+),\\frac\{(?=\d)/g, '\\frac{$1,');

/** «3,5 − [2,4 − (1,2 + 0,8)]», which cannot be read as it stands: with its decimals. */
export function conCorchetesQueAgrupan(latex: string): string | null {
  const entera = conNumerosEnteros(latex);
  return AGRUPA.test(entera) ? conDecimales(entera, '{,}') : null;
}

const CORCHETE = /\\left\\lbrack((?:(?!\\left\\lbrack|\\right\\rbrack)[\s\S])*)\\right\\rbrack/g;
const TRAS_SIGNO = /(?:[*·+:^{\-−]|\\cdot|\\div)\s*$/;
const ANTE_SIGNO = /^\s*(?:[*·+:^}\-−]|\\cdot|\\div)/;
const DENTRO = /\\left\([^()]*\\right\)|\{[^{}]*\}/g;

/** What stands in parentheses or below a stroke parts nothing here. */
function aLaVista(dentro: string): string {
  const sin = dentro.replace(DENTRO, '');
  return sin === dentro ? sin : aLaVista(sin);
}

/** «2,5+3,2» of which some components would be sums and others bare numbers; [4−1, 6−2] is a vector between two points. */
function pareceSuma(dentro: string): boolean {
  const llano = aLaVista(dentro.replaceAll('{,}', '.'));
  const partes = llano.split(',');
  const sumas = partes.filter((p) => /[^\s+\-−]\s*[+\-−]|·|\\cdot/.test(p));
  return !/;|,\\,/.test(llano) && !enumera(llano) && sumas.length > 0 && sumas.length < partes.length;
}

/** What a function takes keeps its commas: «[mcd(12,8)+1,5]·2». */
const sinLlamadas = (dentro: string): string =>
  dentro.replace(
    /([a-z]\\left\([^()]*\\right\))|(\d),(?=\d)/gi,
    (_, llamada?: string, n?: string) => llamada ?? `${n}{,}`,
  );

/** «[2,5+3,2]·2», which was read as a vector: how its first number is written, and the formula with decimals. */
export function vectorQueAgrupa(latex: string): { numero: string; latex: string } | null {
  const pares = [...latex.matchAll(CORCHETE)].filter(([, dentro]) =>
    aLaVista(dentro!.replaceAll('{,}', '.')).includes(','),
  );
  // with letters, [t+2,5] alone is a vector
  const soloNumeros = !/(?<!\\[a-z]*)[a-z]/i.test(latex);
  const agrupan = pares.every(
    ({ 0: todo, 1: dentro, index }) =>
      pareceSuma(dentro!) &&
      (soloNumeros || TRAS_SIGNO.test(latex.slice(0, index)) || ANTE_SIGNO.test(latex.slice(index + todo.length))),
  );
  const [, numero] = /(\d+,\d+)(?![^()]*\\right\))/.exec(pares[0]?.[1] ?? '') ?? [];
  if (!agrupan || !numero || !latex.endsWith('=')) return null;
  return { numero, latex: latex.replace(CORCHETE, (todo) => sinLlamadas(conNumerosEnteros(todo))) };
}
