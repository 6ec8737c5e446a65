import { conDecimales, enumera } from '../../../kits/coma-decimal';
import { juntaMiles, juntaMilesSeguros } from './miles';
import { type Lugar, numero } from './numero';

const SIGNO = /([([{])|([)\]}])|\s*[;\n]\s*|\s*,\s*|\s+/g;
/** An operator goes on over the blanks beside it. */
const ABIERTA = /[+\-−*/·×÷^=]$/;
const EMPIEZA_NUMERO = /[+\-−]?[.\d]/y;
const EMPIEZA_NOMBRE = /\p{L}/uy;
/** «x1 x2» are two items too, and «12 m» is one. */
const ACABA_NOMBRE = /\D$|^[+\-−]?\p{L}[\p{L}_]*\d+$/u;

const casa = (patron: RegExp, texto: string, i: number): boolean => {
  patron.lastIndex = i;
  return patron.test(texto);
};

/**
 * Blanks separate two numbers, or two names; they do not part a number from its unit. Where commas separate, names go on
 * over them: «r cos(t), x -1» has two items.
 */
function separanBlancos(antes: string, texto: string, i: number, conComas: boolean): boolean {
  if (ABIERTA.test(antes)) return false;
  if (casa(EMPIEZA_NUMERO, texto, i)) return !conComas || /\d$/.test(antes) || /[.\d]/.test(texto[i]!);
  return !conComas && ACABA_NOMBRE.test(antes) && casa(EMPIEZA_NOMBRE, texto, i);
}

const DENTRO = /[([{][^()[\]{}]+[)\]}]/g;

/** The text without what stands inside brackets, which separates nothing outside. */
export function sinParentesis(texto: string): string {
  const sin = texto.replace(DENTRO, '()');
  return sin === texto ? texto : sinParentesis(sin);
}

/** Where something else separates, one comma inside a number can only be a decimal one: "2,24 2,25", "4,5; 5,2". */
const hayDecimales = (texto: string): boolean => /[;\s]/.test(texto) && !enumera(texto.replace(/\([^()]*\)/g, ''));

function parte(texto: string): string[] {
  const decimales = hayDecimales(texto);
  const conComas = (decimales ? /;|,(?!\d)|(?<!\d),/ : /[,;]/).test(sinParentesis(texto));
  const trozos: string[] = [];
  let desde = 0;
  let hondura = 0;
  for (const m of texto.matchAll(SIGNO)) {
    const [signo, abre, cierra] = m;
    if (abre) hondura++;
    else if (cierra) hondura--;
    if (abre || cierra || hondura > 0) continue;
    const hasta = m.index + signo.length;
    const antes = texto.slice(desde, m.index);
    if (signo === ',' && decimales && /\d$/.test(antes) && /\d/.test(texto[hasta] ?? '')) continue;
    if (!/[;,\n]/.test(signo) && !separanBlancos(antes, texto, hasta, conComas)) continue;
    trozos.push(antes);
    desde = hasta;
  }
  return [...trozos, texto.slice(desde)].filter(Boolean);
}

/** «12, 18 y 24»: below y := 7 too, two numbers with an y between them are two. */
const sinY = (texto: string): string => texto.replace(/(?<=\d[^\S\n]*),?[^\S\n]+y[^\S\n]+(?=[+\-−]?\d)/g, '; ');

/** «5 - 7 - 8» and «−3 - 4 - 5», as books part data; «5-7» could be a difference. */
const CON_RAYAS =
  /^\s*[-−]?\d+(?:[.,]\d+)?(?:\s+[-–—−]\s+\d+(?:[.,]\d+)?)+\s*$|^\s*\d+(?:[.,]\d+)?(?:[-–—−]\d+(?:[.,]\d+)?){2,}\s*$/;

const sinRayas = (texto: string): string =>
  CON_RAYAS.test(texto) ? texto.replace(/(?<=\d)\s*[-–—−]\s*/g, '; ') : texto;

