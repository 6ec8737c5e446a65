import type { Fallo } from '../lecturas';
import { alcance } from './alcance';
import { datos } from './datos';
import { funciones } from './funciones';
import { letras } from './letras';
import { sinUnidad } from './sin-unidad';
import { sucesiones } from './sucesiones';
import { unidades } from './unidades';
import { valores } from './valores';

/** The first row that knows the formula speaks. Each stands, with its examples, in the table of what it is about. */
export const FALLIDAS: readonly Fallo[] = [
  letras.gravedad,
  letras.tapada,
  sinUnidad.numeros,
  funciones.deOtroLibro,
  funciones.sinParentesis,
  datos.versores,
  unidades.comoFuerza,
  unidades.enMayusculas,
  unidades.dioptrias,
  letras.sustancia,
  letras.prima,
  funciones.escrita,
  funciones.deFuera,
  unidades.unidadPedida,
  funciones.conLetras,
  letras.parametro,
  datos.sobre,
  letras.deSustancia,
  letras.palabra,
  datos.recorrido,
  funciones.deOtroPrograma,
  datos.lista,
  datos.vectorConDecimal,
  datos.grupos,
  datos.tresNumeros,
  datos.comaDecimal,
  unidades.porcentaje,
  letras.subindice,
  unidades.aMano,
  alcance.divisor,
  // where another end explains a line, no unit is missing
  alcance.otro,
  letras.faraday,
  letras.deOtraCosa,
  sinUnidad.plazo,
  sinUnidad.regla,
  letras.carga,
  sinUnidad.falta,
  funciones.inversa,
  funciones.elevada,
  funciones.inversaDentro,
  datos.subindices,
  datos.probabilidad,
  letras.aspa,
  sucesiones.subindice,
  sucesiones.recurrencia,
  sucesiones.termino,
  unidades.molar,
  valores.deCuadrado,
  valores.deFuncion,
  valores.deLey,
  valores.sinDatos,
];
