import type { Motivo } from '../../../core/comun/errores';
import { AST } from '../../../core/lenguaje';
import { NOMBRE_GRIEGO } from '../../../core/lenguaje/griegas';
import { freeNames } from '../../../core/lenguaje/nombres';
import type { Sentencia } from '../../../core/lenguaje/tipos';
import { isUnit } from '../../../core/unidades/lee';
import { conDecimales } from '../../../kits/coma-decimal';
import { enRedonda, PUNTO_POR } from './limpieza';

/** What is written in class and not in the formula language: other ways to read a formula that cannot be read as it stands. */

/** «(1, 2, 3)», or two values alone behind «:=» or «u =»; «2·(1,5+x)» has a decimal. */
const VECTOR =
  /(?<![a-z]\d?)\\left\(\s*-?[^()+\-,;]+(?:[,;]\s*-?[^()+\-,;]+){2,}\\right\)|(?:\\coloneqq?|^\\?[a-zA-Z]+(?:_\w|_\{\w+\})?=)\s*(?:\\frac\{)?\\left\([^()+]+[,;][^()+]+\\right\)(?:\s|\\[,;]|[a-zA-Z{}])*$/;
export const esVectorEntreParentesis = (latex: string): boolean => VECTOR.test(latex);

/** Where a formula falls apart at some signs outside every group. Each piece but the first begins with its sign. */
export function corta(latex: string, signos: RegExp): string[] {
  const salida = [''];
  let nivel = 0;
  for (const [signo] of latex.matchAll(/\\(?:left|right|begin|end)(?![a-zA-Z])|\\?[\s\S]/g)) {
    if (/^(?:\{|\\left|\\begin)$/.test(signo)) nivel++;
    else if (/^(?:\}|\\right|\\end)$/.test(signo)) nivel--;
    if (nivel === 0 && signos.test(signo)) salida.push(signo);
    else salida.push(salida.pop()! + signo);
  }
  return salida;
}

/** The pieces between its commas and semicolons. */
const partes = (latex: string): string[] => corta(latex, /^[,;]$/).map((t, i) => (i > 0 ? t.slice(1) : t));

/** «x+y=10, 0,2x+0,5y=3»: a number alone is no equation, but the beginning of the decimal that follows. */
const conDecimalDelante = (trozos: string[]): string[] =>
  trozos.flatMap((t, i) => {
    const antes = trozos[i - 1];
    if (/^\s*\d+$/.test(t) && /^\d/.test(trozos[i + 1] ?? '')) return [];
    return antes && /^\s*\d+$/.test(antes) && /^\d/.test(t) ? [`${antes}{,}${t}`] : [t];
  });

/** F, E_c, f(x) */
const LETRA_SOLA = /^\s*(?:\\Delta\s*)?\\?[a-zA-Z]+(?:_(?:\w|\{[^{}]*\}))?(?:\\left\([^()]*\\right\))?\s*$/;

/**
 * «x+y=3,2x+2y=6», written without a blank: the only comma between two equals signs parts the equations. A number ends there
 * in «x+y=2,5·4=10», where no letter follows, and in «F=2,5·a=10 N», which works out one letter.
 */
const conComaQueSepara = (latex: string): string =>
  LETRA_SOLA.test(latex.split('=')[0]!)
    ? latex
    : latex.replace(/=([^=,]*)\{,\}([^=,]*)(?==)/g, (todo, antes: string, detras: string) =>
        /[a-z]/i.test(detras.replace(/\\(?:cdot|times|frac|,)/g, '')) ? `=${antes},${detras}` : todo,
      );

/** «3x−2y=7,5; x+y=5»: between semicolons every comma is decimal, but for those of a function. */
const entrePuntoYComa = (latex: string): string[] =>
  corta(latex, /^;$/)
    .map((t, i) => (i > 0 ? t.slice(1) : t))
    .map((t) => (t.includes('\\left') ? t : conDecimales(t, '{,}')));

const esEcuacion = (t: string): boolean => /^[^=]*[^=:\s]\s*=[^=]*[^=\s][^=]*$/.test(t);

/** «x/2 = y/3 = z/4» beside another equation: two of them. */
function encadenadas(t: string): string[] {
  const lados = t.split('=');
  return lados.length > 2 && lados.every((l) => l.trim() && !/[<>:]$/.test(l))
    ? lados.slice(1).map((l, i) => `${lados[i]}=${l}`)
    : [t];
}

/** (x − 1)/2 = y/3 = z/5: a line in space, alone. */
const deRecta = (lados: readonly string[]): boolean => {
  const letras = lados.map(
    (l) =>
      l
        .replace(/\\[a-zA-Z]+/g, ' ')
        .match(/[a-zA-Z]/g)
        ?.join('') ?? '',
  );
  return lados.length > 2 && letras.every((l) => /^[xyz]$/.test(l)) && new Set(letras).size === letras.length;
};

/** The equations of a system typed in one line; none when it is something else. */
export function variasEcuaciones(latex: string): string[] {
  if (deRecta(latex.split('='))) return encadenadas(latex);
  const escritas = entrePuntoYComa(latex);
  const separadas = escritas.length > 1 ? escritas.flatMap(encadenadas) : escritas;
  if (separadas.length > 1 && separadas.every(esEcuacion)) return separadas;
  const ecuaciones = conDecimalDelante(partes(conComaQueSepara(latex)));
  return ecuaciones.length > 1 && ecuaciones.every((e) => /[^=:]=[^=]/.test(e)) ? ecuaciones : [];
}

/** «2x+y=5, x−y=1 →» is a system, as it is with a brace before it. Null when it is none: u = (1,2), v = (3,4) are vectors. */
export function comoSistema(latex: string): string | null {
  const [, cuerpo, flecha = ''] = /^(.*?)(\\(?:to|rightarrow).*)?$/s.exec(latex)!;
  const ecuaciones = variasEcuaciones(cuerpo!);
  return ecuaciones.length > 0 && !ecuaciones.some(esVectorEntreParentesis)
    ? `\\begin{cases}${ecuaciones.join('\\\\')}\\end{cases}${flecha}`
    : null;
}

/** «2x+1>5, x<10» has to hold at once. Null when something else stands there. */
export function comoInecuaciones(latex: string): string | null {
  const trozos = conDecimalDelante(partes(latex));
  const todas =
    trozos.length > 1 && trozos.every((t) => /[<>]|\\(?:le|ge|leq|geq)(?![a-z])/.test(t) && !t.includes('='));
  return todas ? trozos.join('\\land ') : null;
}

/** «[1,2]» without rows of its own; but in «[1,5 2,5]» blanks part the values. */
const SIN_FILAS = /\\left(?:\\lbrack|\[)(?:(?!\\left|\d\\,\s*-?\d)[^;])*?\\right(?:\\rbrack|\])/g;

/** «media(2,5; 3,5)»: who separates with semicolons writes decimals with a comma. Null when nobody does. */
export function conPuntoYComa(latex: string): string | null {
  // the signs that stand for what waits; some that were copied from a PDF are the same
  if (/[\ue000\ue001]/.test(latex)) return null;
  // «max(f(2); 3)», «dot([1,2]; [3,4])»: what is in brackets itself has its own commas, and waits aside
  const hechos: string[] = [];
  const espera = (hecho: string): string => `\ue000${hechos.push(hecho) - 1}\ue001`;
  const aparte = (_: string, lista: string): string => {
    const valores = lista.includes(';')
      ? conDecimales(lista.replace(SIN_FILAS, espera), '{,}').replaceAll(';', ',')
      : lista;
    return espera(`\\left(${valores}\\right)`);
  };
  let otro = latex;
  for (let antes = ''; otro !== antes; ) {
    antes = otro;
    otro = otro.replace(/\\left\(([^()]*)\\right\)/g, aparte);
  }
  while (otro.includes('\ue000')) otro = otro.replace(/\ue000(\d+)\ue001/g, (_, i: string) => hechos[Number(i)]!);
  return otro === latex ? null : otro;
}

const SIGUE = String.raw`(?:\\(?:ldots|dots)(?![a-z])|\.{3}|…)`;
const PERIODICO = new RegExp(String.raw`(?<![\d.}])(\d+)(?:\{,\}|[.,])(\d*?)((\d)\4{2,}|(\d{2,}?)\5+)\s*${SIGUE}`, 'g');

/** 0,333… is 1/3 and 0,1666… is 1/6: the fraction that the digits repeat. */
function comoFraccion(todo: string): string {
  return todo.replace(PERIODICO, (_, entera: string, antes: string, __, cifra?: string, grupo?: string) => {
    const periodo = cifra ?? grupo!;
    const nueves = `${'9'.repeat(periodo.length)}${'0'.repeat(antes.length)}`;
    const arriba = BigInt(entera + antes + periodo) - BigInt(entera + antes);
    return `\\frac{${arriba}}{${nueves}}`;
  });
}

/** 3,14…: nobody can tell how it goes on. */
const SIN_FINAL = new RegExp(String.raw`\d(?:\{,\}|[.,])\d+\s*${SIGUE}`);
export const esSinFinal = (latex: string): boolean => SIN_FINAL.test(latex);

/** «r: y = 2x + 1», «π ≡ x + y + z = 1», «a: 2x = 4»: a line, a plane or an exercise with its name, and not a quotient. */
const CON_ROTULO = /^\s*\\?([a-zA-Z]+)(?:_\w|\^\{?\\prime\}?)?\s*(:|\\equiv)(?:\s|\\[,;:])*([^:=]*=[^:]*)$/;
function sinRotulo(latex: string): string {
  const [, nombre = '', signo, escrito = ''] = CON_ROTULO.exec(latex) ?? [];
  // x = 1 + 2t, y = 2 − t, z = 3t
  const [ecuacion = '', ...mas] = escrito.split(/(?<!\{),(?!\})|;/);
  if (!/^[^=]+=[^=]+$/.test(ecuacion) || !mas.every((otra) => otra.includes('='))) return latex;
  const letras = ecuacion.replace(/\\[a-zA-Z]+/g, ' ').match(/[a-zA-Z]/g) ?? [];
  const deRecta = letras.every((l) => 'xyz'.includes(l)) || /^[xyz]=.*[-+]/.test(ecuacion);
  // a : x = 3 is a proportion
  const esCociente = signo === ':' && /^(?:\w|\d+)=/.test(ecuacion) && letras.length < 2 && !/^[rstl]$/.test(nombre);
  return deRecta && letras.length > 0 && !'xyz'.includes(nombre) && !esCociente ? escrito : latex;
}

/** β : 4 */
const TRAS_GRIEGA = new RegExp(String.raw`(?<=\\(?:${[...NOMBRE_GRIEGO.keys()].join('|')})\s*):(?!.*\\to\s*\S)`, 'g');

/** 1.234,5 and 1.234.567 */
const CON_MILES = /(?<![\d.}])\d{1,3}(?:\.\d{3})+(?=\{,\}\d)|(?<![\d.}])\d{1,3}(?:\.\d{3}){2,}(?![\d.])/g;
const sinPuntos = (n: string): string => n.replaceAll('.', '');
export const latexSinMiles = (latex: string): string => latex.replace(CON_MILES, sinPuntos);

