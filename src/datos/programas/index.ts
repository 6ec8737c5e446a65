import { ALGEBRA } from './algebra';
import { ARITMETICA } from './aritmetica';
import { CONJUNTOS } from './conjuntos';
import { ESTADISTICA } from './estadistica';
import { FISICA } from './fisica';
import { JUEGOS } from './juegos';
import { SERIES } from './series';
import { SUPERPODERES } from './superpoderes';
import { TEXTOS } from './textos';
import type { ProgramaGuardado } from './tipos';

export type { ProgramaGuardado } from './tipos';

/** The programs of the gallery by area, in the order in which it shows them. */
export const PROGRAMAS: Readonly<Record<string, readonly ProgramaGuardado[]>> = {
  Aritmética: ARITMETICA,
  'Álgebra y cálculo': ALGEBRA,
  'Series y métodos numéricos': SERIES,
  Física: FISICA,
  Estadística: ESTADISTICA,
  'Conjuntos y lógica': CONJUNTOS,
  'Textos y decisiones': TEXTOS,
  'Juegos y lógica': JUEGOS,
  'Funciones con superpoderes': SUPERPODERES,
};
