import type { Dudosa } from '../lecturas';
import { alcance } from './alcance';
import { angulos } from './angulos';
import { datos } from './datos';
import { funciones } from './funciones';
import { letras } from './letras';
import { unidades } from './unidades';
import { valores } from './valores';

/**
 * All rows that know the formula speak, in this order: of several notices the first is read. Each stands, with its examples,
 * in the table of what it is about.
 */
export const DUDOSAS: readonly Dudosa[] = [
  unidades.unidadPedida,
  unidades.aMano,
  letras.buscada,
  funciones.otraRegla,
  funciones.porPiezas,
  funciones.noUnidad,
  angulos.enGrados,
  datos.porcentaje,
  letras.conSustancia,
  letras.carga,
  letras.deArriba,
  letras.cientifica,
  funciones.derivadaSinLetra,
  valores.pasos,
  valores.resuelta,
  valores.calculada,
  letras.deMatriz,
  letras.entrePuntos,
  letras.escalar,
  letras.sustancia,
  valores.comprobada,
  alcance.raizCorta,
  alcance.raizTecleada,
  alcance.raizLarga,
  angulos.sinGrados,
  angulos.enRadianes,
  letras.trasNumero,
  alcance.funcion,
  alcance.divisor,
  alcance.coeficiente,
  alcance.argumento,
  alcance.exponente,
  alcance.exponenteCorto,
  datos.baseDeLogaritmo,
  datos.convencion,
  datos.recorrido,
  datos.comaEnLista,
  datos.pares,
  datos.sinSeparar,
  datos.matrizODecimales,
  datos.miles,
  unidades.comaAlta,
  unidades.minutos,
  unidades.incremento,
  unidades.comoFuerza,
  unidades.enMayusculas,
  unidades.cero,
  angulos.vueltas,
  funciones.productoOFuncion,
  funciones.versores,
  funciones.prima,
  unidades.entreParentesis,
  letras.molar,
  valores.juntas,
  valores.sinValor,
  letras.suelta,
  letras.conSentido,
  letras.deAlgebra,
  unidades.sinUnidad,
];