/** What schools write, and how the sheet writes it. */
const DE_CLASE: [escrito: RegExp, leido: string | ((todo: string) => string)][] = [
  [PERIODICO, comoFraccion],
  [CON_ROTULO, sinRotulo],
  // {x + y = 5, x − y = 1}: the brace of a system, typed by hand
  [
    /^\s*\\left(?:\\lbrace|\\\{)((?:(?!\\lbrace|\\\{|\\mid|[|:])[\s\S])*[=<>](?:(?!\\lbrace|\\\{|\\mid|[|:])[\s\S])*)\\right(?:\\rbrace|\\\}|\.)/,
    '$1',
  ],
  [CON_MILES, sinPuntos],
  // 1,234.5: with both signs there is no doubt about the other way round either
  [/(?<![\d.}])\d{1,3}(?:\{,\}\d{3})+(?=\.\d)/g, (n) => n.replaceAll('{,}', '')],
  // C₅,₂, where the field leaves the subscript at the comma
  [/(?<![a-zA-Z\\])([CVP]R?)_(?:(\d)|\{(\d+)\}),(\d+)/g, '$1\\left($2$3,$4\\right)'],
  // 3 h 20' 15'', whose high comma was taken for a decimal one
  [/(\d(?:\\,)*h)(?:\\,)*(\d+)\{,\}(\d+)\^\{\\doubleprime\}/g, '$1\\,$2\\,min\\,$3\\,s'],
  // 3 h 20', as clocks are read
  [/(?<=\d(?:\\,)*h(?:\\,)*[0-5]?\d)(?:\^(?:\\prime|\{\\prime\})|')/g, '\\,min'],
  // lim(x → ∞) f, without a subscript
  [
    /\\?(?<![a-zA-Z])l[ií]m(?:ite)?\\left\(((?:\\Delta\s*)?(?:[a-zA-Z]|\\[a-zA-Z]+)\s*(?:_(?:\w|\{\w+\}))?\s*\\to(?:(?!\\left|\\right)[\s\S])+)\\right\)/,
    '\\lim_{$1}',
  ],
  [/(?<![a-z])m\.?c\.?[dm]\.?(?=\\left)/gi, (n) => n.replaceAll('.', '').toLowerCase()],
  [PUNTO_POR, '\\cdot '],
  // 12 : 4, 2 : 3 = x : 9 and a : b; in «Datos: m = 5 kg» and «1º: 3 + 4» the colon only introduces what follows
  [/(?<=\\right\)):(?=\\left\()/g, '\\div '],
  [TRAS_GRIEGA, '\\div '],
  [
    /(?<=[\d)}°º%!|]|(?:\\right\)|\\rbrac[ek])\s*|\\degree\s*|\d(?:\\,)?[a-z]+|(?<![a-z])[a-z])(?<!^(?:\d+º|\\left\\lbrack\s*\d+\\right\\rbrack)\s*(?=:\s)):(?![=/]|.*\\to\s*\S)/gi,
    '\\div ',
  ],
  [/(?<=[a-z]):(?=[^=]*(?:=[^=\d]*)?$)(?!\/|.*\\to\s*\S)/gi, '\\div '],
];

