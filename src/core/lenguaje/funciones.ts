/** What the language knows of one built-in function. Its key in the table is the name that calls carry. */
interface Ficha {
  /** Other written names, separated by blanks. */
  alias?: string;
  /** Written names that are this function only before what it takes: alone they are words, letters or units. */
  tapable?: string;
  /** Letters of textbooks that are this function only before two arguments: C(5, 2). A variable of the sheet covers them. */
  deLibro?: string;
  /** LaTeX of the name, where it is not the name written upright. */
  tex?: string;
  /** May be written without parentheses: sen 2t */
  suelta?: true;
  /** A trigonometric or hyperbolic function: sen²x is (sen x)², and the exponent −1 is its inverse. */
  trig?: true;
  inversa?: string;
  /** Answered by the algebra engine, never with numbers. */
  comando?: true;
  /** Its arguments may be equations or conditions: solve(x + 1 = 3, x) */
  ecuacion?: true;
}

const trig = (inversa: string | null, alias = '', tex?: string, tapable?: string): Ficha => ({
  alias,
  suelta: true,
  trig: true,
  ...(inversa && { inversa }),
  ...(tex && { tex }),
  ...(tapable && { tapable }),
});
const comando = (alias = '', mas: Ficha = {}): Ficha => ({ alias, comando: true, ...mas });
const otra = (alias = '', tex?: string): Ficha => ({ alias, ...(tex && { tex }) });
const nombre = (texto: string): string => `\\operatorname{${texto}}`;

