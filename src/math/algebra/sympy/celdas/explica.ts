import { type Frase, traduce } from '../../../programa/python-ayuda/frases';
import { traduceSintaxis } from '../../../programa/python-ayuda/sintaxis';

/** What Python calls its values. */
const CLASES: Readonly<Record<string, string>> = {
  int: 'un entero',
  float: 'un número decimal',
  complex: 'un número complejo',
  bool: 'un valor lógico',
  str: 'un texto',
  list: 'una lista',
  tuple: 'una tupla',
  dict: 'un diccionario',
  set: 'un conjunto',
  range: 'un rango',
  NoneType: 'None (nada)',
  function: 'una función',
  builtin_function_or_method: 'una función',
  method: 'una función',
  module: 'un módulo',
  ndarray: 'un arreglo de numpy',
};
const clase = (n: string): string => CLASES[n] ?? `un objeto «${n}»`;
const quiza = (n: string): string => (n ? `. ¿Querías decir «${n}»?` : '');

/** What is often used without its import: the names, and the line that brings them. */
const TRAE: readonly [RegExp, (n: string) => string][] = [
  [
    /^(?:sqrt|sin|cos|tan|asin|acos|atan|log|exp|pi|factorial|radians|degrees|floor|ceil)$/,
    (n) => `from math import ${n}`,
  ],
  [/^(?:math|random|statistics|sympy|numpy|pandas|scipy|itertools|datetime)$/, (n) => `import ${n}`],
  [/^np$/, () => 'import numpy as np'],
  [/^plt$/, () => 'import matplotlib.pyplot as plt'],
  [/^sp$/, () => 'import sympy as sp'],
  [/^pd$/, () => 'import pandas as pd'],
  [/^(?:symbols|solve|diff|integrate|Matrix|Symbol|Eq)$/, (n) => `from sympy import ${n}`],
];
const falta = (n: string): string | undefined => TRAE.find(([nombres]) => nombres.test(n))?.[1](n);

const NOMBRE: readonly Frase[] = [
  [
    /^name '(.+?)' is not defined/,
    (n) =>
      falta(n)
        ? `«${n}» no está definido: escribe antes «${falta(n)}»`
        : `«${n}» no está definido: dale un valor aquí o en una fórmula de más arriba`,
  ],
  [/^cannot access local variable '(.+?)'/, (n) => `«${n}» se usa dentro de la función antes de darle un valor`],
  [/^cannot access free variable '(.+?)'/, (n) => `«${n}» se usa antes de darle un valor`],
];

/** `for k in v` over a vector of the sheet gives rows, not numbers. */
const deFilas = (a: string, b: string): string =>
  [a, b].includes('list') && /int|float/.test(a + b)
    ? '. Un vector o una matriz de la hoja es una lista de filas: el primer número de v es v[0][0]'
    : '';

