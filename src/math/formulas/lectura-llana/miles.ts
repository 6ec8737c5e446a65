import { queToma } from '../../../core/evaluador/funciones/toma';

/** What the program itself and other pages part thousands with; no key writes it between two items. */
const ESTRECHO = /(?<![\d.,])([1-9]\d{0,2}(?:[\u00a0\u2009\u202f]\d{3})+)(?!\d)/g;
/** No item begins with 0 and goes on: the 000 of «10 000» is part of its number, and blanks part thousands there. */
const CON_CEROS = /(?<![\p{L}\d_.,])[1-9]\d{0,2} 0\d\d(?!\d)/u;
const CORTO = /(?<![\p{L}\d_.,])(?:[1-9]\d?(?: \d{3}(?!\d))(?: 0\d\d(?!\d))*|[1-9]\d\d(?: 0\d\d(?!\d))+)/gu;
const LARGO = /(?<![\p{L}\d_.,])[1-9]\d{0,2}(?: \d{3}(?!\d))+/gu;

const sinBlancos = (cifras: string): string => cifras.replace(/\s/g, '');

/** The numbers of a text in which blanks part other things too: «10 000 12 500» is 10000 12500, and «12 500» two numbers. */
export function juntaMilesSeguros(texto: string): string {
  const t = texto.replace(ESTRECHO, sinBlancos);
  return CON_CEROS.test(t) ? t.replace(CORTO, sinBlancos) : t;
}

/** «12 500 13 250», in lines too: a small number and one of three digits in turn, again and again, are thousands. */
const POR_TURNO = /^[1-9]\d? \d{3}(?:\s+[1-9]\d? \d{3})+$/;

/** Whoever wrote «12 150 14 160» and meant four numbers is told that they were read as two. */
export function avisoDeTurno(escrito: string): string | undefined {
  const texto = escrito.trim();
  if (/\n/.test(texto) || CON_CEROS.test(texto) || !POR_TURNO.test(texto)) return undefined;
  const [ultimo, ...otros] = juntaMiles(texto).split(/\s+/).reverse();
  return `«${texto}» se leyó como ${otros.reverse().join(', ')} y ${ultimo}. Si son ${2 * (otros.length + 1)} números, sepáralos con «;».`;
}

/** Pairs, one a line, whose second number has a blank inside: «1 10 500». */
const PAR_CON_MILES = /^(\s*\S+[\s;]+[1-9]\d?) (\d{3})\s*$/;
export function juntaMilesDePares(texto: string): string {
  const lineas = texto.split('\n');
  const asi = lineas.length > 1 && lineas.every((l) => !l.trim() || PAR_CON_MILES.test(l));
  return juntaMilesSeguros(asi ? lineas.map((l) => l.replace(PAR_CON_MILES, '$1$2')).join('\n') : texto);
}

/** The same for a list: where semicolons, or commas with a blank, part its items, a blank does not. */
export const juntaMiles = (texto: string): string =>
  /;|,\s/.test(texto) || POR_TURNO.test(texto.trim())
    ? texto.replace(ESTRECHO, sinBlancos).replace(LARGO, sinBlancos)
    : juntaMilesSeguros(texto);

/** «1.234,5» and «1.234.567» can be one number only. */
const SEGUROS = /(?<![\p{L}\d_.,])[1-9]\d{0,2}(?:(?:\.\d{3})+(?=,\d)|(?:\.\d{3}){2,}(?![\d.,]))/gu;

/** «log(8.000,2)», «media(1.250,5)»: without semicolons that comma parts two values, as it does in formulas. */
const parte = (antes: string, despues: string): boolean => {
  const nombre = /(\p{L}+)\($/u.exec(antes)?.[1];
  return !!nombre && despues.startsWith(',') && !despues.includes(';') && (queToma(nombre)?.maximo ?? 1) > 1;
};

export const sinPuntosSeguros = (texto: string): string =>
  texto.replace(SEGUROS, (n, en: number) =>
    parte(texto.slice(0, en), texto.slice(en + n.length)) ? n : n.replaceAll('.', ''),
  );
