/** A stretch of plain text: a formula with its delimiters, or what stands between formulas. */
export interface Trozo {
  tex: boolean;
  t: string;
}

/** «US$10» is a price: a dollar sign between a capital and a figure opens nothing. */
const ABRE_DOLAR = String.raw`(?<!\p{Lu}(?=\$\d))\$`;
/** No formula is longer: looking for the end of each «\(» of a program in all the rest of it would take minutes. */
const DENTRO = '[^]{1,8000}?';
/** Beside its signs a formula has no blank, and no figure follows it: «cuesta $5 y luego $7» holds none. */
const FORMULA = new RegExp(
  String.raw`\$\$${DENTRO}\$\$|\\\[${DENTRO}\\\]|\\\(${DENTRO}\\\)|${ABRE_DOLAR}(?!\s)[^$\r\n]*[^$\s]\$(?!\d)`,
  'gu',
);

/** The formulas that a plain text holds between $ … $, $$ … $$, \( … \) or \[ … \], and what stands between them; null without any. */
export function trozosLatex(texto: string): Trozo[] | null {
  const trozos: Trozo[] = [];
  let desde = 0;
  for (const { 0: t, index } of texto.matchAll(FORMULA)) {
    if (index > desde) trozos.push({ tex: false, t: texto.slice(desde, index) });
    trozos.push({ tex: true, t });
    desde = index + t.length;
  }
  if (trozos.length === 0) return null;
  if (desde < texto.length) trozos.push({ tex: false, t: texto.slice(desde) });
  return trozos;
}

const PARES: readonly (readonly [abre: string, cierra: string])[] = [
  ['$$', '$$'],
  ['\\[', '\\]'],
  ['\\(', '\\)'],
  ['$', '$'],
];

/** LaTeX without the delimiters that enclose it whole. */
export function quitaDelims(texto: string): string {
  const t = texto.trim();
  const par = PARES.find(([a, c]) => t.length > a.length + c.length && t.startsWith(a) && t.endsWith(c));
  return par ? t.slice(par[0].length, -par[1].length).trim() : t;
}
