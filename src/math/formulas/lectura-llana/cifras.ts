import { queToma } from '../../../core/evaluador/funciones/toma';
import { tomaDatos } from '../../../kits/coma-decimal';

/** What stands between the digits of one number: blanks, and those of LaTeX. */
const HUECO = String.raw`(?:[ \u00a0\u2009\u202f~]|\\[,:; ])`;
const MILES = String.raw`[1-9]\d{0,2}(?:${HUECO}\d{3})+`;
const COMA = String.raw`(?:[.,]|\{,\})`;
/** The short group at the end of «6,022 140 76» and «9,806 65», where no other number follows. */
const ULTIMO = String.raw`${HUECO}\d{1,4}(?!\d|${COMA}\d|${HUECO}+\d|\s*[\^⁰¹²³⁴-⁹])`;
const DECIMALES = String.raw`${COMA}\d{3}(?:(?:${HUECO}\d{3})+(?:${ULTIMO})?|${ULTIMO})`;
/** «12 500», «299\,792\,458», «6,022 140 76»; but neither x^2 500 nor the 10 of «2,500 000 10^3». */
const EN_GRUPOS = new RegExp(
  String.raw`(?<!(?<!\\[a-zA-Z]*)\p{L}|[\d_.,^}]|\{,)(?:(?:${MILES}|(?<!\d${HUECO}+)\d+)${DECIMALES}|${MILES})(?!\d)`,
  'gu',
);
const HUECOS = new RegExp(HUECO, 'g');

/** Where blanks part values: «[12 500», «media(12 500». */
const EN_LISTA = /(?:(?<!\\)\[|\\lbrack|\\\{|\\lbrace|(?<!\p{L})(\p{L}+)\}?\s*(?:\\left)?\()[^()[\]]*$/u;
export const enLista = (antes: string): boolean => {
  const [lista, nombre] = EN_LISTA.exec(antes) ?? [];
  return !!lista && (!nombre || tomaDatos(queToma(nombre)));
};

/** No value begins with 0, and semicolons part those of «max(12 500; 9 800)». */
const esUno = (n: string, formula: string): boolean =>
  new RegExp(`${HUECO}0`).test(n) || (/^\d\d?\D/.test(n) && formula.includes(';'));

/** A written formula with «12 500» as one number, as the field has it when it is typed. */
export const juntaCifras = (formula: string): string =>
  formula.replace(EN_GRUPOS, (n, en: number) =>
    enLista(formula.slice(0, en)) && !esUno(n, formula) ? n : n.replace(HUECOS, ''),
  );