/** «90 km/h → m/s»: an arrow to a unit that the left side does not hold as a letter asks for a conversion. */
export function comoConversion(s: Sentencia): Sentencia {
  const cola = s.type === 'symbolic' && s.tail?.replace(/=\s*$/, '');
  if (!cola || !/^[\p{L}\w\s()/*^%-]+$/u.test(cola)) return s;
  const pedida = AST.parse(`1=${cola}`, { isUnit });
  if (pedida.type !== 'eval' || !pedida.alt) return s;
  const { right } = pedida.alt;
  const antes = [...freeNames(s.expr).vars];
  const detras = [...freeNames(right).vars];
  const conUnidades = antes.length > 0 && antes.every(isUnit);
  const esLetra = detras.join('').length < 2 && !conUnidades;
  // «100 mi/h → km/h» keeps its hour, but in «3m·s → m» a letter is asked for
  const entreUnidades = conUnidades && detras.length > 1 && detras.every(isUnit);
  return esLetra || (!entreUnidades && detras.some((u) => antes.includes(u)))
    ? s
    : { type: 'eval', expr: s.expr, unit: right, alt: { type: 'equation', left: s.expr, right } };
}

const LLAVE_CON_CUENTA =
  /(?:[-−+\d·×*:÷/]|\\(?:cdot|times|div))\s*\\left(?:\\lbrace|\\\{)|\\right(?:\\rbrace|\\\})\s*(?:[-−+:\d^x·×*÷/²³]|\}\{|\\(?:cdot|times|div|left\())/;
/** Bars around a value: «|−4|», and not those of {x | x > 3} − {x | x > 5}. */
const ABSOLUTOS = /\|(?:(?!\\[lr]brace)[^|])*\|/g;
const DE_CONJUNTOS = /[,;|]|\\(?:cup|cap|in|notin|setminus|subset|subseteq|mid)(?![a-z])/;

/** «{[2 + (3 − 1)]·2} − 4»: the outermost parentheses of a long calculation. */
export function conLlaves(escrito: string): string {
  // C_{5,2} typed key by key
  const latex = escrito.replace(
    /(?<![a-zA-Z\\])([CVP]R?)_\{\\left\\lbrace\s*(\d+),(\d+)\\right\\rbrace\s*\}/g,
    '$1\\left($2,$3\\right)',
  );
  return LLAVE_CON_CUENTA.test(latex) && !DE_CONJUNTOS.test(latex.replaceAll('{,}', '').replace(ABSOLUTOS, ''))
    ? latex.replace(/\\left(?:\\lbrace|\\\{)/g, '\\left(').replace(/\\right(?:\\rbrace|\\\})/g, '\\right)')
    : latex;
}

/** «12:4», «1.234,5», «a) 3x = 6». Null when nothing of that kind is there. */
export function comoEnClase(latex: string): string | null {
  const otro = DE_CLASE.reduce((t, [escrito, leido]) => t.replace(escrito, leido as string), latex);
  return otro === latex ? null : otro;
}

const LISTA = /\\left(?:\\lbrack|\[)((?:(?!\\left|\\right|\{,\})[\s\S])*)\\right(?:\\rbrack|\])/g;
const UN_NUMERO = /^\s*-?\d+(?:,\d+)?\s*$/;

/** The lists of numbers in brackets, each with its rows: «[3,5; 4]». */
export const listas = (latex: string): string[][] =>
  [...latex.matchAll(LISTA)].map(([, dentro]) => dentro!.split(';')).filter((f) => f.every((x) => UN_NUMERO.test(x)));

/** [x − 1,96·σ; x + 1,96·σ], [μ − 1,5; μ + 1,5]: an interval around a value is no matrix. */
const INTERVALO = /(?<=\\(?:lbrack|\[)\s*)([^;,]*)-(\d+),(\d+(?:\\[ct][^;,]*)?);\s*\1\+\2,\3(?=\\right)/;

const UNA_MEDIDA = /^\s*-?\d+(?:,\d+)?(?:\\,)+(?:\\(?:mathrm|frac)\{)*([a-zA-Z]+)[^,]*$/;
/** «2,1 s»: no matrix has a plain 2 beside a second. */
const sonMedidas = (filas: readonly string[]): boolean =>
  filas.some((x) => /\d,\d/.test(x)) && filas.every((x) => isUnit(UNA_MEDIDA.exec(x)?.[1] ?? ''));

/** «[3,5; 4; 5,5]»: as rows of a matrix they would have different lengths, so the commas are decimal. */
export function conDecimalesEnLista(escrito: string): string {
  const latex = escrito
    .replace(INTERVALO, '$1-$2{,}$3;$1+$2{,}$3')
    .replace(LISTA, (todo, dentro: string) => (sonMedidas(dentro.split(';')) ? conDecimales(todo, '{,}') : todo));
  const desiguales = listas(latex).filter((f) => f.some((x) => x.includes(',')) && f.some((x) => !x.includes(',')));
  return desiguales.reduce((t, f) => t.replace(f.join(';'), conDecimales(f.join(';'), '{,}')), latex);
}

/** «s' := 3 cm», «[H] := 0,1», «x + 1 := 3»: what stands before the sign cannot be given a value. */
const ENTRE_CORCHETES = /^\\left\\lbrack[^:=]*\\right\\rbrack\s*\\coloneq/;
export const defineOtraCosa = (latex: string, motivo: Motivo | undefined): boolean =>
  ENTRE_CORCHETES.test(latex) || (motivo?.clase === 'sobra' && motivo.signo === ':=');

/** «pH = −log[H⁺]»: brackets hold a list, and the ion's sign would be an operator that wants something. */
const CONCENTRACION = /\\left(?:\\lbrack|\[)\s*[A-Z][\w{}]*(?:\^\{?\d*)?[+-]\}?\s*\\right/;
export const esConcentracion = (latex: string): boolean => CONCENTRACION.test(latex);

const EN_UNIDAD = /^(?:\\Delta\s*)?\\?\p{L}+\d*(?:_(?:\w|\{[^{}]*\}))?\s*=([^=]+=[^=]+)$/u;
/** «C = n/V = M» */
const EN_MOLAR = /^[cCM](?:_(?:\w|\{[^{}]*\}))?\s*=([^=]+=\s*M\s*)$/;
/** Something is calculated, and it is no name alone. */
export const OPERA = /\\(?:d?frac|cdot|times|sqrt|left)|(?<!_\{?\w*)\d|\^|[+\-*]/;

/** The words of a unit, none for «%»; null when it is something else. */
function letrasDeUnidad(latex: string): string[] | null {
  if (/^\s*\\%\s*$/.test(latex)) return [];
  const letras = latex
    .replace(/\\(?:frac|cdot|left|right|mathrm|,)/g, ' ')
    // kΩ and μF are one word each
    .replace(/\\Omega/g, 'Omega')
    .replace(/\\mu\s*/g, 'μ')
    .match(/[a-zA-Zμ]+/g);
  return letras?.every((l) => l === 'degree' || isUnit(l)) ? letras : null;
}

/** «Q/L = g», «a·b = %», «n/V = mol/L»: something calculated, and the unit in which it is asked for. */
export function seguidoDeUnidad(latex: string): string | null {
  const [, cuenta, pedida] = /^([^=]+)=([^=]+)$/.exec(latex) ?? [];
  const letras = cuenta && pedida && !/^\s*[-\d]/.test(pedida) ? letrasDeUnidad(pedida) : null;
  return letras && (OPERA.test(cuenta!) || letras.join('').length > 1) ? latex : null;
}

const CORCHETES = String.raw`\\left(?:\\lbrack|\[)\s*([a-zA-Z\\][^;,&=+]*?)\s*\\right(?:\\rbrack|\])`;
const TRAS_CIFRA = new RegExp(String.raw`(?<=\d\}?(?:\s|\\,)*)${CORCHETES}`, 'g');
const PEDIDA = new RegExp(String.raw`(?<=^(?:(?!\\lbrack|\[).)*=(?:\s|\\,)*)${CORCHETES}(?=\s*$)`, 'g');

/** In parentheses a temperature would be a factor: 20 (°C) are 20 K more. */
const GRADO = String.raw`(?:°|º|\\degree|\^\{?\\circ\}?)\s*[CF]|℃|℉`;
const TEMPERATURA = new RegExp(
  String.raw`(?<!_\{?\w*\}?(?:\s|\\,)*)(?<=\d\}?(?:\s|\\,)*)\\left(?:\\lbrack|\[|\()\s*(${GRADO}|\\mathrm\{(?:${GRADO})\})\s*\\right(?:\\rbrack|\]|\))`,
  'g',
);

/** «v := 5 [m/s]», «p = [atm]»: as some write a unit, and as they ask for a value in it. [A] may be a concentration. */
export function sinCorchetesDeUnidad(latex: string): string {
  const comoUnidad = (todo: string, dentro: string): string =>
    letrasDeUnidad(dentro) ? `\\left(${/^[A-Z]$|mathrm/.test(dentro) ? dentro : enRedonda(dentro)}\\right)` : todo;
  return latex.replace(TEMPERATURA, '\\,$1').replace(TRAS_CIFRA, comoUnidad).replace(PEDIDA, comoUnidad);
}

const CON_NOMBRE =
  /^(?:\\Delta\s*)?\\?\p{L}+\d*(?:_(?:\w|\{[^{}]*\}))?\s*=([^=]+=(?:[^=a-zA-Z]*[a-zA-Z][^=a-zA-Z]*[a-zA-Z][^=]*)?)\s*$/u;

/** «F = ma = N», «Q = I t = C»: letters in a row, and a unit of one letter. */
const PRODUCTO_EN_UNIDAD = /^(?:[a-zA-Z](?:_(?:\w|\{\w+\}))?(?:\\,)*){2,}=\s*[ACJKLNTVWgms]\s*$/;

/**
 * «v = √(2·9,8) =» and «v = d/t = km/h»: what somebody asks for who writes the name too. A = B = C is another thing, and so
 * is the system «x = v·t, 0 = h − g·t», but «v = 2,5·3 = m» only looks like one.
 */
export const pedidaConNombre = (latex: string, esSistema: boolean): string | undefined =>
  esSistema && !/\d(?:,|\{,\})\d/.test(latex)
    ? undefined
    : ((CON_NOMBRE.exec(latex) ?? EN_MOLAR.exec(latex))?.[1] ?? enUnidad(EN_UNIDAD.exec(latex)?.[1] ?? ''));

const enUnidad = (latex: string): string | undefined =>
  seguidoDeUnidad(latex) ?? (PRODUCTO_EN_UNIDAD.test(latex) ? latex : undefined);

/** «c² = a² + b² − 2ab cos C =», «cos α = u·v/(|u|·|v|) =»: what is asked for is the value of the right side. */
export function pedidaConEcuacion(latex: string): string | undefined {
  const [, izquierda = '', derecha = ''] = /^([^=]*[a-zA-Z][^=]*)=([^=]+)=\s*$/.exec(latex) ?? [];
  const esMagnitud = corta(izquierda, /^[+-]$/).length === 1 && !/\\(?:coloneq|placeholder)|[<>;]/.test(izquierda);
  return esMagnitud && OPERA.test(derecha) ? `${derecha}=` : undefined;
}

const FUNCION_EN_CERO = /^[a-zA-Z](?:_(?:\w|\{[^{}]*\}))?\\left\(([a-zA-Z])\\right\)\s*=([^=]*\1[^=]*=[^=]+)$/;

const SUMA_EN_CERO = /^\\(?:Sigma|sum) ?\\?[a-zA-Z][^=]*=([^=]+=\s*0(?!\d).*)$/;

/** «f(x) = x² − 5x + 6 = 0», «ΣF = T − P = 0»: what the name stands for, and the equation that is asked for. */
export const ecuacionDeFuncion = (latex: string): string | undefined =>
  FUNCION_EN_CERO.exec(latex)?.[2] ?? SUMA_EN_CERO.exec(latex)?.[1];