const FUNCIONES: Readonly<Record<string, Ficha>> = {
  // Trigonometric and hyperbolic
  sin: trig('asin', 'sen', nombre('sen'), 'seno'),
  cos: trig('acos', '', '\\cos', 'coseno'),
  tan: trig('atan', 'tg', '\\tan', 'tangente'),
  cot: trig('acot', 'ctg cotg', '\\cot'),
  sec: trig('asec', '', '\\sec'),
  csc: trig('acsc', 'cosec', '\\csc'),
  asin: trig(null, 'arcsen arcsin asen', nombre('arcsen')),
  acos: trig(null, 'arccos arcos', '\\arccos'),
  atan: trig(null, 'arctan arctg atg', '\\arctan'),
  acot: trig(null, 'arccot arcctg arccotg', nombre('arccot')),
  asec: trig(null, 'arcsec', nombre('arcsec')),
  acsc: trig(null, 'arccsc arccosec', nombre('arccsc')),
  atan2: otra('arctan2'),
  sinh: trig('asinh', 'senh', nombre('senh')),
  cosh: trig('acosh', '', '\\cosh'),
  tanh: trig('atanh', 'tgh', '\\tanh'),
  coth: trig('acoth', 'cotgh', '\\coth'),
  sech: trig('asech', '', nombre('sech')),
  csch: trig('acsch', 'cosech', nombre('csch')),
  asinh: trig(null, 'arcsenh arcsinh asenh argsenh argsinh', nombre('arcsenh')),
  acosh: trig(null, 'arccosh argcosh', nombre('arccosh')),
  atanh: trig(null, 'arctanh arctgh artgh argtgh argtanh', nombre('arctanh')),
  acoth: trig(null, 'arccoth argcoth', nombre('arccoth')),
  asech: trig(null, 'arcsech argsech', nombre('arcsech')),
  acsch: trig(null, 'arccsch argcsch', nombre('arccsch')),
  deg: otra('grados'),
  rad: otra('radianes'),

  // Exponentials, logarithms and roots
  exp: { tex: '\\exp', suelta: true },
  ln: { alias: 'Ln', tex: '\\ln', suelta: true },
  log: { alias: 'lg Log', tapable: 'logaritmo', tex: '\\log', suelta: true },
  log10: { alias: 'log_10', tex: '\\log_{10}', suelta: true },
  log2: { alias: 'log_2', tex: '\\log_{2}', suelta: true },
  sqrt: otra('raiz raíz raizcuadrada'),
  cbrt: otra('raizcubica raízcúbica'),
  raizn: otra(),

  // Rounding, signs and remainders
  abs: otra('Abs'),
  sign: otra('sgn signo'),
  floor: otra('piso suelo ent'),
  ceil: otra('techo ceiling'),
  round: otra('redondea redondear redondeo'),
  trunc: otra('trunca truncar'),
  intpart: otra('int parteentera'),
  fracpart: otra('frac partedecimal'),
  mod: otra('Mod resto'),
  cociente: otra('quot'),
  min: otra('Min mín minimo mínimo', '\\min'),
  max: otra('Max máx maximo máximo', '\\max'),

  // Special functions
  factorial: otra('fact'),
  factorial2: otra(),
  Gamma: otra('', '\\Gamma'),
  lngamma: otra(),
  erf: otra(),
  erfc: otra(),
  sinc: otra(),

  // Integers and counting
  gcd: otra('mcd', nombre('mcd')),
  lcm: otra('mcm', nombre('mcm')),
  esprimo: otra('isprime'),
  divisores: otra(),
  fib: otra('fibonacci'),
  comb: { alias: 'combinaciones binomial binom nCr', deLibro: 'C' },
  perm: { alias: 'permutaciones variaciones nPr', deLibro: 'V P' },
  PR: otra(),
  PC: otra(),
  PCR: otra(),
  VR: otra(),
  CR: otra(),

  // Steps and pieces
  heaviside: { alias: 'Heaviside escalon escalón', tapable: 'H' },
  dirac: { alias: 'DiracDelta', tapable: 'delta' },
  pulso: otra(),
  rampa: otra(),
  trozos: { ecuacion: true },
  si: { alias: 'if', ecuacion: true },

  // Lists and statistics
  sum: otra('suma'),
  prod: otra('producto'),
  mean: otra('media promedio'),
  median: otra('mediana'),
  moda: otra('mode'),
  mediageo: otra('mediageometrica mediageométrica'),
  mediaarm: otra('mediaarmonica mediaarmónica'),
  rms: otra('eficaz'),
  std: otra('desv desviacion desviación'),
  stdp: otra('desvp'),
  var: otra('varianza'),
  varp: otra('varianzap'),
  cv: otra(),
  covar: otra('covarianza'),
  correl: otra('correlacion correlación'),
  cuartil: otra(),
  decil: otra(),
  percentil: otra(),
  iqr: otra(),
  recorrido: otra(),
  cuenta: otra('count'),
  length: otra('largo longitud'),
  ordena: otra('sort ordenar'),
  frecuencias: otra(),
  arange: otra(),
  linspace: otra(),
  logspace: otra(),
  geomspace: otra(),

  // Quantities
  value: otra('valor'),
  SI: otra(),
  unit: otra('unidad'),

  // Complex numbers
  Re: otra('re', '\\operatorname{Re}'),
  Im: otra('im', '\\operatorname{Im}'),
  conj: otra('overline conjugate conjugado'),
  arg: otra('', '\\arg'),
  polar: otra(),
  rect: otra(),
  fasor: otra(),

  // Functions of functions, and the operators that the formula field writes
  deriv: otra(),
  integ: otra(),
  root: otra(),
  lim: otra('', '\\lim'),
  Derivative: otra(),
  Integral: otra(),
  Limit: otra(),
  Sum: otra(),
  Product: otra(),

  // Matrices and vectors
  det: { alias: 'determinante', tex: '\\det', suelta: true },
  inv: otra('inversa'),
  tr: otra('traza trace'),
  rank: otra('rg rango', nombre('rg')),
  transpose: otra('transpuesta traspuesta'),
  ctranspose: otra(),
  identidad: otra('identity eye'),
  diag: otra(),
  menor: otra(),
  menores: otra(),
  cofactor: otra(),
  cofactores: otra(),
  adj: otra('adjunta'),
  rref: otra('escalonada'),
  eigen: otra('autovalores'),
  resolver: { alias: 'solve', ecuacion: true },
  norm: otra('norma'),
  dot: otra('escalar'),
  cross: otra('cruz vectorial'),
  proy: otra('proyeccion proyección'),
  angulo: otra('ángulo'),

  // Sets
  cardinal: otra('card'),
  partes: otra(),
  venn: otra('Venn'),

  // Work of the algebra engine
  factor: comando('factorizar'),
  expand: comando('desarrollar expandir'),
  simplify: comando('simplificar'),
  apart: comando(),
  together: comando(),
  cancel: comando(),
  trigsimp: comando(),
  despejar: comando('', { ecuacion: true }),
  linsolve: comando('', { ecuacion: true }),
  dsolve: comando('', { ecuacion: true }),
  derivada: comando('derivar'),
  integral: comando('integrar'),
  limite: comando('límite'),
  sumatoria: comando(),
  productorio: comando('productoria'),
  series: comando('taylor'),
  maclaurin: comando(),
  seriefourier: comando(),
  laplace: comando(),
  ilaplace: comando('invlaplace invLaplace'),
  fourier: comando(),
  ifourier: comando(),
  grad: comando('gradiente'),
  div: comando('divergencia'),
  rot: comando('rotacional'),
  lap: comando('laplaciano'),
  eigenvalues: comando('eigenvalores'),
  eigenvectores: comando(),
  gaussjordan: comando(),
  inversapasos: comando(),
  detpasos: comando(),
};

