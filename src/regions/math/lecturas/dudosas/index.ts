import type { Dudosa } from '../lecturas';
import { alcance, general } from './alcance';
import { angulos } from './angulos';
import { datos } from './datos';
import { funciones } from './funciones';
import { letras } from './letras';
import { unidades } from './unidades';
import { valores } from './valores';

/** Rows of these tables that know a formula beside an error too are named in `fallidas`. */
export const dudosas = { datos, funciones, unidades };

/**
 * All rows that know the formula speak, in this order: of several notices the first is read. Each stands, with its examples,
 * in the table of what it is about.
 */
export const DUDOSAS: readonly Dudosa[] = [
  unidades.unidadPedida,
  unidades.aMano,
  letras.buscada,
  letras.gravedad,
  letras.sinLeer,
  funciones.otraRegla,
  funciones.sinParentesis,
  funciones.sinArgumento,
  funciones.porPiezas,
  funciones.noUnidad,
  angulos.enGrados,
  angulos.ceroPorGrado,
  datos.miles,
  datos.porcentaje,
  letras.conSustancia,
  letras.carga,
  letras.cargaPorTension,
  letras.deArriba,
  letras.tasa,
  letras.cientifica,
  letras.aspa,
  funciones.escrita,
  funciones.derivadaSinLetra,
  valores.pasos,
  valores.deCuadrado,
  valores.halladas,
  valores.juntas,
  valores.deNuevo,
  valores.resuelta,
  valores.calculada,
  letras.deMatriz,
  letras.entrePuntos,
  letras.escalar,
  letras.sustancia,
  valores.comprobada,
  angulos.sinGrados,
  angulos.enRadianes,
  letras.trasNumero,
  letras.trasVector,
  alcance.funcion,
  alcance.divisor,
  alcance.unidadFuera,
  alcance.subindiceCorto,
  datos.baseDeLogaritmo,
  datos.repetidos,
  datos.convencion,
  datos.recorrido,
  datos.comaEnLista,
  datos.pares,
  datos.sinSeparar,
  datos.matrizODecimales,
  unidades.comaAlta,
  unidades.minutos,
  unidades.incremento,
  unidades.comoFuerza,
  unidades.enMayusculas,
  unidades.sinSignoDeGrado,
  unidades.cero,
  angulos.vueltas,
  funciones.productoOFuncion,
  funciones.versores,
  funciones.prima,
  unidades.entreParentesis,
  letras.molar,
  valores.sinValor,
  letras.suelta,
  letras.conSentido,
  letras.deAlgebra,
  general.alcance,
  unidades.interes,
  unidades.sinUnidad,
];
