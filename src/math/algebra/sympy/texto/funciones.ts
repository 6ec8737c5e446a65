import { EvalError } from '../../../../core/comun/errores';

type Regla = (args: string[]) => string;

const ES_ENTERO = /^\d+$/;
/** Identifiers that are not functions nor the engine's constants: the letters of a text. */
const LETRA = /(?<![\p{L}\p{N}_])(?!(?:pi|e|E|I|oo)(?![\p{L}\p{N}_]))[\p{L}_][\p{L}\p{N}_]*(?![\p{L}\p{N}_]|\s*\()/u;

const CIERRAN = ')]';

/** What a list in engine text holds, cut at its own commas. */
function elementos(lista: string): string[] {
  const partes = [''];
  let hondo = 0;
  for (const c of lista) {
    if (c === '(' || c === '[') hondo++;
    if (CIERRAN.includes(c)) hondo--;
    if (c === ',' && hondo === 0) partes.push('');
    else partes[partes.length - 1] += c;
  }
  return partes.map((parte) => parte.trim());
}

/** Nothing closes in it that it has not opened: «[1, 2]]) + Matrix([[3, 4]» is no list of rows. */
function estaEntera(lista: string): boolean {
  let hondo = 0;
  return [...lista].every((c) => {
    hondo += c === '(' || c === '[' ? 1 : CIERRAN.includes(c) ? -1 : 0;
    return hondo >= 0;
  });
}

/** The cells of a matrix written out, by rows; null for any other text. */
export function filasDe(texto = ''): string[][] | null {
  const dentro = /^\(*Matrix\(\[(.*)\]\)+$/s.exec(texto)?.[1];
  return dentro && estaEntera(dentro) ? elementos(dentro).map((fila) => elementos(fila.slice(1, -1))) : null;
}

/** The components of a row or a column. */
function vector(texto?: string): string[] | null {
  const filas = filasDe(texto);
  return filas && (filas.length === 1 || filas[0]!.length === 1) ? filas.flat() : null;
}

/** What a function of several numbers works on: its arguments, or the cells of the only one. */
const datos = (args: string[]): string[] => (args.length === 1 && filasDe(args[0])?.flat()) || args;
const suma = (partes: string[]): string => `(${partes.join(' + ') || '0'})`;
const conDatos =
  (nombre: string): Regla =>
  (args) =>
    `${nombre}(${datos(args).join(', ')})`;

const largo = (v: string[]): string => `sqrt(${v.map((c) => `Abs(${c})**2`).join(' + ')})`;

/** Bars around a matrix are its determinant, around a vector its length, as on the sheet. */
const barras: Regla = ([x = '']) => {
  const filas = filasDe(x);
  if (filas && filas.length === filas[0]!.length) return `det(${x})`;
  const v = vector(x);
  return v ? largo(v) : `Abs(${x})`;
};

/** The product of two vectors is a number. */
export const sonVectores = (a: string, b: string): boolean => {
  const largos = [a, b].map((t) => vector(t)?.length ?? 0);
  return largos[0]! > 1 && largos[0] === largos[1];
};

const dosVectores = (args: string[]): [string[], string[]] => {
  const [a, b] = args.map(vector);
  if (!a || !b || a.length !== b.length) {
    throw new EvalError('El motor simbólico necesita los dos vectores escritos, con las mismas componentes.');
  }
  return [a, b];
};

/** Without what is multiplied by 0: nobody asks [0, 0, 1]·[x, y, z] = 5 for the x. */
const escalar: Regla = (args) => {
  const [a, b] = dosVectores(args);
  return suma(a.flatMap((c, k) => (c === '0' || b[k] === '0' ? [] : `(${c})*(${b[k]})`)));
};

/** A vector in space, and in the plane the number that is its third component, as on the sheet. */
const cruz: Regla = (args) => {
  const [a, b] = dosVectores(args);
  const menos = (i: number, j: number): string => `(${a[i]})*(${b[j]}) - (${a[j]})*(${b[i]})`;
  if (a.length === 2) return `(${menos(0, 1)})`;
  if (a.length !== 3) throw new EvalError('El producto cruz es de dos vectores del plano o del espacio.');
  return `Matrix([[${menos(1, 2)}], [${menos(2, 0)}], [${menos(0, 1)}]])`;
};

/** The indexed root. Of a number with an odd index it is the real one: the cube root of −8 is −2, as on the sheet. */
const raiz: Regla = (args) => {
  if (args.length !== 2) throw new EvalError('La raíz con índice necesita el radicando y el índice.');
  const [radicando, indice] = args as [string, string];
  const n = indice.replace(/[()\s]/g, '');
  if (!ES_ENTERO.test(n) || Number(n) < 1) return `((${radicando})**(1/(${indice})))`;
  const real = Number(n) % 2 === 1 && !LETRA.test(radicando);
  return `${real ? 'real_root' : 'root'}(${radicando}, ${n})`;
};

const redondea: Regla = ([x, decimales]) =>
  decimales === undefined ? `floor((${x}) + 1/2)` : `(floor((${x})*10**(${decimales}) + 1/2)/10**(${decimales}))`;

const pulso: Regla = (args) => {
  if (args.length < 3) throw new EvalError('pulso(x, desde, hasta) necesita las tres casillas.');
  const [x, desde, hasta] = args;
  return `(Heaviside((${x}) - (${desde})) - Heaviside((${x}) - (${hasta})))`;
};

/** Condition, value, condition, value …, and an odd last one as the value otherwise. */
const trozos: Regla = (args) => {
  if (args.length === 0) {
    throw new EvalError('trozos(condición, valor, …) necesita al menos una condición y su valor.');
  }
  const pares: string[] = [];
  for (let k = 0; k + 1 < args.length; k += 2) pares.push(`(${args[k + 1]}, ${args[k]})`);
  if (args.length % 2 === 1) pares.push(`(${args.at(-1)}, True)`);
  return `Piecewise(${pares.join(', ')})`;
};

/** The engine's name of a function, or what builds its text from the translated arguments. */
export const FUNC_PY: Readonly<Record<string, string | Regla>> = {
  abs: barras,
  ceil: 'ceiling',
  min: conDatos('Min'),
  max: conDatos('Max'),
  gcd: conDatos('gcd'),
  lcm: conDatos('lcm'),
  mod: 'Mod',
  cociente: 'quo',
  transpose: 'Transpose',
  tr: 'trace',
  Re: 're',
  Im: 'im',
  conj: 'conjugate',
  overline: 'conjugate',
  fib: 'fibonacci',
  comb: 'binomial',
  perm: 'ff',
  fracpart: 'frac',
  Gamma: 'gamma',
  heaviside: 'Heaviside',
  H: 'Heaviside',
  escalon: 'Heaviside',
  dirac: 'DiracDelta',
  delta: 'DiracDelta',
  grad: '_grad',
  div: '_div',
  rot: '_rot',
  lap: '_lap',
  log: (a) => `log(${a.length === 1 ? `${a[0]}, 10` : a.join(', ')})`,
  log2: ([x]) => `log(${x}, 2)`,
  raizn: raiz,
  round: redondea,
  pulso,
  rampa: ([x]) => `((${x})*Heaviside(${x}))`,
  trozos,
  si: trozos,
  intpart: ([x]) => `(sign(${x})*floor(Abs(${x})))`,
  trunc: ([x]) => `(sign(${x})*floor(Abs(${x})))`,
  deg: ([x]) => `((${x})*180/pi)`,
  rad: ([x]) => `((${x})*pi/180)`,
  sum: (a) => suma(datos(a)),
  prod: (a) =>
    `(${
      datos(a)
        .map((x) => `(${x})`)
        .join('*') || '1'
    })`,
  mean: (a) => `(${suma(datos(a))}/${datos(a).length})`,
  norm: ([v = '']) => (vector(v) ? largo(vector(v)!) : `Abs(${v})`),
  dot: escalar,
  cross: cruz,
  inv: ([m]) => `((${m})**(-1))`,
  value: ([x]) => `(${x})`,
  SI: ([x]) => `(${x})`,
  unit: () => '1',
};

/** Functions that the engine has under the same name. */
const IGUALES = new Set(
  (
    'sqrt cbrt exp ln log10 sin cos tan cot sec csc asin acos atan acot asec acsc atan2 sinh cosh tanh coth sech csch ' +
    'asinh acosh atanh acoth asech acsch sign floor factorial factorial2 lngamma erf erfc sinc det arg'
  ).split(' '),
);

/** Whether the engine can work with a function of the language; the others only give numbers. */
export const laConoce = (nombre: string): boolean => IGUALES.has(nombre) || Object.hasOwn(FUNC_PY, nombre);

/** A call in engine text. A name without an entry reaches the engine as it is. */
export function llamada(nombre: string, args: string[]): string {
  const regla = Object.hasOwn(FUNC_PY, nombre) ? FUNC_PY[nombre]! : nombre;
  return typeof regla === 'string' ? `${regla}(${args.join(', ')})` : regla(args);
}