/** The items of a typed list: "1, 2; 3 4" has four, and "10 000; 20 000" two. */
export const partirLista = (texto: string): string[] => parte(juntaMiles(sinY(sinRayas(texto)).trim()));

/** The same where semicolons part pairs, whose numbers have a blank between them: "10 250; 20 300". */
export const partirPares = (texto: string): string[] => parte(juntaMilesSeguros(texto.trim()));

/** The words of a typed list, by commas, semicolons and lines. Beside semicolons, «0,5» is one number. */
export const partirPalabras = (texto: string): string[] =>
  texto
    .split(texto.includes(';') && !enumera(texto) ? /[;\n]|,(?!\d)|(?<!\d),/ : /[,;\n]/)
    .map((t) => t.trim())
    .filter(Boolean);

const EN_GRUPOS = /[)}]\s*,/;

/** The whole numbers of a text grow, as those of a set do: «1, 2,3». */
const enOrden = (texto: string): boolean => {
  const enteros = [...texto.matchAll(/[-−]?\d+/g)].map(([n]) => Number(n.replace('−', '-')));
  return enteros.every((n, i) => i === 0 || n >= enteros[i - 1]!);
};

/**
 * «1,5, 2,5» was parted into four words: the same text with decimals, and with whole pairs, «(1,2), (3,4)». Null where no
 * comma can be one, and where somebody only forgot a blank.
 */
export const palabrasConDecimales = (texto: string): string | null =>
  /\d,\d/.test(texto) &&
  /,\s|\d\s+[-−\d]/.test(texto) &&
  !texto.includes(';') &&
  !enumera(texto) &&
  (EN_GRUPOS.test(texto) || !enOrden(texto))
    ? texto.replace(/\s*,\s+|(?<=\d)\s+(?=[-−\d])/g, '; ')
    : null;

/** The numbers of a typed list, each read as `numero` does. */
export const lista = (texto: string, lugar?: Lugar): number[] => partirLista(texto).map((t) => numero(t, lugar));

/** A number, a fraction, a name or a call, whose comma is at most that of its decimals. */
const CELDA = /^[+\-−]?(?=[\p{L}\d(])(?:[^,]*\d,\d)?[^,]*(?<![+\-−*/·×÷^=,])$/u;
const cerrada = (c: string): boolean => c.split('(').length === c.split(')').length;

/** «0,5 1/3» on each row: blanks part its numbers, so that the comma can only be decimal. Null when it may separate. */
function filasConBlancos(texto: string): string | null {
  const filas = texto
    .split(/[\n\r;]+/)
    .map((f) => f.trim().split(/\s+/))
    .filter(([primera]) => primera);
  const asi = filas.every(
    (f) => f.length > 1 && f.length === filas[0]!.length && f.every((c) => CELDA.test(c) && cerrada(c)),
  );
  return asi && texto.includes(',') ? filas.map((f) => conDecimales(f.join(', '), '.')).join('\n') : null;
}

/**
 * The rows of a matrix with commas between their cells. Where the comma is the decimal sign blanks or semicolons stand
 * there, «1,5; 2» on each line: otherwise semicolons part rows, as in «1, 2; 3, 4».
 */
export function filasConComas(escrito: string): string {
  const texto = juntaMilesSeguros(escrito);
  const conBlancos = filasConBlancos(texto);
  if (conBlancos !== null) return conBlancos;
  const lineas = texto.split(/[\n\r]+/).filter((l) => l.trim());
  const celdas = lineas.map((l) => l.split(';').map((c) => c.trim()));
  const asi = lineas.length > 1 && celdas.every((f) => f.filter(Boolean).length > 1 && !f.some((c) => /\s/.test(c)));
  if (!asi) return texto;
  return celdas.map((f) => f.map((c) => conDecimales(c, '.')).join(', ')).join('\n');
}
