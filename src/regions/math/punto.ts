import { conDecimales } from '../../kits/coma-decimal';

/** «u := (3, 4)», «v = (−1,5; 2) m» and «A(1, 2)», as books write vectors and points. */

const NOMBRE = String.raw`(?:\\vec\{\w\}|\\?[a-zA-Z]+)(?:_(?:\w|\{\w+\}))?`;
const DADO = new RegExp(
  String.raw`^(${NOMBRE})\s*(?:\\coloneq|=)\s*\\left\(((?:(?!\\left|\\right)[\s\S])*)\\right\)([^=+\-]*)$`,
);
const PUNTO = /^([A-Z](?:_(?:\w|\{\w+\}))?)\\left\(((?:(?!\\left|\\right)[\s\S])*)\\right\)\s*$/;

/** Its components: where semicolons or blanks part them, the commas are decimal. */
function componentes(dentro: string): string[] {
  const signo = dentro.includes(';') ? /;/ : /,\\,|,\s/.test(dentro) ? /,(?:\\,|\s)+/ : /(?<!\{),(?!\})/;
  return dentro.split(signo).map((c) => conDecimales(c.replace(/^(?:\\,|\s)+/, ''), '{,}'));
}

/** The same with brackets, and «:=» behind its name. Null when it is none. */
export function conCorchetes(latex: string): string | null {
  const [, nombre, dentro = '', detras = ''] = DADO.exec(latex) ?? PUNTO.exec(latex) ?? [];
  const valores = componentes(dentro);
  if (!nombre || valores.length < 2 || valores.length > 3 || !valores.every((v) => /\w/.test(v))) return null;
  return `${nombre}\\coloneq\\left\\lbrack${valores.join(',')}\\right\\rbrack ${detras}`.trim();
}