const TIPO: readonly Frase[] = [
  [/^unsupported operand type\(s\) for \^/, 'Una potencia se escribe con dos asteriscos: 2**3'],
  [
    /^(?:can only concatenate tuple \(not "(?:int|float)"|unsupported .*'(?:int|float)' and 'tuple'|unsupported .*'tuple' and '(?:int|float)')/,
    'Hay una tupla donde va un número. ¿Una coma decimal? En Python los decimales llevan punto: 1.5',
  ],
  [
    /^unsupported operand type\(s\) for (\S+?)(?: or pow\(\))?: '(.+?)' and '(.+?)'/,
    (op, a, b) => `No se puede hacer «${op}» entre ${clase(a)} y ${clase(b)}${deFilas(a, b)}`,
  ],
  [
    /^'(\S+)' not supported between instances of '(.+?)' and '(.+?)'/,
    (op, a, b) => `No se puede comparar con «${op}» ${clase(a)} y ${clase(b)}`,
  ],
  [
    /^bad operand type for (?:unary )?(\S+): '(.+?)'/,
    (op, a) => `No se puede aplicar «${op.replace(/\(\)$/, '')}» a ${clase(a)}`,
  ],
  [
    /^can only concatenate (\w+) \(not "(.+?)"\)/,
    (a, b) =>
      `No se puede sumar ${clase(a)} y ${clase(b)}${a === 'list' ? deFilas(a, b) : ': convierte primero uno de los dos, con str( ) o float( )'}`,
  ],
  [
    /^can't multiply sequence by non-int of type '(.+?)'/,
    (a) => `Una lista o un texto solo se multiplica por un entero, no por ${clase(a)}`,
  ],
  [
    /^'(.+?)' object is not callable/,
    (a) => `Se llama con paréntesis a ${clase(a)}, que no es una función. ¿Falta el asterisco de un producto?`,
  ],
  [/^'(.+?)' object is not subscriptable/, (a) => `Los corchetes no sirven con ${clase(a)}`],
  [
    /^'(.+?)' object is not iterable|^cannot unpack non-iterable (\w+) object/,
    (a, b) => `No se puede recorrer ${clase(a || b)}`,
  ],
  [/^'(.+?)' object does not support item assignment/, (a) => `No se puede cambiar un elemento de ${clase(a)}`],
  [/^'(.+?)' object cannot be interpreted as an integer/, (a) => `Aquí va un entero, no ${clase(a)}`],
  [
    /^(\w+) indices must be integers.*not '?(\w+)'?/,
    (a, b) => `Las posiciones de ${clase(a)} son enteros, no ${clase(b)}`,
  ],
  [/^must be real number, not (\w+)/, (a) => `Aquí va un número, no ${clase(a)}`],
  [
    /^object of type '(.+?)' has no len\(\)/,
    (a) => `${clase(a)[0]!.toUpperCase()}${clase(a).slice(1)} no tiene longitud`,
  ],
  [
    /^(\S+\(\)) missing \d+ required (?:positional|keyword-only) arguments?: (.+)/,
    (f, cuales) => `A ${f} le faltan datos: ${cuales.replaceAll("'", '').replace(/,? and /, ' y ')}`,
  ],
  [
    /^(\S+\(\)) takes (?:from )?(?:no|\d+)(?: to (\d+))?.*arguments? (?:but|\()/,
    (f) => `${f} recibe más datos de los que admite`,
  ],
  [/^(\S+\(\)) got an unexpected keyword argument '(.+?)'/, (f, n) => `${f} no tiene ningún dato llamado «${n}»`],
  [/^(\S+\(\)) got multiple values for argument '(.+?)'/, (f, n) => `${f} recibe dos veces «${n}»`],
  [/^cannot determine truth value of Relational/, 'SymPy no sabe si la comparación es cierta: tiene letras sin valor'],
  [
    /^Cannot convert (?:complex|expression) to float/,
    'La expresión no es un número real: tiene letras sin valor o es compleja',
  ],
];

const VALOR: readonly Frase[] = [
  [/^invalid literal for int\(\) with base \d+: (.+)/, (t) => `${t} no es un entero`],
  [/^could not convert string to float: (.+)/, (t) => `${t} no es un número; los decimales llevan punto`],
  [
    /^math domain error|^expected a (?:nonnegative|positive) input/,
    'La función no existe para ese número: una raíz o un logaritmo de un negativo, por ejemplo',
  ],
  [
    /^not enough values to unpack \(expected (?:at least )?(\d+), got (\d+)\)/,
    (a, b) => `Se esperaban ${a} valores y hay ${b}`,
  ],
  [/^too many values to unpack \(expected (\d+)/, (a) => `Se esperaban ${a} valores y hay más`],
  [/^(\w+)\(\) (?:arg is an empty sequence|iterable argument is empty)/, (f) => `${f}() no sirve con una lista vacía`],
  [/is not in list|^list\.(?:remove|index)\(x\)/, 'Ese valor no está en la lista'],
  [
    /^operands could not be broadcast together with shapes (\S+) (\S+)/,
    (a, b) => `Los arreglos tienen tamaños distintos: ${a} y ${b}`,
  ],
  [/^The truth value of an array/, 'Un arreglo entero no es verdadero ni falso: usa .any( ) o .all( )'],
  [/^x and y must have same first dimension/, 'Los datos de los dos ejes no tienen la misma cantidad'],
];

const ATRIBUTO: readonly Frase[] = [
  [
    /^module '(.+?)' has no attribute '(.+?)'(?:\. Did you mean: '(.+?)')?/,
    (m, n, otro) => `El módulo «${m}» no tiene «${n}»${quiza(otro)}`,
  ],
  [
    /^'(.+?)' object has no attribute '(.+?)'(?:\. Did you mean: '(.+?)')?/,
    (a, n, otro) => `${clase(a)[0]!.toUpperCase()}${clase(a).slice(1)} no tiene «${n}»${quiza(otro)}`,
  ],
];

const con =
  (frases: readonly Frase[], resto: (mensaje: string) => string) =>
  (mensaje: string): string =>
    traduce(frases, mensaje) ?? resto(mensaje);

const conDetalle =
  (texto: string) =>
  (mensaje: string): string =>
    mensaje ? `${texto}: ${mensaje}` : texto;

const sintaxis = (mensaje: string): string => traduceSintaxis({ msg: mensaje });

/** By the name of Python's exception: what its sentence says, in Spanish. */
export const ERRORES_PY: Readonly<Record<string, (mensaje: string) => string>> = {
  NameError: con(NOMBRE, conDetalle('Hay un nombre sin definir')),
  UnboundLocalError: con(NOMBRE, conDetalle('Hay un nombre sin valor')),
  SyntaxError: sintaxis,
  IndentationError: sintaxis,
  TabError: sintaxis,
  TypeError: con(TIPO, conDetalle('Ese dato no sirve para esta operación')),
  ValueError: con(VALOR, conDetalle('Ese valor no sirve aquí')),
  AttributeError: con(ATRIBUTO, conDetalle('Eso no existe')),
  ZeroDivisionError: () => 'Hay una división entre cero',
  IndexError: () => 'Se pide una posición que no existe: se cuentan desde 0 y la última es una menos que la cantidad',
  KeyError: (clave) => `El diccionario no tiene la clave ${clave}`,
  ModuleNotFoundError: con(
    [[/^No module named '(.+?)'/, (n) => `No hay ningún módulo «${n}» para importar`]],
    conDetalle('Falta un módulo'),
  ),
  ImportError: con(
    [[/^cannot import name '(.+?)' from '(.+?)'/, (n, m) => `El módulo «${m}» no tiene «${n}»`]],
    conDetalle('No se pudo importar'),
  ),
  RecursionError: () => 'Una función se llama a sí misma sin parar: le falta el caso en que termina',
  OverflowError: () => 'El resultado es demasiado grande',
  MemoryError: () => 'Los datos no caben en la memoria',
  EOFError: () =>
    'Una celda no puede preguntar con input( ): escribe el valor en el programa o en una fórmula de la hoja',
  FileNotFoundError: con(
    [
      [
        /No such file or directory: (.+)/,
        (n) => `No existe el archivo ${n}: las celdas no ven los archivos del equipo`,
      ],
    ],
    conDetalle('No existe ese archivo'),
  ),
  AssertionError: conDetalle('No se cumple una comprobación (assert)'),
  NotImplementedError: conDetalle('Python no sabe resolver este caso'),
  StopIteration: () => 'Ya no quedan valores que pedir',
};
