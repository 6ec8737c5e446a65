import { conDecimales } from '../../../../kits/coma-decimal';
import { conMatrizRedonda } from './matriz-redonda';
import { vectoresRedondos } from './vectores-redondos';

/** «u := (3, 4)», «v = (−1,5; 2) m», «A(1, 2)» and «notas = 5; 7,5; 6», as books write vectors, points and data. */

const NOMBRE = String.raw`(?:\\vec\{\w\}|\\?[a-zA-Z]+)(?:_(?:\w|\{\w+\}))?`;
/** Its components may have round brackets of their own: ((2 + 5)/2; 3). */
const DENTRO = String.raw`(?:(?!\\left|\\right)[\s\S]|\\left\((?:[^,;()]|\{,\})*\\right\))*`;
const DADO = new RegExp(String.raw`^(${NOMBRE})\s*(?:\\coloneq|=)\s*\\left\((${DENTRO})\\right\)([^=+\-]*?)(?:=\s*)?$`);
const PUNTO = new RegExp(String.raw`^([A-Z](?:_(?:\w|\{\w+\}))?)\\left\((${DENTRO})\\right\)\s*$`);
const VALOR = String.raw`-?\d(?:\d|\.|\{,\})*(?:\\,|\s)*[a-zA-Z]*`;
const DATOS = new RegExp(String.raw`^(${NOMBRE})\s*(?:\\coloneq|=)\s*(${VALOR}(?:[,;](?:\\,|\s)*${VALOR})+)$`);

/** In (2,5 m, 4 m) all have their unit. */
const DECIMAL_CON_UNIDAD = /(?<=(?:^|[,;]|\s)-?\d+),(?=\d+(?:\\,)+[a-zA-Z])/g;

/** Its components: where semicolons or blanks part them, the commas are decimal. */
export function componentes(dentro: string): string[] {
  const signo = dentro.includes(';') ? /;/ : /,\\,|,\s/.test(dentro) ? /,(?:\\,|\s)+/ : /(?<![{\\]),(?!\})/;
  return dentro
    .replace(DECIMAL_CON_UNIDAD, '{,}')
    .split(signo)
    .map((c) => conDecimales(c.replace(/^(?:\\,|\s)+/, ''), '{,}'));
}

/** Three numbers in a row, or two that a semicolon parts, are a list; «x = 1,5» is a decimal. */
export function datosSueltos(latex: string): string | null {
  const [, nombre, dentro = ''] = DATOS.exec(latex) ?? [];
  const valores = nombre ? componentes(dentro) : [];
  const esLista = valores.length > (dentro.includes(';') ? 1 : 2);
  return esLista ? `${nombre}\\coloneq\\left\\lbrack${valores.join(',')}\\right\\rbrack` : null;
}

/** No letter may touch the sign, which would take it for its own. */
const define = (nombre: string, valor: string): string =>
  `${nombre}\\coloneq${/^[a-z]/i.test(valor) ? ' ' : ''}${valor}`;

/** «n = (1,2,3)×(0,1,−1)», as books calculate with vectors. Null where all of them may be decimals. */
function cuentaRedonda(latex: string): string | null {
  const otro = vectoresRedondos(latex);
  if (!otro || otro.decimales) return null;
  const [escrito, nombre] = new RegExp(`^(${NOMBRE})\\s*=`).exec(otro.latex) ?? [];
  return escrito ? define(nombre!, otro.latex.slice(escrito.length).replace(/\s*=\s*$/, '')) : otro.latex;
}

const SIN_NOMBRE = /^\\left\(((?:(?!\\left|\\right)[^;])+;(?:(?!\\left|\\right)[\s\S])+)\\right\)\s*=\s*$/;

/** «(49,3; 50,7) =»: an interval or a vector that has no name. */
function sinNombre(latex: string): string | null {
  const valores = componentes(SIN_NOMBRE.exec(latex)?.[1] ?? '');
  // [2,5; 3] has one comma in each value at most
  const enteros = valores.length > 1 && valores.every((v) => /\w/.test(v) && !/(?<!\{),(?!\})/.test(v));
  return enteros ? `\\left\\lbrack ${valores.join(';')}\\right\\rbrack =` : null;
}

/** «a = (6; 8) m/s²»: the stroke of the unit has taken the brackets above. */
const SOBRE_UNIDAD = new RegExp(
  String.raw`^(${NOMBRE}\s*(?:\\coloneq|=)\s*)\\frac\{(\\left\([^()]*\\right\)[^{}]*)\}(\{[^=]*\})$`,
);

/** The same with brackets, and «:=» behind its name. Null when it is none. */
export function conCorchetes(latex: string): string | null {
  const [, cabeza, arriba, abajo] = SOBRE_UNIDAD.exec(latex) ?? [];
  if (cabeza) return conCorchetes(cabeza + arriba!)?.replace(/\\coloneq(.*)$/, `\\coloneq\\frac{$1}${abajo}`) ?? null;
  const cuenta = cuentaRedonda(latex) ?? sinNombre(latex);
  if (cuenta) return cuenta;
  const dado = DADO.exec(latex);
  const [, nombre, dentro = '', detras = ''] = dado ?? PUNTO.exec(latex) ?? [];
  const valores = componentes(dentro);
  if (!nombre) return datosSueltos(latex);
  // x = (3, 5, 7, 8, 9) are data
  const caben = dado && valores.every((v) => /^-?\d/.test(v)) ? Infinity : 3;
  if (valores.length < 2 || valores.length > caben || !valores.every((v) => /\w/.test(v))) return null;
  // a number with two commas was no number
  if (valores.some((v) => /\{,\}.*\{,\}/.test(v))) return null;
  const lista = valores.join(',');
  return `${nombre}\\coloneq\\left\\lbrack${/^[a-z]/i.test(lista) ? ' ' : ''}${lista}\\right\\rbrack ${detras}`.trim();
}

/** The definition of a vector, a point or a matrix whose numbers stand in round brackets. */
export function listaRedonda(latex: string): string | null {
  const matriz = conMatrizRedonda(latex);
  return matriz?.segura ? matriz.latex : conCorchetes(latex);
}

const VARIOS = /^[A-Z](?:_\w)?\\left\([^()]*\\right\)(?:\s*(?:[,;]|\\,)+\s*[A-Z](?:_\w)?\\left\([^()]*\\right\))+\s*$/;

/** «P(2, 3), Q(5, 7)»: the definition of each point; null when they are none. */
export function variosPuntos(latex: string): string[] | null {
  const puntos = VARIOS.test(latex) ? latex.split(/(?<=\\right\))(?:\s|[,;]|\\,)+(?=[A-Z])/).map(conCorchetes) : [null];
  return puntos.includes(null) ? null : (puntos as string[]);
}
