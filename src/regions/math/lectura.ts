import { esDeLibro } from '../../core/evaluador/funciones/llama';
import { AST } from '../../core/lenguaje';
import { type Duda, latexToPlain } from '../../core/lenguaje/latex';
import type { Sentencia } from '../../core/lenguaje/tipos';
import { isUnit } from '../../core/unidades/lee';
import { motivoDe } from '../../kits/comun';
import { fixPlain, prepareLatex, tieneContenido } from './limpieza';
import {
  CON_CORCHETES,
  CON_SUS_CIFRAS,
  CONCENTRACION_CON_NOMBRE,
  comoConversion,
  comoEnClase,
  comoInecuaciones,
  comoSistema,
  conDecimalesEnLista,
  conLlaves,
  conPuntoYComa,
  defineOtraCosa,
  esConcentracion,
  esSinFinal,
  esVectorEntreParentesis,
  SOLO_NOMBRE,
} from './otra-lectura';
import { conSubindices, esReaccion } from './reaccion';

const RE_DIRECCION = /^\s*(?:https?:\/\/|www\.)\S+\s*$/i;
const DIRECCION =
  'Esto es una dirección de internet, no una fórmula: para ver el vídeo o la página usa una región Web, y para dejarla escrita, una región de texto.';
const ILEGIBLE =
  'No sé leer esta fórmula: lo escrito no se traduce a nada que la hoja pueda calcular. Bórrala y escríbela de nuevo con el teclado, o usa el panel de símbolos.';

/** A text between quotes; behind a digit the sign says seconds of arc. */
const TEXTO = /(?<!\d)["“]\p{L}[^"”]*["”]/u;
const SIN_TEXTOS =
  'En una fórmula no se escriben textos. Ponle nombre en un programa: dia, con el bloque «devolver "lunes"». Aquí escribe ese nombre.';

/** «P(2, 3)» alone is a point; who wants to count asks with «=». */
const esPunto = (s: Sentencia): boolean => s.type === 'eval' && !!s.bare && s.expr.type === 'call' && esDeLibro(s.expr);
const PUNTO = 'Un punto se escribe con corchetes, P := [2, 3]. Para contar grupos, termina en «=»: C(5, 2) =.';

const VACIA: Sentencia = { type: 'empty' };

export type Leida = { sentencia: Sentencia; error: null } | { sentencia: null; error: string };

const mensajeDudas = (dudas: Duda[]): string =>
  [...new Set(dudas.map((d) => d.mensaje.replaceAll('\\euro', '€')))].slice(0, 3).join(' ');

function sentenciaDe(latex: string, isFunction: (nombre: string) => boolean): Sentencia {
  if (RE_DIRECCION.test(latex)) throw new Error(DIRECCION);
  const limpio = prepareLatex(latex);
  if (esReaccion(limpio) || conSubindices(limpio)) return VACIA;
  const dudas: Duda[] = [];
  // n!=120 is a factorial: ≠ has a sign of its own
  const plano = fixPlain(latexToPlain(limpio.replaceAll('!=', '! ='), { dudas }));
  if (dudas.length > 0) throw new Error(mensajeDudas(dudas));
  if (plano === '') {
    if (tieneContenido(limpio)) throw new Error(ILEGIBLE);
    return VACIA;
  }
  const sentencia = AST.parse(plano, { isFunction, isUnit });
  if (esPunto(sentencia)) throw new Error(PUNTO);
  return comoConversion(sentencia);
}

/** «v = √(2·9,8) =» and «v = d/t = km/h»: what somebody asks for who writes the name too. A = B = C is another thing. */
const CON_NOMBRE =
  /^\\?[a-zA-Z]+(?:_(?:\w|\{[^{}]*\}))?\s*=([^=]+=(?:[^=a-zA-Z]*[a-zA-Z][^=a-zA-Z]*[a-zA-Z][^=]*)?)\s*$/;

/** «f(x) = x² − 5x + 6 = 0»: the name of the function, and the equation that is asked for. */
const FUNCION_EN_CERO = /^[a-zA-Z](?:_(?:\w|\{[^{}]*\}))?\\left\(([a-zA-Z])\\right\)\s*=([^=]*\1[^=]*=[^=]+)$/;

function sentenciaLibre(latex: string, isFunction: (nombre: string) => boolean): Sentencia {
  const sinLlaves = conLlaves(latex);
  try {
    return sentenciaDe(conDecimalesEnLista(sinLlaves), isFunction);
  } catch (error) {
    const deClase = comoEnClase(sinLlaves);
    const escrita = deClase ?? latex;
    const sistema = comoSistema(escrita);
    // «x = v·t, 0 = h − g·t» begins like that too; «v = 2,5·3 = m» has a decimal
    const pedida = sistema && !/\d(?:,|\{,\})\d/.test(latex) ? undefined : CON_NOMBRE.exec(latex)?.[1];
    const sinNombre = pedida ? leeFormula(pedida, isFunction).sentencia : null;
    if (sinNombre?.type === 'eval') return sinNombre;
    const enCero = FUNCION_EN_CERO.exec(latex)?.[2];
    if (enCero) return sentenciaDe(enCero, isFunction);
    const otra = sistema ?? comoInecuaciones(escrita) ?? conPuntoYComa(escrita) ?? deClase;
    const esVector = esVectorEntreParentesis(escrita) && /encontré «[,;]»/.test(String(error));
    if (otra && !esVector) return sentenciaDe(otra, isFunction);
    if (defineOtraCosa(latex, error)) throw new Error(SOLO_NOMBRE);
    if (esVector) throw new Error(CON_CORCHETES);
    if (esSinFinal(latex)) throw new Error(CON_SUS_CIFRAS);
    if (TEXTO.test(latex)) throw new Error(SIN_TEXTOS);
    if (esConcentracion(latex)) throw new Error(CONCENTRACION_CON_NOMBRE);
    throw error;
  }
}

/** Reads a formula. What cannot be read comes back as a sentence for the user, never as an exception. */
export function leeFormula(latex: string, isFunction: (nombre: string) => boolean): Leida {
  try {
    return { sentencia: sentenciaLibre(latex, isFunction), error: null };
  } catch (error) {
    return { sentencia: null, error: motivoDe(error) };
  }
}
