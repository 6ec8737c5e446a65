/*
 * Gathers the Python names, modules and templates that the cell editor offers into one object and
 * registers it when the module loads. Lookups take two steps: an alias leads to its module record,
 * and that record's firma leads to the shared list of members, so that np and numpy get the same
 * array.
 */
import { registra } from '../../torv';
import { MATH } from './math';
import { NUMPY } from './numpy';
import { PANDAS } from './pandas';
import { PLANTILLAS } from './plantillas';
import { PALABRAS, PROPIAS } from './propias';
import { PYPLOT } from './pyplot';
import { INTEGRATE, OPTIMIZE, STATS } from './scipy';
import { SYMPY } from './sympy';
import { type EntradaPy, entradas, type ModuloPy } from './tipos';

export type { EntradaPy, ModuloPy, PlantillaPy } from './tipos';

/** The members of each module, written with the alias that programs mostly use. */
const MIEMBROS: Readonly<Record<string, readonly EntradaPy[]>> = {
  np: entradas(NUMPY, 'np'),
  sp: entradas(SYMPY, 'sp'),
  plt: entradas(PYPLOT, 'plt'),
  math: entradas(MATH, 'math'),
  integrate: entradas(INTEGRATE, 'integrate'),
  optimize: entradas(OPTIMIZE, 'optimize'),
  stats: entradas(STATS, 'stats'),
  pd: entradas(PANDAS, 'pd'),
};

const modulo = (firma: string, de: string, nombre: string, importa: string): ModuloPy => ({
  de,
  nombre,
  importa,
  firma,
});
/**
 * For "stats" this gives the module scipy.stats and the line "from scipy import stats"; the alias
 * serves as firma too, so it must also be a key of MIEMBROS.
 */
const deScipy = (alias: string, para: string): ModuloPy =>
  modulo(alias, `scipy.${alias}`, `SciPy · ${para}`, `from scipy import ${alias}`);

/** By the name that a program gives them. */
const MODULOS: Readonly<Record<string, ModuloPy>> = {
  np: modulo('np', 'numpy', 'NumPy', 'import numpy as np'),
  numpy: modulo('np', 'numpy', 'NumPy', 'import numpy'),
  sp: modulo('sp', 'sympy', 'SymPy', 'import sympy as sp'),
  sympy: modulo('sp', 'sympy', 'SymPy', 'import sympy'),
  plt: modulo('plt', 'matplotlib.pyplot', 'matplotlib', 'import matplotlib.pyplot as plt'),
  math: modulo('math', 'math', 'math', 'import math'),
  integrate: deScipy('integrate', 'integrar y ecuaciones diferenciales'),
  optimize: deScipy('optimize', 'raíces, mínimos y ajustes'),
  stats: deScipy('stats', 'estadística y distribuciones'),
  pd: modulo('pd', 'pandas', 'pandas · tablas de datos', 'import pandas as pd'),
  pandas: modulo('pd', 'pandas', 'pandas · tablas de datos', 'import pandas'),
};

const BUILTINS = entradas(PROPIAS);

/** What the editor of Python cells offers at all times, also without Python. */
export const CatalogoPython = {
  MODULOS,
  BUILTINS,
  PALABRAS,
  PLANTILLAS,
  /** The modules that the program's Python carries or can fetch. */
  DISPONIBLES:
    'numpy scipy sympy matplotlib pandas math random statistics fractions decimal itertools functools collections json re cmath'.split(
      ' ',
    ) as readonly string[],
  // The own-key check keeps inherited names such as toString from passing as modules; an unknown
  // alias gives an empty list. The firma of each module must have its list in MIEMBROS, since the
  // lookup is asserted and not checked.
  miembrosDe: (alias: string): readonly EntradaPy[] =>
    Object.hasOwn(MODULOS, alias) ? MIEMBROS[MODULOS[alias]!.firma]! : [],
  // Sums over MIEMBROS and not MODULOS, so a module with two aliases counts once.
  cuantas: (): number =>
    [BUILTINS, PALABRAS, PLANTILLAS, ...Object.values(MIEMBROS)].reduce((suma, lista) => suma + lista.length, 0),
};

/**
 * Adds the type of this object to the Modulos interface; it has no effect at run time.
 */
declare module '../../torv' {
  interface Modulos {
    CatalogoPython: typeof CatalogoPython;
  }
}
registra('CatalogoPython', CatalogoPython);