const filas = Object.entries(FUNCIONES);
const palabras = (texto = ''): string[] => texto.split(' ').filter(Boolean);
/** The canonical and the other written names of the functions that pass a test. */
const escritos = (pasa: (f: Ficha) => boolean | undefined): ReadonlySet<string> =>
  new Set(filas.flatMap(([n, f]) => (pasa(f) ? [n, ...palabras(f.alias), ...palabras(f.tapable)] : [])));
const tabla = (campo: 'tex' | 'inversa'): ReadonlyMap<string, string> =>
  new Map(filas.flatMap(([n, f]) => (f[campo] ? [[n, f[campo]]] : [])));

/** The names that calls of built-in functions carry. */
export const BUILTIN_FUNCTIONS: ReadonlySet<string> = new Set(filas.map(([n]) => n));
/** Written name → the name that the call carries. */
export const ALIAS: ReadonlyMap<string, string> = new Map(
  filas.flatMap(([n, f]) => palabras(f.alias).map((a): [string, string] => [a, n])),
);
const letrasDe = (campo: 'tapable' | 'deLibro'): ReadonlyMap<string, string> =>
  new Map(filas.flatMap(([n, f]) => palabras(f[campo]).map((a): [string, string] => [a, n])));
/** Letters and units that are a function only before "(", and which one. A variable of the sheet covers them. */
export const TAPABLES = letrasDe('tapable');
/** Letters and units that are a function only before two arguments, and which one. A variable covers them too. */
export const DE_LIBRO = letrasDe('deLibro');
/** Written names of the functions that need no parentheses. */
export const SIN_PARENTESIS = escritos((f) => f.suelta);
/** Written names of the calls whose arguments may be equations. */
export const COMANDO_CON_ECUACION = escritos((f) => f.ecuacion);
/** Written names of the calls that only the algebra engine answers. */
export const COMANDOS = escritos((f) => f.comando);
/** Function → its inverse, where the exponent −1 means it. */
export const INVERSA = tabla('inversa');
/** Function → what undoes it, for those written without parentheses. */
export const CONTRARIA: ReadonlyMap<string, string> = new Map([
  ...[...INVERSA].flatMap(([una, otra]): [string, string][] => [
    [una, otra],
    [otra, una],
  ]),
  ['ln', 'exp'],
  ['exp', 'ln'],
]);
/** Functions whose power may stand between the name and the argument: sen²x. */
export const TRIG: ReadonlySet<string> = new Set(filas.flatMap(([n, f]) => (f.trig ? [n] : [])));
/** Function → LaTeX of its name; the others are written upright. */
export const FUNC_TEX = tabla('tex');
