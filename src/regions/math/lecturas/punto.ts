import { queToma } from '../../../core/evaluador/funciones/toma';
import { conDecimales } from '../../../kits/coma-decimal';

/** «u := (3, 4)», «v = (−1,5; 2) m», «A(1, 2)» and «notas = 5; 7,5; 6», as books write vectors, points and data. */

const NOMBRE = String.raw`(?:\\vec\{\w\}|\\?[a-zA-Z]+)(?:_(?:\w|\{\w+\}))?`;
const DADO = new RegExp(
  String.raw`^(${NOMBRE})\s*(?:\\coloneq|=)\s*\\left\(((?:(?!\\left|\\right)[\s\S])*)\\right\)([^=+\-]*)$`,
);
const PUNTO = /^([A-Z](?:_(?:\w|\{\w+\}))?)\\left\(((?:(?!\\left|\\right)[\s\S])*)\\right\)\s*$/;
const VALOR = String.raw`-?\d(?:\d|\.|\{,\})*(?:\\,|\s)*[a-zA-Z]*`;
const DATOS = new RegExp(String.raw`^(${NOMBRE})\s*(?:\\coloneq|=)\s*(${VALOR}(?:[,;](?:\\,|\s)*${VALOR})+)$`);

/** Its components: where semicolons or blanks part them, the commas are decimal. */
function componentes(dentro: string): string[] {
  const signo = dentro.includes(';') ? /;/ : /,\\,|,\s/.test(dentro) ? /,(?:\\,|\s)+/ : /(?<!\{),(?!\})/;
  return dentro.split(signo).map((c) => conDecimales(c.replace(/^(?:\\,|\s)+/, ''), '{,}'));
}

/** Three numbers in a row, or two that a semicolon parts, are a list; «x = 1,5» is a decimal. */
export function datosSueltos(latex: string): string | null {
  const [, nombre, dentro = ''] = DATOS.exec(latex) ?? [];
  const valores = nombre ? componentes(dentro) : [];
  const esLista = valores.length > (dentro.includes(';') ? 1 : 2);
  return esLista ? `${nombre}\\coloneq\\left\\lbrack${valores.join(',')}\\right\\rbrack` : null;
}

/** The same with brackets, and «:=» behind its name. Null when it is none. */
export function conCorchetes(latex: string): string | null {
  const [, nombre, dentro = '', detras = ''] = DADO.exec(latex) ?? PUNTO.exec(latex) ?? [];
  const valores = componentes(dentro);
  if (!nombre) return datosSueltos(latex);
  if (valores.length < 2 || valores.length > 3 || !valores.every((v) => /\w/.test(v))) return null;
  return `${nombre}\\coloneq\\left\\lbrack${valores.join(',')}\\right\\rbrack ${detras}`.trim();
}

const VARIOS = /^[A-Z](?:_\w)?\\left\([^()]*\\right\)(?:\s*(?:[,;]|\\,)+\s*[A-Z](?:_\w)?\\left\([^()]*\\right\))+\s*$/;

/** «P(2, 3), Q(5, 7)». */
export const sonPuntos = (latex: string): boolean => VARIOS.test(latex);

const CON_NUMEROS = /(?<![a-zA-Z])([a-zA-Z]+)\\left\((-?[\d{},.]+(?:,(?:\\,|\s)*-?[\d{},.]+)+)\\right\)/;

/** «norma(3, 4)»: the components, which forgot their brackets, and how the vector is read. */
export function conListaDentro(latex: string): { latex: string; vector: string } | null {
  const [todo, nombre, dentro] = CON_NUMEROS.exec(latex) ?? [];
  if (!todo || !queToma(nombre!)?.enLista) return null;
  const valores = componentes(dentro!);
  const lista = `\\left\\lbrack${valores.join(',')}\\right\\rbrack`;
  return {
    latex: latex.replace(todo, `${nombre}\\left(${lista}\\right)`),
    vector: `[${valores.map((v) => v.replace('{,}', ',')).join('; ')}]`,
  };
}
