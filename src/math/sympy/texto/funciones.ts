import { EvalError } from '../../../core/comun/errores';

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

/** Bars around a matrix are its determinant, around a vector its length, as on the sheet. */
const barras: Regla = ([x = '']) => {
  const dentro = /^\(*Matrix\(\[(.*)\]\)+$/s.exec(x)?.[1];
  const filas = dentro ? elementos(dentro).map((fila) => elementos(fila.slice(1, -1))) : [];
  if (filas.length === 0) return `Abs(${x})`;
  if (filas.length === filas[0]!.length) return `det(${x})`;
  const esVector = filas.length === 1 || filas[0]!.length === 1;
  return esVector
    ? `sqrt(${filas
        .flat()
        .map((c) => `Abs(${c})**2`)
        .join(' + ')})`
    : `Abs(${x})`;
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
  min: 'Min',
  max: 'Max',
  mod: 'Mod',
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
  sum: (a) => `(${a.join(' + ') || '0'})`,
  prod: (a) => `(${a.map((x) => `(${x})`).join('*') || '1'})`,
  inv: ([m]) => `((${m})**(-1))`,
  value: ([x]) => `(${x})`,
  SI: ([x]) => `(${x})`,
  unit: () => '1',
};

/** A call in engine text. A name without an entry reaches the engine as it is. */
export function llamada(nombre: string, args: string[]): string {
  const regla = Object.hasOwn(FUNC_PY, nombre) ? FUNC_PY[nombre]! : nombre;
  return typeof regla === 'string' ? `${regla}(${args.join(', ')})` : regla(args);
}
